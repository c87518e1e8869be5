/*
 * Puts the card of a minion beside a set of tabs. The constructor builds the layout and registers
 * what follows the view model; Setup then hands the card and the stats their own view models. The
 * open tab goes both ways: a tap calls Show on the view model, and OpenTab opens the tab here.
 */
namespace Brindlefog;

/// <summary>All about one minion: at the left itself, at the right what can be done for it.</summary>
public sealed partial class AvatarDetailedView : View<AvatarDetailedView.VM>
{
    readonly DetailCardView cardView = new();
    readonly DetailStatView statView = new();
    readonly TabUI statsTab = new(LC.AVATARS_SORTTYPE_POWER);
    readonly TabUI artefactsTab = new(LC.ARTEFACTS_INVENTORY_TITLE);
    readonly TabUI specialsTab = new(LC.AVATARS_STATS_SPECIAL);
    readonly TabHostUI tabs;

    public AvatarDetailedView()
    {
        // The index is cast to Tab and back, so the order of the tabs must match the values of
        // that enum. The lambda reads ViewModel only when a tab is opened, as there is none yet
        // during construction.
        tabs = new TabHostUI((statsTab, statView), (artefactsTab, new Node()), (specialsTab, new Node())) { Grow = 1, Opened = index => ViewModel.Show((Tab)index) };
        tabs.Panel.Padding = new(24, 28, 24, 24);
        Children =
        [
            new NightSky(),
            new Column
            {
                PinnedTo = Anchors.Fill,
                Padding = new(0, 0, 0, 32),
                Children =
                [
                    new TopBar(LC.ARTEFACTOVERVIEW_TAB_MINIONS, () => ViewModel.Close()) { IsBelowPurse = true },
                    new Row(40) { Grow = 1, Align = Alignment.Stretch, Padding = new(40, 0), Children = [cardView, tabs] },
                ],
            },
        ];
        Follow(vm => tabs.Open((int)vm.OpenTab));
        Follow(vm => statsTab.HasAlert = vm.IsStatsAlertVisible);
        Follow(vm => artefactsTab.HasAlert = vm.IsArtefactAlertVisible);
        Follow(vm => specialsTab.HasAlert = vm.IsSpecialAlertVisible);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        cardView.Setup(viewModel.CardViewModel);
        statView.Setup(viewModel.StatViewModel);
    }
}
