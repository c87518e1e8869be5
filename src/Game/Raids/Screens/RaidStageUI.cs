namespace Brindlefog;

/// <summary>The notice board next to the road, with the stage's rewards and the button that starts the fight.</summary>
public sealed partial class RaidStageUI : View<RaidStageUI.VM>
{
    readonly DynamicFont level = new DynamicFont(FontStyle.Title1) { FontSize = 54, Color = Palette.Ink, HasOutline = false, Pivot = new(.5f) }.At(1630, 594);
    readonly Column rewardRows = new Column(6) { Align = Alignment.Start }.At(1462, 640);
    readonly ListView<RewardView, RewardView.VM> rewards = new(() => new() { TextColor = Palette.Ink });
    readonly ButtonScale highlight = new(1.05f);
    readonly RewardShardView shards = new RewardShardView().At(1676, 650);

    public RaidStageUI()
    {
        rewardRows.Add(rewards);
        var fight = new TextButton(ButtonColor.Gold, LC.RAID_BUTTON_BATTLE, () => ViewModel.StartBattle())
        {
            Icon = "attack", Size = new(428, 130), TextSize = 60, Pivot = new(.5f), IsDefault = true,
        }.At(1630, 969);
        fight.Add(highlight);
        Children = [new Image("raids/notice-board").At(1320, 430), level, rewardRows, shards, fight];
        Observe(vm => fight.IsEnabled = !vm.AnyNextRewards);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Only the first stage highlights the button, because later the player knows it.
        highlight.Active = viewModel.Level == 1;
        level.Text = Localizer.LocalizeFormatted(LC.RAID_REWARDS_STAGE, viewModel.Level);
        rewards.Setup(viewModel.RewardViewModels);
        shards.Active = viewModel.ShardViewModel is not null;
        if (viewModel.ShardViewModel is { } pack)
            shards.Setup(pack);
    }
}
