namespace Brindlefog;

/// <summary>One artefact in the forge: what it does, what it will do, and whether it may stay.</summary>
public sealed partial class ArtefactUpgradeView : Popup<ArtefactUpgradeView.VM>
{
    readonly Forge forge = new();
    readonly DynamicFont artefactNameText;
    readonly ListView<ArtefactStatView, ArtefactStatView.VM> artefactStatGrid = new(() => new(isPlate: true));
    readonly UpgradeButton artefactUpgradeButton = new(PillowColor.Gold) { ButtonSize = new(318, 124) };
    readonly UpgradeButton artefactSellButton = new(PillowColor.Grey, LC.ARTEFACTS_POPUP_BUTTON_SELL) { ButtonSize = new(236, 124) };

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
                        new Row(Measures.Gap) { Children = [artefactSellButton, artefactUpgradeButton] },
                    ],
                },
            ],
        };
        Follow(vm => forge.Show(vm.Artefact));
        Follow(vm => artefactNameText.Text = vm.ArtefactName);
        Follow(vm => artefactStatGrid.Setup(vm.ArtefactStatViewModels));
        // Only what happens while somebody looks is worth a blow.
        Binding.Register(nameof(VM.Level), forge.Upgrade);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        artefactUpgradeButton.Setup(viewModel.UpgradeButtonViewModel);
        artefactSellButton.Setup(viewModel.SellButtonViewModel);
    }
}
