/*
 * Requires room on the field for the whole squad, and at least one minion in it.
 */
namespace Brindlefog;

sealed class SquadSizeCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings) =>
        findings.Require(
            config.SquadSize is >= 1 and <= SquadField.StumpCount, "squadSize",
            $"must be between 1 and {SquadField.StumpCount}, because the field has no more places, but is {config.SquadSize}");
}
