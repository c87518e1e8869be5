namespace Brindlefog;

/// <summary>A stat that can be raised: what it is, what it will be, and the button.</summary>
public sealed partial class DetailStatRowUpgradeButtonView : View<DetailStatRowUpgradeButtonView.VM>
{
    readonly StatRow row;
    readonly UpgradeButton upgradeButton = new();

    /// <param name="icon">The name of an icon.</param>
    /// <param name="color">Behind it.</param>
    public DetailStatRowUpgradeButtonView(string icon, SKColor color)
    {
        Children = [row = new StatRow(icon, color, button: upgradeButton) { Height = 130 }];
        Follow(vm => row.Number.Number = vm.Value);
        Follow(vm => row.NextValue = vm.NextValueText);
        Follow(vm => row.Level = vm.LevelText);
    }

    public override void Setup(VM viewModel)
    {
        row.Label.SetLocalizationKey(viewModel.LabelText);
        row.Number.Write = viewModel.Write;
        // Another minion's value doesn't count to this one's.
        row.Number.Reset(viewModel.Value);
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }
}
