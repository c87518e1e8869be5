namespace Engine;

/// <summary>A file that only reserves disk space. When the disk is full, it is deleted so that a save still succeeds.</summary>
sealed class ReservedSpace(string path)
{
    /// <summary>Bytes of two saves after three years of playing: the old one stays until the new one is complete.</summary>
    const int Size = 6_000_000;

    const int PieceSize = 100_000;

    public bool IsReserved => File.Exists(path);

    /// <summary>Writes random bytes, because zeros would take no space on a disk that compresses.</summary>
    /// <exception cref="IOException">There is less space. All of it is taken then, since the bytes come in small pieces.</exception>
    public static void Fill(FileStream stream, int size)
    {
        var noise = new byte[PieceSize];
        for (var remaining = size; remaining > 0; remaining -= PieceSize)
        {
            Random.Shared.NextBytes(noise);
            stream.Write(noise, 0, Math.Min(remaining, PieceSize));
        }
    }

    public void Release() => File.Delete(path);

    /// <param name="size">In bytes.</param>
    /// <param name="divisor">At most the free space divided by this number is reserved.</param>
    public void Reserve(int size = Size, int divisor = 1)
    {
        if (IsReserved && new FileInfo(path).Length >= size)
            return;
        try
        {
            using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            try
            {
                // Writes more than is kept, to find out how much space is free.
                Fill(stream, size * divisor);
            }
            catch (IOException)
            {
                // The disk is full now. What was written is kept.
            }
            stream.SetLength(Math.Min(size, stream.Length / divisor));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Without permission to write there is nothing to reserve.
        }
    }
}
