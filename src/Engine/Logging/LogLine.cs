namespace Engine;

/// <summary>One line of the log. <see cref="Thrown"/> is set on lines of the level <see cref="LogLevel.Exception"/>.</summary>
public readonly record struct LogLine(DateTimeOffset Time, LogLevel Level, string Text, Exception? Thrown)
{
    public override string ToString() => $"{Time:HH:mm:ss.fff} {Level}: {Text}{(Thrown is null ? "" : $"\n{Thrown}")}";
}
