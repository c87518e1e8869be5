namespace Brindlefog.Framework;

/// <summary>Underlines a part of its parent's text: the first one in "u" tags. All other "u" tags are removed.</summary>
public sealed class UnderlineSupport : TextExtension
{
    const string OpeningTag = "<u>";
    const string ClosingTag = "</u>";

    public override string OnBeforeChangedText(ExtendableText text, string original)
    {
        var begin = original.IndexOf(OpeningTag, StringComparison.Ordinal);
        var end = begin < 0 ? -1 : original.IndexOf(ClosingTag, begin, StringComparison.Ordinal);
        return end < 0
            ? RemoveTags(original)
            : RemoveTags(original[..begin]) + OpeningTag + RemoveTags(original[begin..end]) + ClosingTag + RemoveTags(original[end..]);
    }

    static string RemoveTags(string text) => text.Replace(OpeningTag, "", StringComparison.Ordinal).Replace(ClosingTag, "", StringComparison.Ordinal);
}
