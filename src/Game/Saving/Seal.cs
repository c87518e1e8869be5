using System.Security.Cryptography;

namespace Brindlefog;

/// <summary>
/// A last member in the text of a record that tells whether a letter of it has changed. Games without seals read it as any
/// member that they don't know.
/// </summary>
static class Seal
{
    const string Start = ",\"seal\":\"";
    const string End = "\"}";

    static readonly int length = Start.Length + SHA256.HashSizeInBytes * 2 + End.Length;

    public static string Put(string record) => record[..^1] + Of(record);

    /// <returns>The record without its seal. An old one has none.</returns>
    /// <exception cref="FormatException">The text isn't the one that was sealed.</exception>
    public static string Check(string text)
    {
        if (text.Length <= length || !text.AsSpan(text.Length - length).StartsWith(Start))
            return text;
        var record = text[..^length] + "}";
        return text.EndsWith(Of(record), StringComparison.Ordinal) ? record : throw new FormatException("A letter has changed.");
    }

    static string Of(string record) => Start + Convert.ToHexStringLower(CryptoHelper.GetSHA256Hash(record)) + End;
}
