namespace Brindlefog.Framework;

/// <summary>Gives the text in which it stands one line below it, however many parts are marked with "u" tags: that of the first.</summary>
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
