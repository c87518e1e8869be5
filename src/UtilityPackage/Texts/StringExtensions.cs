using System.Runtime.InteropServices;

namespace Brindlefog.Utilities;

public static class StringExtensions
{
    static ReadOnlySpan<byte> ByteMask => "pickled toads keep a secret."u8;

    extension(string text)
    {
        /// <summary>Two bytes for each character, also for half of one.</summary>
        public byte[] GetBytes() => MemoryMarshal.AsBytes(text.AsSpan()).ToArray();

        /// <summary>Hides a text from whoever looks at a file by chance. Whoever wants to read it can.</summary>
        public byte[] Mask() => Cover(text.GetBytes());
    }

    /// <summary>The text of masked bytes, which are unmasked in their place.</summary>
    public static string Mask(this byte[] bytes) => Cover(bytes).GetString();

    static byte[] Cover(byte[] bytes)
    {
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] ^= ByteMask[i % ByteMask.Length];
        return bytes;
    }
}
