namespace Brindlefog;

/// <summary>An emblem that is being made, out of the parts that a guild has.</summary>
public sealed class GuildEmblemEditor : ViewModel
{
    readonly GuildEmblemSettings available;
    readonly GuildEmblem? initial;

    /// <param name="settings">All parts.</param>
    /// <param name="unlocked">The collections that the guild has bought.</param>
    /// <param name="emblem">The one that is changed; without it a chance one begins.</param>
    public GuildEmblemEditor(GuildEmblemSettings settings, IReadOnlyCollection<int> unlocked, GuildEmblem? emblem = null)
    {
        (Settings, available, initial) = (settings, settings.Unlocked(unlocked), emblem);
        Emblem = emblem?.Clone() ?? available.CreateRandom(count => RandomGenerator.Shared.Range(0, count));
    }

    public GuildEmblemSettings Settings { get; }

    public GuildEmblem Emblem { get; private set => setProperty(ref field, value); }

    public bool IsEmblemModified => !Emblem.Equals(initial);

    /// <summary>Whether there is one to go back to.</summary>
    public bool CanRevert => initial is not null && IsEmblemModified;

    public void SwapForm(int step) => Change(emblem => emblem.FormId = GetNextId(emblem.FormId, collection => collection.Forms, step));

    public void SwapIcon(int step) => Change(emblem => emblem.IconId = GetNextId(emblem.IconId, collection => collection.Icons, step));

    public void SwapPattern(int step) => Change(emblem => emblem.PatternId = GetNextId(emblem.PatternId, collection => collection.Patterns, step));

    public void SwapBaseColor(int step) => Change(emblem => emblem.BaseColorId = GetNextId(emblem.BaseColorId, collection => collection.ColorPalettes, step));

    public void SwapPatternColor(int step) => Change(emblem => emblem.PatternColorId = GetNextId(emblem.PatternColorId, collection => collection.ColorPalettes, step));

    public void SwapFrameColor(int step) => Change(emblem => emblem.FrameColorId = GetNextId(emblem.FrameColorId, collection => collection.ColorPalettes, step));

    public void RevertChanges()
    {
        if (initial is not null)
            Emblem = initial.Clone();
    }

    void Change(Action<GuildEmblem> change)
    {
        var changed = Emblem.Clone();
        change(changed);
        Emblem = changed;
    }

    /// <summary>Around in both directions. From a part that the guild doesn't have it goes to the first one.</summary>
    int GetNextId<T>(int currentId, Func<GuildEmblemCollection, List<T>> choose, int step) where T : IWithId
    {
        var all = available.EmblemCollections.SelectMany(choose).Select(part => part.Id).ToList();
        var index = all.IndexOf(currentId);
        return all[index < 0 ? 0 : (int)(((long)index + step) % all.Count + all.Count) % all.Count];
    }
}
