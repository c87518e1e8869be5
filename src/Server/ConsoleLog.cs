/*
 * Prints log entries from Information upwards to the console, with one object acting as the
 * provider and as the logger of each category, so the output doesn't show which category an entry
 * came from.
 */
namespace Brindlefog.Server;

/// <summary>The log of a server that runs on its own, not inside the game.</summary>
sealed class ConsoleLog : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Information;

    public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        if (IsEnabled(logLevel))
            Console.WriteLine($"{DateTime.Now:HH:mm:ss} {logLevel}: {formatter(state, exception)}{(exception is null ? "" : $"\n{exception}")}");
    }

    public void Dispose()
    {
    }
}
