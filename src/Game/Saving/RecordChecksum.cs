using System.Security.Cryptography;

namespace Brindlefog;

/// <summary>Adds a checksum to a serialized record, as its last member. Older versions ignore it like any unknown member.</summary>
static class RecordChecksum
{
    const string Start = ",\"seal\":\"";
    const string End = "\"}";

    static readonly int length = Start.Length + SHA256.HashSizeInBytes * 2 + End.Length;

    public static string Append(string record) => record[..^1] + FormatMember(record);

    /// <returns>The record without its checksum. Records of older versions have none.</returns>
    /// <exception cref="FormatException">The text was changed after the checksum was added.</exception>
    public static string VerifyAndRemove(string text)
    {
        if (text.Length <= length || !text.AsSpan(text.Length - length).StartsWith(Start))
            return text;
        var record = text[..^length] + "}";
        return text.EndsWith(FormatMember(record), StringComparison.Ordinal) ? record : throw new FormatException("The record was changed: its checksum is wrong.");
    }

    static string FormatMember(string record) => Start + Convert.ToHexStringLower(CryptoHelper.GetSHA256Hash(record)) + End;
}
