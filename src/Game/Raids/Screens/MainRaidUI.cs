/*
 * Fits the general raid screen to the main raid: the view adds nothing to RaidUI, while the VM
 * picks the raid, words its end and chooses the campaign rewards for a victory or a defeat.
 */
namespace Brindlefog;

public sealed class MainRaidUI : RaidUI<MainRaidVM>;

/// <summary>The main raid. It ends after its last stage and starts again with a reset.</summary>
[VMView<MainRaidUI>]
public sealed class MainRaidVM(RaidDependencies dependencies) : RaidVM(dependencies, nameof(Raids.MainRaid), () => dependencies.Raids.MainRaid)
{
    public override string ProgressText => Raid.IsFinished ? Localizer.L(LC.RAID_FINISHED) : base.ProgressText;

    protected override bool onRaidFinished()
    {
        // ProgressText gives the text for a finished raid only if Raid.IsFinished is already true
        // at this point.
        Views.ShowMessage(LC.RAID_POPUP_RAID_OVER_TITLE, ProgressText);
        return true;
    }

    protected override BattleRewards GetRewardsForVictory(Raid raid, RaidStage stage) =>
        BattleRewards.ForCampaignVictory(Dependencies.Raids, stage, Dependencies.Avatars, Dependencies.CurrencyBoni, raid.MaxStageIndex);

    protected override BattleRewards GetRewardsForDefeat(Raid raid, RaidStage stage) =>
        BattleRewards.ForCampaignDefeat(Dependencies.Raids, stage, Dependencies.CurrencyBoni);
}
