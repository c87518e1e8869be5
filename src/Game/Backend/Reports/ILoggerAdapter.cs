namespace Brindlefog;

/// <summary>What the game adds to a report. Asked anew for each one, on any thread.</summary>
public interface ILoggerAdapter
{
    /// <summary>Where reports go.</summary>
    string Url { get; }

    string? ConfigVersion { get; }

    string? GameVersion { get; }

    string? UserID { get; }

    /// <summary>A line about the computer, or nothing when that isn't wanted.</summary>
    string DeviceData { get; }
}
