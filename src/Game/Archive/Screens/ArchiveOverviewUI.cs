/*
 * Puts the filter bar, with the count at its end, above the scrolling cards of all minions. The
 * filter works directly on its own view model, which Setup hands to it; the resulting list and
 * count come back through the observers of this view's view model.
 */
namespace Brindlefog;

/// <summary>The tab with all minions, below their filter.</summary>
public sealed partial class ArchiveOverviewUI : View<ArchiveOverviewUI.VM>
{
    readonly MinionFilterUI minionFilter;
    readonly CurrencyPill countText;
    readonly CardList<ArchiveOverviewItemUI, ArchiveOverviewItemUI.VM> listView;

    public ArchiveOverviewUI()
    {
        minionFilter = new MinionFilterUI { TrailingNode = countText = new CurrencyPill("cards", more: () => ViewModel.OpenShop()) };
        Children =
        [
            new Column
            {
                Align = Alignment.Stretch,
                Children =
                [
                    new NineSlicePanel("archive/handles", slices: new(20, 20, 20, 28), padding: new(24, 14, 24, 20)) { Children = [minionFilter] },
                    new Stack(new(32, 0, 8, 0))
                    {
                        Grow = 1,
                        Children =
                        [
                            (listView = new(() => new(), cardScale: 1) { CardSize = new(226, 254), FillsWidth = true, Gap = 0, Padding = new(0, 0, 24, 24) }),
                        ],
                    },
                ],
            },
        ];
        Observe(vm => countText.Text = vm.CountText);
        // The plus sign is tied to the shop because the pill's callback does nothing without one.
        Observe(vm => countText.HasPlus = vm.HasShop);
        Observe(vm => listView.Setup(vm.FilteredItems));
        // Returns to the start of the list after a change of the filter, since the old offset may
        // lie beyond the end of a shorter list.
        minionFilter.Changed = () => listView.Offset = default;
    }

    public override void Setup(VM viewModel)
    {
        minionFilter.Setup(viewModel.MinionFilterVM);
        base.Setup(viewModel);
    }
}
