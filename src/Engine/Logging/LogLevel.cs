/*
 * Grades log lines by rising severity.
 */
namespace Engine.Logging;

/// <summary>
/// Order matters: `Log` sends `Error` and above to standard error.
/// </summary>
public enum LogLevel { Info, Warning, Error, Exception }
