/*
 * Lays out the popup in which the player picks a number of upgrades for a slot and buys them. The
 * constructor builds the whole tree once, then ties the labels and buttons to the view model. The
 * buttons only pass taps on, and what they change comes back through these ties, so the limits and
 * the cost are worked out in the view model alone.
 */
namespace Brindlefog;

/// <summary>Room for more cards in a place, one helmet for each.</summary>
public sealed partial class BuildingSlotUpgradeUI : Popup<BuildingSlotUpgradeUI.VM>
{
    readonly DynamicFont maxCardsTxt = new(FontStyle.Value) { FontSize = 38 };
    readonly DynamicFont addLevelTxt = new(FontStyle.Title1) { FontSize = 72, MinSize = new(170, 0), Horizontal = HorizontalAlignment.Center };
    readonly CurrencyPill trophyAmountText = new(Currency.Trophy);
    /// <summary>
    /// These are assigned in the middle of the tree below, so the ties that use them must come
    /// after Content is set.
    /// </summary>
    readonly RoundButton minusButton, plusButton;
    readonly PillowButton button;

    public BuildingSlotUpgradeUI() : base(LC.BUILDING_SLOT_BUTTON_UPGRADE)
    {
        Content = new Row(48)
        {
            Children =
            [
                new Image("mine/helmets") { Size = new(300, 360), Fit = PictureFit.Within },
                new Column(Measures.Gap)
                {
                    Children =
                    [
                        trophyAmountText,
                        new Row(12) { Children = [new Icon("cards", 60), maxCardsTxt] },
                        new Row(20)
                        {
                            Children =
                            [
                                (minusButton = new RoundButton(PillowColor.Green, "minus", () => ViewModel.ChangeLevel(-1))),
                                addLevelTxt,
                                (plusButton = new RoundButton(PillowColor.Green, "plus", () => ViewModel.ChangeLevel(1))),
                            ],
                        },
                        new DynamicFont(FontStyle.Description, LC.BUILDING_SLOT_UPGRADE_POPUP_DESCRIPTION) { Width = 460, Horizontal = HorizontalAlignment.Center },
                        (button = new PillowButton(PillowColor.Gold, LC.BUILDING_SLOT_BUTTON_UPGRADE, () => ViewModel.Activate()) { MinSize = new(380, 0) }),
                    ],
                },
            ],
        };
        // Shows the number of upgrades to buy, not the level reached: 3 chosen upgrades read
        // \"+3\".
        Follow(vm => addLevelTxt.Text = $"+{vm.Levels}");
        Follow(vm => minusButton.IsEnabled = vm.MinusEnabled);
        Follow(vm => plusButton.IsEnabled = vm.PlusEnabled);
        Follow(vm => trophyAmountText.Text = Stringonicer.MakeFancyNumberString(vm.TrophyAmount));
        Follow(vm => button.Price = vm.UpgradeCostText);
        Follow(vm => button.IsTooDear = vm.IsTooDear);
        // This text is computed from the slot when it is read, and the view model reports no
        // change of it. Activate closes the popup straight after the upgrade.
        Follow(vm => maxCardsTxt.Text = vm.MaxCardsText);
    }
}
