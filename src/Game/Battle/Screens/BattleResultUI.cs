namespace Brindlefog;

/// <summary>After a fight: what it has brought, and how to go on.</summary>
public abstract class BattleResultUI<VM> : View<VM> where VM : BattleResultUIVM
{
    readonly PopupFrame frame = new();
    readonly DynamicFont stage = new(FontStyle.SubTitle);
    readonly ListView<RewardView, RewardView.VM> rewards = new(() => new());
    readonly Row shards = new();
    readonly PillowButton next;

    protected BattleResultUI()
    {
        frame.Content = new Column(Measures.Gap)
        {
            Children =
            [
                stage,
                new Row(Measures.Gap) { Children = [new Column(12) { Children = [rewards] }, shards] },
                new Row(Measures.Gap)
                {
                    Children =
                    [
                        new PillowButton(PillowColor.Grey, LC.POPUP_BUTTON_BACK, () => ViewModel.Close()),
                        (next = new PillowButton(PillowColor.Gold, clicked: () => ViewModel.Continue())),
                    ],
                },
            ],
        };
        frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });
        Order = PopupFrame.UsualOrder;
        Children = [new Darkness(), frame];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        frame.Title = Localizer.L(viewModel is VictoryRewardUI.VM ? LC.RAID_REWARDS_VICTORY : LC.RAID_REWARDS_DEFEAT);
        stage.Text = viewModel.StageText;
        rewards.Setup(new[] { viewModel.MainRewardViewModel, viewModel.ExtraCurrencyRewardViewModel }.OfType<RewardView.VM>());
        shards.DestroyChildren();
        if (viewModel.Minion is { } minion)
            shards.Add(new Card(minion.Rarity, minion.Faction) { Caption = $"+{viewModel.ShardAmount}", Minion = Figures.Find(minion.Name, minion.EvolutionLevel) });
        next.Text = viewModel.NextButtonText;
        next.Active = viewModel.CanContinue;
    }
}
