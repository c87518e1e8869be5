/*
 * Builds the detail screen and connects it to its view model. Setup hands each child view its own
 * part of the view model. A click on a tab calls Show on the view model, and the change of OpenTab
 * comes back through the private Open, which selects the tab and swaps the left half. Halves then
 * divides the width between that left half and the tabs.
 */
namespace Brindlefog;

/// <summary>The detail screen of a minion: its card or wardrobe at the left, its stats, artefacts or skills at the right.</summary>
public sealed partial class AvatarDetailedView : View<AvatarDetailedView.VM>
{
    readonly DetailCardView cardView = new();
    readonly DetailStatView statView = new();
    readonly AvatarInventoryView inventoryView;
    readonly DetailsSpecialView specialView = new();
    readonly TabUI statsTab = new(LC.AVATARS_SORTTYPE_POWER);
    readonly TabUI artefactsTab = new(LC.ARTEFACTS_INVENTORY_TITLE);
    readonly TabUI specialsTab = new(LC.AVATARS_SKILLS_TITLE);
    readonly TabHostUI tabs;

    public AvatarDetailedView()
    {
        inventoryView = new AvatarInventoryView(this);
        // The order of the tabs must match the Tab enum, because the index is cast to Tab here and
        // back to an index in Open.
        tabs = new TabHostUI((statsTab, statView), (artefactsTab, inventoryView), (specialsTab, specialView))
        {
            Grow = 1, Opened = index => ViewModel.Show((Tab)index),
        };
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
                    new TopBar(LC.ARTEFACTOVERVIEW_TAB_MINIONS, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true },
                    // The wardrobe replaces the card while the artefacts tab is open.
                    new Halves(new Stack { Justify = Alignment.Start, Children = [cardView, inventoryView.Wardrobe] }, tabs) { Grow = 1 },
                ],
            },
        ];
        // The stats stand still while the card plays an evolution, and continue when it reports
        // the end.
        cardView.IsEvolvingChanged = isEvolving => statView.IsPaused = isEvolving;
        Observe(vm => Open(vm.OpenTab));
        Observe(vm => statsTab.HasAlert = vm.IsStatsAlertVisible);
        Observe(vm => artefactsTab.HasAlert = vm.IsArtefactAlertVisible);
        Observe(vm => specialsTab.HasAlert = vm.IsSpecialAlertVisible);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        cardView.Setup(viewModel.CardViewModel);
        statView.Setup(viewModel.StatViewModel);
        inventoryView.Setup(viewModel.InventoryViewModel);
        specialView.Setup(viewModel.SpecialViewModel);
    }

    void Open(Tab tab)
    {
        tabs.Open((int)tab);
        // Card and wardrobe share one stack, so exactly one of them is active for any tab.
        inventoryView.Wardrobe.Active = tab == Tab.Artefacts;
        cardView.Active = tab != Tab.Artefacts;
    }

    /// <summary>
    /// Places the minion and the panel side by side. A narrow window shrinks the minion, a wide one leaves margins on both
    /// sides.
    /// </summary>
    sealed class Halves : Layout
    {
        /// <summary>
        /// Below 1700 the minion shrinks to .8. Above 1840 the rest of the width is split into two
        /// margins. In between there is neither.
        /// </summary>
        const float Narrow = 1700, Widest = 1840;

        readonly Node minion;
        readonly Node panel;

        public Halves(Node minion, Node panel)
        {
            (this.minion, this.panel) = (minion, panel);
            (Gap, Padding) = (40, new(40, 0));
            // Scaling from the left edge keeps that edge at the margin, which the position of the
            // panel relies on.
            minion.Pivot = new(0, 1);
            Children = [minion, panel];
        }

        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 space)
        {
            var scale = space.X < Narrow ? .8f : 1;
            var margin = MathF.Max(0, (space.X - Widest) / 2);
            var size = minion.Measure();
            minion.Scale = new(scale);
            // The height is divided by the scale, so that the scaled minion still fills the space:
            // 900 / .8 = 1125, drawn as 900.
            Put(minion, margin, 0, size with { Y = space.Y / scale });
            // Uses the scaled width. With a minion 700 wide, a space of 1600 gives 0 + 560 + 40 =
            // 600 and leaves 1000 for the panel; a space of 2000 gives 80 + 700 + 40 = 820 and
            // leaves 1100.
            var panelLeft = margin + size.X * scale + Gap;
            Put(panel, panelLeft, 0, new(space.X - margin - panelLeft, space.Y));
        }
    }
}
