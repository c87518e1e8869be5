/*
 * Extends services with logging methods that put the service's runtime type name before the
 * message and drop it if LogLevel is too low. The formatting variants build their text
 * independently of the computer's culture, then go through Log.
 */
using System.Globalization;

namespace Brindlefog;

/// <summary>Log messages with the name of the service that they come from.</summary>
public static class ServiceLogger
{
    public enum LogTypes
    {
        Log = 0,
        Error = 1,
        Warning = 2,
    }

    /// <summary>1 logs errors, 2 warnings as well, 3 everything.</summary>
    public static int LogLevel { get; set; } = 3;

    extension(IService service)
    {
        public void Log(string msg, LogTypes logType = LogTypes.Log)
        {
            // Pairs each type with the lowest level that shows it. At level 2, errors (1) and
            // warnings (2) are written, but plain messages (3) aren't.
            var (minLevel, write) = logType switch
            {
                LogTypes.Log => (3, (Action<string>)Engine.Log.Info),
                LogTypes.Error => (1, Engine.Log.Error),
                LogTypes.Warning => (2, Engine.Log.Warning),
                _ => throw new ArgumentOutOfRangeException(nameof(logType), logType, null),
            };
            if (LogLevel >= minLevel)
                write($"[{service.GetType().Name}] - \"{msg}\"");
        }

        public void LogFormated(string message, params object?[] messageParams) => service.Log(Format(message, messageParams));

        public void LogFormatedWarning(string message, params object?[] messageParams) => service.Log(Format(message, messageParams), LogTypes.Warning);

        public void LogFormatedError(string message, params object?[] messageParams) => service.Log(Format(message, messageParams), LogTypes.Error);
    }

    /// <summary>
    /// Runs before the level is checked, so placeholders must match the parameters even for
    /// messages that are dropped.
    /// </summary>
    static string Format(string message, object?[] parameters) => string.Format(CultureInfo.InvariantCulture, message, parameters);
}
