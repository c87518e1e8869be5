namespace Engine;

/// <summary>A file that holds nothing but room. Who finds the disk full lets it go, and can write all the same.</summary>
sealed class SpareRoom(string path)
{
    /// <summary>A game of three years, which lies beside the one before it until it is whole.</summary>
    const int Size = 6_000_000;

    const int Piece = 100_000;

    public bool IsHeld => File.Exists(path);

    /// <summary>Takes so many bytes. Zeros would take no room on a disk that compresses.</summary>
    /// <exception cref="IOException">There are fewer. All that there were are taken, also where a system refuses whatever doesn't fit as a whole.</exception>
    public static void Fill(FileStream stream, int size)
    {
        var noise = new byte[Piece];
        for (var left = size; left > 0; left -= Piece)
        {
            Random.Shared.NextBytes(noise);
            stream.Write(noise, 0, Math.Min(left, Piece));
        }
    }

    public void Release() => File.Delete(path);

    /// <param name="size">Bytes.</param>
    /// <param name="share">Of what there is, one part in so many is held at most.</param>
    public void Hold(int size = Size, int share = 1)
    {
        if (IsHeld && new FileInfo(path).Length >= size)
            return;
        try
        {
            using var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            try
            {
                Fill(stream, size * share);
            }
            catch (IOException)
            {
                // That is all there is.
            }
            stream.SetLength(Math.Min(size, stream.Length / share));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Where nobody may write there is nothing to hold.
        }
    }
}
