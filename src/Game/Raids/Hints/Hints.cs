namespace Brindlefog;

/// <summary>Chooses what to tell somebody who has lost: all hints in turn, but for those that the player doesn't want any more.</summary>
public sealed class Hints : ViewModel
{
    readonly HintsConfig config;
    readonly HintsData data;
    readonly RandomGenerator chance;
    readonly Func<bool> isNewcomer;
    readonly IReadOnlyList<Hint> hints;
    int lossesToGo;

    /// <param name="isNewcomer">Who has just begun to play needs advice, and nobody sells him anything instead.</param>
    public Hints(HintsConfig config, HintsData data, RandomGenerator chance, Func<bool> isNewcomer)
    {
        (this.config, this.data, this.chance, this.isNewcomer) = (config, data, chance, isNewcomer);
        hints = [.. config.Hints.Select(hint => new Hint(hint, RecordOf(hint.Id)))];
    }

    /// <summary>The latest advice; none when the last fight deserved something else. Every choice is told, also the same one again.</summary>
    public Hint? CurrentHint
    {
        get;
        private set
        {
            field = value;
            onPropertyChanged(nameof(CurrentHint), value);
        }
    }

    /// <summary>The tutorial wants no interruptions. Losses count on meanwhile.</summary>
    public bool AllowShowHints { get; set; } = true;

    /// <summary>A fight was lost.</summary>
    public void ShowNextHint()
    {
        var interval = Math.Max(1, config.Interval);
        lossesToGo = (lossesToGo + interval - 1) % interval;
        if (lossesToGo > 0 || !AllowShowHints)
            return;
        var wanted = hints.Where(hint => !hint.DontShowAgain).ToList();
        CurrentHint = (chance.Value() <= config.Chance || isNewcomer()) && wanted.Count > 0 ? wanted[data.LastShownId++ % wanted.Count] : null;
    }

    /// <summary>Records of hints that are no longer configured stay: they may come back.</summary>
    HintData RecordOf(int id)
    {
        if (data.Hints.Find(record => record.Id == id) is { } known)
            return known;
        var record = new HintData { Id = id };
        data.Hints.Add(record);
        return record;
    }
}
