using Brindlefog.Shell;

namespace Brindlefog.Content;

sealed class SquadSizeCheck : ISectionCheck
{
    /// <summary>So many places has one side of the battlefield.</summary>
    const int Placements = 22;

    public void Check(ConfigData config, Findings findings) =>
        findings.Demand(config.SquadSize is >= 1 and <= Placements, "squadSize", $"lies between 1 and {Placements}");
}
