namespace Brindlefog;

sealed class SquadSizeCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings) =>
        findings.Require(
            config.SquadSize is >= 1 and <= SquadField.Stumps, "squadSize",
            $"lies between 1 and {SquadField.Stumps}: the field has no more places");
}
