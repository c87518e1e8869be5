namespace Brindlefog;

/// <summary>Edits an emblem, with the parts that the guild has unlocked.</summary>
public sealed class GuildEmblemEditor : ViewModel
{
    readonly GuildEmblemSettings available;
    readonly GuildEmblem? initial;

    /// <param name="settings">All parts.</param>
    /// <param name="unlocked">Ids of the collections that the guild has bought.</param>
    /// <param name="emblem">The emblem to edit. Null starts with a random one.</param>
    public GuildEmblemEditor(GuildEmblemSettings settings, IReadOnlyCollection<int> unlocked, GuildEmblem? emblem = null)
    {
        (Settings, available, initial) = (settings, settings.GetUnlocked(unlocked), emblem);
        Emblem = emblem?.Clone() ?? available.CreateRandom(count => RandomGenerator.Shared.Range(0, count));
    }

    public GuildEmblemSettings Settings { get; }

    public GuildEmblem Emblem { get; private set => setProperty(ref field, value); }

    public bool IsEmblemModified => !Emblem.Equals(initial);

    public bool CanRevert => initial is not null && IsEmblemModified;

    public void SwapForm(int step) => Change(emblem => emblem.FormId = GetNextId(emblem.FormId, collection => collection.Forms, step));

    public void SwapIcon(int step) => Change(emblem => emblem.IconId = GetNextId(emblem.IconId, collection => collection.Icons, step));

    public void SwapPattern(int step) => Change(emblem => emblem.PatternId = GetNextId(emblem.PatternId, collection => collection.Patterns, step));

    public void SwapBaseColor(int step) => Change(emblem => emblem.BaseColorId = GetNextId(emblem.BaseColorId, collection => collection.ColorPalettes, step));

    public void SwapPatternColor(int step) =>
        Change(emblem => emblem.PatternColorId = GetNextId(emblem.PatternColorId, collection => collection.ColorPalettes, step));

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

    /// <summary>Wraps around in both directions. From a part that isn't unlocked it goes to the first one.</summary>
    int GetNextId<T>(int currentId, Func<GuildEmblemCollection, List<T>> choose, int step) where T : IWithId
    {
        var all = available.EmblemCollections.SelectMany(choose).Select(part => part.Id).ToList();
        var index = all.IndexOf(currentId);
        return all[index < 0 ? 0 : ((index + step) % all.Count + all.Count) % all.Count];
    }
}
