namespace Brindlefog;

/// <summary>The stage to fight now: the enemies, and the board that says what they are worth.</summary>
public sealed partial class RaidStageUI : View<RaidStageUI.VM>
{
    readonly DynamicFont level = new(FontStyle.Title1);
    readonly WrappingRow enemies = new(Measures.Gap) { Grow = 1 };
    readonly ListView<RewardView, RewardView.VM> rewards = new(() => new());
    readonly RewardShardView shards = new();

    public RaidStageUI()
    {
        var fight = new PillowButton(PillowColor.Gold, LC.RAID_BUTTON_BATTLE, () => ViewModel.StartBattle()) { Icon = "attack", MinSize = new(428, 130) };
        Children =
        [
            new Row(80)
            {
                Padding = new(60, 200, 60, 40),
                Children = [enemies, new Panel { Children = [new Column(Measures.Gap) { Children = [level, rewards, shards, fight] }] }],
            },
        ];
        Follow(vm => fight.IsEnabled = !vm.AnyNextRewards);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        level.Text = Localizer.LocalizeFormatted(LC.RAID_REWARDS_STAGE, viewModel.Level);
        rewards.Setup(viewModel.RewardViewModels);
        shards.Active = viewModel.ShardViewModel is not null;
        if (viewModel.ShardViewModel is { } pack)
            shards.Setup(pack);
        enemies.DestroyChildren();
        foreach (var enemy in viewModel.Enemies.Take(5))
            enemies.Add(new Portrait(Figures.Find(enemy.Name, enemy.EvolutionLevel)) { Size = new(200) });
    }
}
