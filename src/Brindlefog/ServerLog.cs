/*
 * Serves as both provider and logger: all categories share one object, which drops their names and
 * passes messages on to Engine.Log.
 */
using Microsoft.Extensions.Logging;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Brindlefog.Program;

/// <summary>Writes warnings and errors of the server in this process to the game's log.</summary>
sealed class ServerLog : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Warning;

    public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        // Callers may log without asking IsEnabled first.
        if (!IsEnabled(logLevel))
            return;
        var text = $"Server: {formatter(state, exception)}";
        // The exception decides, not the level: an error without one is logged as a warning.
        if (exception is null)
            Engine.Log.Warning(text);
        else
            Engine.Log.Exception(exception, text);
    }

    public void Dispose()
    {
    }
}
