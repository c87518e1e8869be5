namespace Engine;

/// <summary>The instruments and sounds of a folder of text files.</summary>
sealed class SoundLibrary
{
    public Dictionary<string, Instrument> Instruments { get; } = [];

    public Dictionary<string, SoundScript> Sounds { get; } = [];

    /// <summary>An empty path gives an empty library. Faulty instruments and sounds are logged and left out.</summary>
    public static SoundLibrary Load(string folder)
    {
        var library = new SoundLibrary();
        if (folder.Length == 0)
            return library;
        try
        {
            foreach (var path in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
                new SoundReader(library, Path.GetFileName(path)).Read(File.ReadAllText(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Sounds cannot be read: {exception.Message}");
        }

        return library;
    }

    /// <summary>Renders the whole sound once.</summary>
    /// <returns>Null, with an error in the log, if it can't be played.</returns>
    public SoundClip? Render(SoundScript script) => TryCreate(script, () => SoundClip.Render(script, Instruments));

    /// <summary>Loops the sound and renders it while it plays.</summary>
    /// <returns>Null, with an error in the log, if it can't be played.</returns>
    public StreamedSound? Stream(SoundScript script) =>
        TryCreate(script, () => new StreamedSound(script, Instruments, loops: true));

    static T? TryCreate<T>(SoundScript script, Func<T> create)
        where T : class
    {
        try
        {
            return create();
        }
        catch (FormatException exception)
        {
            Log.Error($"The sound {script.Name} can't be played: {exception.Message}");
            return null;
        }
    }
}
