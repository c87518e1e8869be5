/*
 * Builds a two-column popup once, in its constructor, and from then on changes it only through
 * observers. The left column has the portal icon and the balance, the right one the texts, the
 * rewards and a row of buttons. Each Observe callback copies values from the view model into the
 * controls it captured as locals, so the view keeps no state of the game itself. Clicks go the
 * other way, as calls to the view model.
 */
namespace Brindlefog;

/// <summary>Shows how many stages a portal skips, their rewards and the price.</summary>
public sealed partial class UsePortalView : Popup<UsePortalView.VM>
{
    /// <summary>
    /// Shared by the description, both reward rows, the hint and the button row, so that they wrap
    /// and end at the same edge. Change it here only.
    /// </summary>
    const float TextWidth = 700;

    public UsePortalView() : base(LC.RAID_PORTALS_TITLE)
    {
        var icon = new PortalIcon { LayoutScale = .86f };
        // The lambda reads ViewModel at the click, not while the constructor runs.
        var balance = new CurrencyPill(Currency.Portal, more: () => ViewModel.VisitShop());
        var usePortal = new TextButton(ButtonColor.Gold, clicked: () => ViewModel.UsePortal()) { Price = "1 <sprite name=\"portal\">", Grow = 1 };
        var description = new DynamicFont(FontStyle.Description) { Width = TextWidth };
        var heading = new DynamicFont(FontStyle.Title3) { Color = Palette.Gold };
        var currencies = new ListView<Prize, RewardView.VM>(() => new());
        var shards = new ListView<RewardShardView, RewardShardView.VM>(() => new() { LayoutScale = .92f });
        var hintText = new DynamicFont(FontStyle.DescriptionLight) { Grow = 1 };
        var hint = new Row(12) { Width = TextWidth, Children = [new Icon("info"), hintText] };
        // At least 300 of the button row's 700 go to this button, which leaves at most 400 to the
        // growing portal button.
        var watchAd = new WatchAdButton { MinSize = new(300, 0) };
        var timer = new GainTimer();
        Content = new Row(60)
        {
            Children =
            [
                new Column(20) { Width = 460, Children = [icon, balance] },
                new Column(20)
                {
                    Align = Alignment.Start,
                    Children =
                    [
                        description,
                        heading,
                        new WrappingRow(12) { Width = TextWidth, Justify = Alignment.Start, Children = [currencies] },
                        new WrappingRow(30) { Width = TextWidth, Justify = Alignment.Start, Padding = new(14, 16, 0, 0), Children = [shards] },
                        hint,
                        new Row(24)
                        {
                            Width = TextWidth,
                            Children = [watchAd, timer, usePortal],
                        },
                    ],
                },
            ],
        };
        Observe(vm => description.Text = vm.DescriptionText);
        Observe(vm => hintText.Text = vm.HintText);
        Observe(vm => hint.Active = vm.IsHintVisible);
        Observe(vm => currencies.Setup(vm.CurrencyRewardViewModels));
        Observe(vm => shards.Setup(vm.ShardRewardViewModels));
        Observe(vm => balance.Text = vm.PortalText);
        Observe(vm => balance.HasPlus = vm.HasShop);
        // The rewards are those of a paid portal; a free one skips fewer stages.
        Observe(vm => heading.Text = Localizer.LocalizeFormatted(LC.RAID_PORTALS_REWARDS, vm.MaxSkippedLevels));
        Observe(vm => usePortal.Text = Localizer.LocalizeFormatted(LC.RAID_PORTALS_SKIP, vm.MaxSkippedLevels));
        Observe(vm =>
        {
            // Exactly one of the two is active, so they take turns in the same place before the
            // portal button.
            watchAd.Active = vm.IsButtonVisible;
            timer.Active = !vm.IsButtonVisible;
        });
        Observe(vm => watchAd.Setup(vm.WatchAdButtonVM));
        Observe(vm => timer.SetText(vm.TimerText));
        Observe(vm =>
        {
            // A value of 0 leaves the icon still; 1 or more flashes it.
            if (vm.ShowVfx > 0)
                icon.Flash();
        });
    }

    /// <summary>
    /// Puts a plate around a RewardView and forwards Setup to it, so that the currency list can
    /// fill its entries.
    /// </summary>
    sealed class Prize : Plate, IDynamicScrollListEntry<RewardView.VM>
    {
        readonly RewardView reward = new();

        public Prize() : base(10) => Add(reward);

        protected override bool StretchesByDefault => false;

        public void Setup(RewardView.VM item) => reward.Setup(item);
    }
}
