namespace Engine;

/// <summary><see cref="Thrown"/> is only set at <see cref="LogLevel.Exception"/>.</summary>
public readonly record struct LogLine(DateTimeOffset Time, LogLevel Level, string Text, Exception? Thrown)
{
    public override string ToString() => $"{Time:HH:mm:ss.fff} {Level}: {Text}{(Thrown is null ? "" : $"\n{Thrown}")}";
}
