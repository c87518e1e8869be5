namespace Brindlefog;

/// <summary>Chooses what to show after a defeat. The hints rotate, except those that the player has switched off.</summary>
public sealed class Hints : ViewModel
{
    readonly HintsConfig config;
    readonly HintsData data;
    readonly RandomGenerator random;
    readonly Func<bool> isNewcomer;
    readonly IReadOnlyList<Hint> hints;
    int lossesToGo;

    /// <param name="isNewcomer">While this returns true, the player always gets a hint, never an offer.</param>
    public Hints(HintsConfig config, HintsData data, RandomGenerator random, Func<bool> isNewcomer)
    {
        (this.config, this.data, this.random, this.isNewcomer) = (config, data, random, isNewcomer);
        hints = [.. config.Hints.Select(hint => new Hint(hint, RecordOf(hint.Id)))];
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
        var interval = Math.Max(1, config.Interval);
        lossesToGo = (lossesToGo + interval - 1) % interval;
        if (lossesToGo > 0 || !AllowShowHints)
            return;
        var wanted = hints.Where(hint => !hint.DontShowAgain).ToList();
        CurrentHint = (random.Value() <= config.Chance || isNewcomer()) && wanted.Count > 0 ? wanted[data.LastShownId++ % wanted.Count] : null;
    }

    /// <summary>Entries of removed hints are kept, because the hints may return to the configuration.</summary>
    HintData RecordOf(int id)
    {
        if (data.Hints.Find(record => record.Id == id) is { } known)
            return known;
        var record = new HintData { Id = id };
        data.Hints.Add(record);
        return record;
    }
}
