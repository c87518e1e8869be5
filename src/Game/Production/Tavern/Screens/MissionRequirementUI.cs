namespace Brindlefog;

/// <summary>
/// The icons of a requirement: a type, a faction, a faction with the type on its corner, or a question mark for any minion.
/// </summary>
public sealed class MissionRequirementUI : Image
{
    const float Sign = .72f;

    public MissionRequirementUI(MissionRequirement wanted, float size) : base("tavern/mat")
    {
        Size = new(size);
        IgnoresPointer = true;
        string[] signs = [.. Names(wanted)];
        if (signs.Length == 0)
            Add(new DynamicFont(FontStyle.Title1) { FontSize = size * .56f, Color = Palette.SecondaryText, Text = "?", PinnedTo = Anchors.Center });
        if (signs.Length > 0)
            Add(new Icon(signs[0], size * Sign) { PinnedTo = Anchors.Center });
        if (signs.Length > 1)
            Add(new Icon(signs[1], size * .5f) { PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-size * .14f, size * .14f) });
    }

    static IEnumerable<string> Names(MissionRequirement wanted)
    {
        if (wanted.Faction != AvatarFaction.None)
            yield return Icon.NameOf(wanted.Faction);
        if (wanted.Type != AvatarType.None)
            yield return Icon.NameOf(wanted.Type);
    }
}
