/*
 * Builds the popup once, with the forge on one side and the title, stat plates and buttons on the
 * other, then fills it from the view model. Observers keep picture, title and stat list in step
 * with it, and Setup hands the two buttons their own view models. A change of Level reaches the
 * forge by a separate registration, which makes the hammer strike.
 */
namespace Brindlefog;

/// <summary>The popup to upgrade or sell an artefact. Shows its stats now and after the next upgrade.</summary>
public sealed partial class ArtefactUpgradeView : Popup<ArtefactUpgradeView.VM>
{
    readonly Forge forge = new();
    readonly DynamicFont artefactNameText;
    /// <summary>
    /// The factory asks for plates, so a row here has the stat's name too.
    /// </summary>
    readonly ListView<ArtefactStatView, ArtefactStatView.VM> artefactStatGrid = new(() => new(isPlate: true));
    readonly UpgradeButton artefactUpgradeButton = new(ButtonColor.Gold) { ButtonSize = new(318, 124) };
    readonly UpgradeButton artefactSellButton = new(ButtonColor.Grey, LC.ARTEFACTS_POPUP_BUTTON_SELL) { ButtonSize = new(236, 124) };

    public ArtefactUpgradeView() : base(LC.ARTEFACTS_INVENTORY_TITLE)
    {
        Content = new Row(40)
        {
            Padding = new(14, 14, 0, 10),
            Align = Alignment.Stretch,
            Children =
            [
                forge,
                new Column(12)
                {
                    Width = 590,
                    Align = Alignment.Stretch,
                    Children =
                    [
                        (artefactNameText = new DynamicFont(FontStyle.Value) { Horizontal = HorizontalAlignment.Left, Wrap = true, Shrinks = true, Height = 116 }),
                        artefactStatGrid,
                        new Node { Grow = 1 },
                        new Row(Metrics.Gap) { Children = [artefactSellButton, artefactUpgradeButton] },
                    ],
                },
            ],
        };
        Observe(vm => forge.Show(vm.Artefact));
        // Runs again after an upgrade, because the view model formats the name anew when the level
        // changes.
        Observe(vm => artefactNameText.Text = vm.ArtefactName);
        Observe(vm => artefactStatGrid.Setup(vm.ArtefactStatViewModels));
        // Register, not Observe: the hammer must not strike when the popup opens.
        Binding.Register(nameof(VM.Level), forge.Strike);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        artefactUpgradeButton.Setup(viewModel.UpgradeButtonViewModel);
        artefactSellButton.Setup(viewModel.SellButtonViewModel);
    }
}
