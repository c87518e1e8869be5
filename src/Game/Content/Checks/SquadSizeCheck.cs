namespace Brindlefog;

sealed class SquadSizeCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings) =>
        findings.Require(
            config.SquadSize is >= 1 and <= SquadField.Stumps, "squadSize",
            $"must be between 1 and {SquadField.Stumps}, because the field has no more places, but is {config.SquadSize}");
}
