using System.Text;

namespace Engine;

/// <summary>Exports written sounds as WAV files, for other programs to play and measure.</summary>
public static class SoundExport
{
    /// <param name="folder">The folder of the written sounds.</param>
    /// <returns>False, with an error in the log, if the sound doesn't exist or can't be played.</returns>
    public static bool Write(string folder, string name, Stream wave)
    {
        var library = SoundLibrary.Load(folder);
        if (!library.Sounds.TryGetValue(name, out var script) || library.Render(script) is not { } clip)
        {
            Log.Error($"The sound \"{name}\" doesn't exist or can't be played.");
            return false;
        }

        var length = clip.Samples.Length * sizeof(short);
        using var writer = new BinaryWriter(wave, Encoding.ASCII, leaveOpen: true);
        writer.Write("RIFF"u8);
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(SoundClip.SampleRate);
        writer.Write(SoundClip.SampleRate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length);
        foreach (var sample in clip.Samples)
            writer.Write(sample);
        return true;
    }
}
