namespace Brindlefog;

/// <summary>A paper tag with a few words about an item, such as "Only once".</summary>
public sealed class PaperTag : NineSlicePanel
{
    public PaperTag(string key) : base("shop/paper-tag", new(40, 0), new(22, 12, 34, 12))
    {
        Height = 64;
        Rotation = 5;
        Add(new DynamicFont(FontStyle.DescriptionDarkBlue, key) { FontSize = 26, Shrinks = true });
    }
}
