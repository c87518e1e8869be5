/*
 * Tests the numbers behind a reset: souls, gold boost and the looks of the altar. It then walks
 * through the main raid to make sure that skipping stages with portals costs more than those
 * stages pay.
 */
namespace Brindlefog;

sealed class ResetCheck : ISectionCheck
{
    /// <summary>Number of pictures of the altar.</summary>
    const int Looks = 5;

    public void Check(ConfigData config, Findings findings)
    {
        var reset = config.Reset;
        // The key soulsPerPerAvatarUpgrade is misspelt in the configuration, too.
        findings.Require(reset is { SoulsPerAvatarUpgrade: >= 0, SoulsPerRaidStage: > 0, GoldBoostPerStage: > 0 }, "reset",
            "soulsPerRaidStage and goldBoostPerStage must be above 0, and soulsPerPerAvatarUpgrade at least 0");
        // Quarters have an exact binary form. 0.75 * 4 is 3 and leaves nothing, but 0.9 * 4 leaves
        // about 0.6.
        findings.Require(reset.GoldBoostPerStage * 4 % 1 == 0, "reset, goldBoostPerStage",
            $"must be a multiple of 0.25, because others are shown as 0.90000004 %, but is {reset.GoldBoostPerStage}");
        var resets = reset.BuildingStageProgression;
        // The count is tested first, so that resets[0] exists when it is read.
        findings.Require(resets.Count == Looks && resets[0] == 0 && resets.Order().Distinct().SequenceEqual(resets), "reset, buildingStageProgression",
            $"must have {Looks} numbers in ascending order, starting with 0: the resets after which the altar changes its look");

        var portalPrice = config.Currency.GetConversionRateToDiamonds(Currency.Portal);
        var earned = 0f;
        // One portal skips one chunk of stages, and both sums run from the first stage. At 50
        // diamonds a portal, the first three chunks cost 150 and must pay less in total. A shorter
        // last chunk still costs a whole portal.
        foreach (var (jump, stages) in config.Raids.MainRaid.Stages.Chunk(UsePortalView.VM.SKIP_LEVEL_PORTAL).Index())
        {
            earned += stages.Sum(stage => stage.Rewards.Currency.Diamonds + portalPrice * stage.Rewards.Currency.Portals);
            var spent = portalPrice * (jump + 1);
            findings.Require(earned < spent, $"raids, stage {stages[^1].Level}",
                $"all stages up to here must pay less than the {spent:0.#} diamonds that their portals cost, "
                    + $"because players could otherwise earn by resetting without a fight, but pay {earned:0.#}");
        }
    }
}
