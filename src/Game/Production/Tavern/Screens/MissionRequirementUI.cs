namespace Brindlefog;

/// <summary>
/// The icons of a requirement: a type, a faction, a faction with the type on its corner, or a question mark for any minion.
/// </summary>
public sealed class MissionRequirementUI : Image
{
    const float IconScale = .72f;

    public MissionRequirementUI(MissionRequirement requirement, float size) : base("tavern/mat")
    {
        Size = new(size);
        IgnoresPointer = true;
        string[] icons = [.. GetIconNames(requirement)];
        if (icons.Length == 0)
            Add(new DynamicFont(FontStyle.Title1) { FontSize = size * .56f, Color = Palette.SecondaryText, Text = "?", PinnedTo = Anchors.Center });
        if (icons.Length > 0)
            Add(new Icon(icons[0], size * IconScale) { PinnedTo = Anchors.Center });
        if (icons.Length > 1)
            Add(new Icon(icons[1], size * .5f) { PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-size * .14f, size * .14f) });
    }

    static IEnumerable<string> GetIconNames(MissionRequirement requirement)
    {
        if (requirement.Faction != AvatarFaction.None)
            yield return Icon.NameOf(requirement.Faction);
        if (requirement.Type != AvatarType.None)
            yield return Icon.NameOf(requirement.Type);
    }
}
