namespace Brindlefog;

/// <summary>A stat of a minion and the button that upgrades it, for narrow lists.</summary>
public sealed class AvatarStatListItemView : View<AvatarStatListItemView.VM>
{
    readonly DynamicFont valueText;
    readonly UpgradeButton upgradeButton = new();

    public AvatarStatListItemView()
    {
        Children = [new Row(16) { Children = [(valueText = new DynamicFont(FontStyle.Value) { Grow = 1 }), upgradeButton] }];
        Observe(vm => valueText.Text = vm.Value);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }

    public sealed class VM : ViewModel
    {
        /// <param name="upgradeButton">Not disposed here.</param>
        /// <param name="format">Returns the text of the stat. Called whenever the minion changes.</param>
        public VM(IAvatar avatar, UpgradeButton.VM upgradeButton, Func<IAvatar, string> format)
        {
            UpgradeButtonViewModel = upgradeButton;
            observe(avatar, () => Value = format(avatar));
        }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        public string Value { get; private set => setProperty(ref field, value); } = "";
    }
}
