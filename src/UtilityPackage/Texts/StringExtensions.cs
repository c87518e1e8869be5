using System.Runtime.InteropServices;

namespace Brindlefog.Utilities;

public static class StringExtensions
{
    static ReadOnlySpan<byte> ByteMask => "pickled toads keep a secret."u8;

    extension(string text)
    {
        /// <summary>Two bytes for each <see cref="char"/>, so that even half a surrogate pair is preserved.</summary>
        public byte[] GetBytes() => MemoryMarshal.AsBytes(text.AsSpan()).ToArray();

        /// <summary>Makes a text unreadable at first sight. This isn't secure encryption.</summary>
        public byte[] Mask() => ApplyMask(text.GetBytes());
    }

    /// <summary>Restores the text. This changes the bytes in the array.</summary>
    public static string Mask(this byte[] bytes) => ApplyMask(bytes).GetString();

    static byte[] ApplyMask(byte[] bytes)
    {
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] ^= ByteMask[i % ByteMask.Length];
        return bytes;
    }
}
