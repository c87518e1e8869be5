namespace Brindlefog;

/// <summary>What the game adds to a report. Read again for each report, on any thread.</summary>
public interface ILoggerAdapter
{
    /// <summary>Where reports are sent.</summary>
    string Url { get; }

    string? ConfigVersion { get; }

    string? GameVersion { get; }

    string? UserID { get; }

    /// <summary>One line about the computer, or empty to send none.</summary>
    string DeviceData { get; }
}
