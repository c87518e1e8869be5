namespace Brindlefog;

/// <summary>Chooses what to show after a defeat. The hints rotate, except those that the player has switched off.</summary>
public sealed class Hints : ViewModel
{
    readonly HintsConfig config;
    readonly HintsData data;
    readonly RandomGenerator random;
    readonly Func<bool> isNewcomer;
    readonly IReadOnlyList<Hint> hints;
    int defeats;

    /// <param name="isNewcomer">While this returns true, the player always gets a hint, never an offer.</param>
    public Hints(HintsConfig config, HintsData data, RandomGenerator random, Func<bool> isNewcomer)
    {
        (this.config, this.data, this.random, this.isNewcomer) = (config, data, random, isNewcomer);
        hints = [.. config.Hints.Select(hint => new Hint(hint, GetOrAddData(hint.Id)))];
    }

    /// <summary>
    /// The last hint; null if an offer should be shown instead. Every choice raises a change, even if the hint is the same.
    /// </summary>
    public Hint? CurrentHint
    {
        get;
        private set
        {
            field = value;
            onPropertyChanged(nameof(CurrentHint), value);
        }
    }

    /// <summary>The tutorial sets this to false to avoid interruptions. Defeats are still counted.</summary>
    public bool AllowShowHints { get; set; } = true;

    /// <summary>Called after each defeat. Chooses a hint or an offer at every <see cref="HintsConfig.Interval"/>th one.</summary>
    public void ShowNextHint()
    {
        if (++defeats % Math.Max(1, config.Interval) > 0 || !AllowShowHints)
            return;
        var candidates = hints.Where(hint => !hint.DontShowAgain).ToList();
        CurrentHint = (random.Value() <= config.Chance || isNewcomer()) && candidates.Count > 0 ? candidates[data.LastShownId++ % candidates.Count] : null;
    }

    /// <summary>Entries of removed hints are kept, because the hints may return to the configuration.</summary>
    HintData GetOrAddData(int id)
    {
        if (data.Hints.Find(hintData => hintData.Id == id) is { } existing)
            return existing;
        var hintData = new HintData { Id = id };
        data.Hints.Add(hintData);
        return hintData;
    }
}
