namespace Brindlefog;

sealed class ResetCheck : ISectionCheck
{
    /// <summary>Number of pictures of the altar.</summary>
    const int Looks = 5;

    public void Check(ConfigData config, Findings findings)
    {
        var reset = config.Reset;
        findings.Require(reset is { SoulsPerAvatarUpgrade: >= 0, SoulsPerRaidStage: > 0, GoldBoostPerStage: > 0 }, "reset", "pays souls for stages and a gold bonus");
        findings.Require(reset.GoldBoostPerStage * 4 % 1 == 0, "reset, goldBoostPerStage", "is counted in quarters, because others are shown as 0.90000004 %");
        var looks = reset.BuildingStageProgression;
        findings.Require(looks.Count == Looks && looks[0] == 0 && looks.Order().Distinct().SequenceEqual(looks), "reset, buildingStageProgression",
            $"has the number of resets for each of the {Looks} looks of the altar, in ascending order and beginning with 0");

        var portal = config.Currency.GetConversionRateToDiamonds(Currency.Portal);
        var earned = 0f;
        foreach (var (jump, stages) in config.Raids.MainRaid.Stages.Chunk(UsePortalView.VM.SKIP_LEVEL_PORTAL).Index())
        {
            earned += stages.Sum(stage => stage.Rewards.Currency.Diamonds + portal * stage.Rewards.Currency.Portals);
            findings.Require(earned < portal * (jump + 1), $"raids, stage {stages[^1].Level}",
                "has earned less than the portals cost that lead there, otherwise players could reset for ever without a fight");
        }
    }
}
