namespace Brindlefog;

public sealed class MainRaidUI : RaidUI<MainRaidVM>;

/// <summary>The main raid. It ends after its last stage and starts again with a reset.</summary>
[VMView<MainRaidUI>]
public sealed class MainRaidVM(RaidDependencies game) : RaidVM(game, nameof(Raids.MainRaid), () => game.Raids.MainRaid)
{
    public override string ProgressText => Raid.IsFinished ? Localizer.L(LC.RAID_FINISHED) : base.ProgressText;

    protected override bool onRaidFinished()
    {
        Views.ShowMessage(LC.RAID_POPUP_RAID_OVER_TITLE, ProgressText);
        return true;
    }

    protected override BattleRewards GetRewardsForVictory(Raid raid, RaidStage stage) =>
        BattleRewards.ForCampaignVictory(Game.Raids, stage, Game.Avatars, Game.CurrencyBoni, raid.MaxStageIndex);

    protected override BattleRewards GetRewardsForDefeat(Raid raid, RaidStage stage) =>
        BattleRewards.ForCampaignDefeat(Game.Raids, stage, Game.CurrencyBoni);
}
