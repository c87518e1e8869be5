/*
 * Shows the view model of the upgrade popup as a panel: picture, name and stats on one side, the
 * upgrade and sell buttons on the other. Observers set in the constructor keep the frame, name and
 * stats current, while Setup hands the buttons their own view models. A change of level also plays
 * a short effect on the picture.
 */
namespace Brindlefog;

/// <summary>An artefact on a shelf, with buttons to upgrade and sell it.</summary>
public sealed class ArtefactPanelView : View<ArtefactUpgradeView.VM>
{
    static readonly Vector2 buttonSize = new(226, 100);

    readonly ArtefactFrame frame = new(windowWidth: 110) { PinnedTo = Anchors.Fill };
    readonly DynamicFont artefactNameText;
    readonly ListView<ArtefactStatView, ArtefactStatView.VM> artefactStatGrid = new(() => new());
    readonly UpgradeButton artefactUpgradeButton = new() { ButtonSize = buttonSize, PriceSize = Metrics.MinTextSize };
    readonly UpgradeButton artefactSellButton = new(ButtonColor.Grey, LC.ARTEFACTS_POPUP_BUTTON_SELL) { ButtonSize = buttonSize };

    public ArtefactPanelView()
    {
        Children = [frame];
        frame.Add(
        [
            new Column
            {
                Grow = 1,
                Align = Alignment.Stretch,
                Children =
                [
                    (artefactNameText = new DynamicFont(FontStyle.Value)
                    {
                        FontSize = Metrics.MinTextSize, Horizontal = HorizontalAlignment.Left, Wrap = true, Shrinks = true, Grow = 1,
                    }),
                    // Four lines of stats leave just enough height for the longest name in every language, so that no name
                    // has to shrink.
                    new Column(-8) { Align = Alignment.Start, Children = [artefactStatGrid] },
                ],
            },
            new Column(2) { Children = [artefactUpgradeButton, artefactSellButton] },
        ]);
        Observe(vm => frame.Show(vm.Artefact.BaseType, vm.Artefact.Rarity));
        Observe(vm => artefactNameText.Text = vm.ArtefactName);
        Observe(vm => artefactStatGrid.Setup(vm.ArtefactStatViewModels));
        // Reacts to the change of level itself and not to the button, so an upgrade made elsewhere
        // on the same view model is celebrated too.
        Binding.Register(nameof(ArtefactUpgradeView.VM.Level), CelebrateUpgrade);
    }

    /// <summary>
    /// The buttons are views with their own view models, which the observers above don't cover.
    /// They must be passed on each time the panel gets another view model, or they would still act
    /// on the previous artefact.
    /// </summary>
    public override void Setup(ArtefactUpgradeView.VM viewModel)
    {
        base.Setup(viewModel);
        artefactUpgradeButton.Setup(viewModel.UpgradeButtonViewModel);
        artefactSellButton.Setup(viewModel.SellButtonViewModel);
    }

    void CelebrateUpgrade()
    {
        if (!IsActiveInTree)
            return;
        // Ends a punch that is still running, so that quick upgrades start from the picture's
        // normal scale and don't add up.
        frame.Picture.CompleteAnimations();
        frame.Picture.PunchScale(.14f, .3);
        frame.ContentArea.Add(new ParticleNode("upgrade") { PinnedTo = Anchors.Center });
    }
}
