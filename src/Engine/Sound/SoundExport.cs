using System.Text;

namespace Engine;

/// <summary>Exports the game's sounds as WAV files, for other programs to play and measure.</summary>
public static class SoundExport
{
    /// <param name="folder">The folder of the text files that define the sounds.</param>
    /// <returns>False, with an error in the log, if the sound doesn't exist or can't be played.</returns>
    public static bool Write(string folder, string name, Stream wave)
    {
        var library = SoundLibrary.Load(folder);
        if (!library.Sounds.TryGetValue(name, out var script) || library.Render(script) is not { } clip)
        {
            Log.Error($"The sound \"{name}\" doesn't exist or can't be played.");
            return false;
        }

        const int RemainingHeaderSize = 36;
        const int FormatSize = 16;
        const short Uncompressed = 1;
        const short Channels = 2;
        const short BytesPerFrame = Channels * sizeof(short);
        const short BitsPerSample = sizeof(short) * 8;
        var length = clip.Samples.Length * sizeof(short);
        using var writer = new BinaryWriter(wave, Encoding.ASCII, leaveOpen: true);
        writer.Write("RIFF"u8);
        writer.Write(RemainingHeaderSize + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatSize);
        writer.Write(Uncompressed);
        writer.Write(Channels);
        writer.Write(SoundClip.SampleRate);
        writer.Write(SoundClip.SampleRate * BytesPerFrame);
        writer.Write(BytesPerFrame);
        writer.Write(BitsPerSample);
        writer.Write("data"u8);
        writer.Write(length);
        foreach (var sample in clip.Samples)
            writer.Write(sample);
        return true;
    }
}
