using System.Runtime.InteropServices;

namespace Brindlefog;

/// <summary>Only what helps to find an error. The id is random and stored by the game.</summary>
public sealed record MinimalSystemInfo(string Model, string OperatingSystem, string Id)
{
    public static MinimalSystemInfo Collect(string id) => new(
        $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} processors", RuntimeInformation.OSDescription, id);

    public override string ToString() => $"Model [{Model}] OS [{OperatingSystem}] ID [{Id}]";
}
