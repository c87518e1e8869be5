/*
 * Reinterprets each two bytes as one char in the machine's byte order; an odd length throws, an
 * empty array gives an empty text.
 */
using System.Runtime.InteropServices;

namespace Brindlefog.Utilities;

public static class BytesExtensions
{
    /// <summary>Restores the text from <see cref="StringExtensions.GetBytes"/>.</summary>
    public static string GetString(this byte[] bytes) => bytes.Length % 2 == 0
        ? new(MemoryMarshal.Cast<byte, char>(bytes))
        : throw new ArgumentException("Half of a character is missing.", nameof(bytes));
}
