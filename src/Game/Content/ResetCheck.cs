/*
 * Checks what a reset pays and when the altar changes its look.
 */
namespace Brindlefog;

sealed class ResetCheck : ISectionCheck
{
    /// <summary>So many looks of the altar are drawn.</summary>
    const int Looks = 5;

    public void Check(ConfigData config, Findings findings)
    {
        var reset = config.Reset;
        findings.Demand(reset is { SoulsPerAvatarUpgrade: >= 0, SoulsPerRaidStage: > 0, GoldBoostPerStage: > 0 }, "reset", "pays for what it takes");
        // 0.25 * 4 is 1 and passes, 0.9 * 4 is 3.6 and fails.
        findings.Demand(reset.GoldBoostPerStage * 4 % 1 == 0, "reset, goldBoostPerStage", "is counted in quarters: others are shown as 0.90000004 %");
        var looks = reset.BuildingStageProgression;
        // The count is compared first, so that looks[0] exists. Sorting and Distinct leave only a
        // strictly rising list unchanged: 0, 1, 3, 3, 5 loses a 3 and fails.
        findings.Demand(looks.Count == Looks && looks[0] == 0 && looks.Order().Distinct().SequenceEqual(looks), "reset, buildingStageProgression",
            $"says for each of the {Looks} looks of the altar after how many resets it comes, the first after none");
    }
}
