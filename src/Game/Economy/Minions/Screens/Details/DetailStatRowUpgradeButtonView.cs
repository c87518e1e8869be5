namespace Brindlefog;

/// <summary>A stat that can be upgraded: its current value, the next one, and the button.</summary>
public sealed partial class DetailStatRowUpgradeButtonView : View<DetailStatRowUpgradeButtonView.VM>
{
    readonly StatRow row;
    readonly UpgradeButton upgradeButton = new();

    /// <param name="color">The background of the icon.</param>
    public DetailStatRowUpgradeButtonView(string icon, SKColor color)
    {
        Children = [row = new StatRow(icon, color, button: upgradeButton) { Height = 130 }];
        Observe(vm => row.Counter.Number = vm.Value);
        Observe(vm => row.NextValue = vm.NextValueText);
        Observe(vm => row.Level = vm.LevelText);
    }

    public override void Setup(VM viewModel)
    {
        row.Label.SetLocalizationKey(viewModel.LabelText);
        row.Counter.Format = viewModel.Format;
        // Show the value at once, instead of counting up from that of the previous minion.
        row.Counter.Reset(viewModel.Value);
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }
}
