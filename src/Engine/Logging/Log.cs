namespace Engine;

/// <summary>The log of the whole program, for use from any thread. <see cref="Written"/> is raised on the thread that logs.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    /// <summary>Whether lines also go to the console. Tests and tools with output of their own switch it off.</summary>
    public static bool ToConsole { get; set; } = true;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception exception, string context = "") =>
        Write(LogLevel.Exception, context.Length > 0 ? $"{context}: {exception.Message}" : exception.Message, exception);

    static void Write(LogLevel level, string text, Exception? thrown = null)
    {
        var line = new LogLine(DateTimeOffset.Now, level, text, thrown);
        if (ToConsole)
        {
            var writer = level >= LogLevel.Error ? Console.Error : Console.Out;
            writer.WriteLine(line);
        }
        Written?.Invoke(line);
    }
}
