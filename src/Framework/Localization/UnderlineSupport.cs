namespace Brindlefog.Framework;

/// <summary>Underlines a part of its parent's text: the first one in "u" tags. All other "u" tags are removed.</summary>
public sealed class UnderlineSupport : TextExtension
{
    const string Begin = "<u>";
    const string End = "</u>";

    public override string OnBeforeChangedText(ExtendableText text, string original)
    {
        var begin = original.IndexOf(Begin, StringComparison.Ordinal);
        var end = begin < 0 ? -1 : original.IndexOf(End, begin, StringComparison.Ordinal);
        return end < 0 ? Strip(original) : $"{Strip(original[..begin])}{Begin}{Strip(original[begin..end])}{End}{Strip(original[end..])}";
    }

    static string Strip(string text) => text.Replace(Begin, "", StringComparison.Ordinal).Replace(End, "", StringComparison.Ordinal);
}
