namespace Engine;

/// <summary>All instruments and sounds that are written down.</summary>
sealed class SoundBook
{
    public Dictionary<string, Instrument> Instruments { get; } = [];

    public Dictionary<string, SoundScript> Sounds { get; } = [];

    /// <summary>Reads all texts of a folder, if there is one. What is wrong in them is named in the log and left out.</summary>
    public static SoundBook Load(string folder)
    {
        var book = new SoundBook();
        if (folder.Length == 0)
            return book;
        try
        {
            foreach (var path in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
                new SoundReader(book, Path.GetFileName(path)).Read(File.ReadAllText(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Sounds cannot be read: {exception.Message}");
        }

        return book;
    }

    /// <summary>The whole sound, played once.</summary>
    /// <returns>None, and a line in the log, for a sound that cannot be played.</returns>
    public Clip? Record(SoundScript script) => Try(script, () => Clip.Record(script, Instruments));

    /// <summary>The sound going round, played while it is heard.</summary>
    /// <returns>None, and a line in the log, for a sound that cannot be played.</returns>
    public Performance? Perform(SoundScript script) =>
        Try(script, () => new Performance(script, Instruments, goesRound: true));

    static T? Try<T>(SoundScript script, Func<T> play)
        where T : class
    {
        try
        {
            return play();
        }
        catch (FormatException exception)
        {
            Log.Error($"Sound {script.Name} stays silent: {exception.Message}");
            return null;
        }
    }
}
