/*
 * Builds the popup's layout once in the constructor and binds its changing parts to the view
 * model. A press on plus or minus goes to ChangeLevel and comes back through the observers as a
 * new count, price and button state. Setup fills in what depends on the kind of slot: the title,
 * the description, a picture or the helmets, and the trophy amount.
 */
namespace Brindlefog;

/// <summary>The popup to upgrade a slot, so that it accepts minions with more shards.</summary>
public sealed partial class SlotUpgradeUI : Popup<SlotUpgradeUI.VM>
{
    readonly Image picture = new() { Size = new(300, 390), Fit = PictureFit.Within };
    readonly HelmetStack helmets = new();
    readonly DynamicFont description = new(FontStyle.Description) { Width = 460, Horizontal = HorizontalAlignment.Center };
    readonly DynamicFont maxCardsText = new(FontStyle.Value) { FontSize = 38 };
    readonly DynamicFont levelsText = new(FontStyle.Title1) { FontSize = 72, MinSize = new(170, 0), Horizontal = HorizontalAlignment.Center };
    readonly CurrencyPill trophyAmountText = new(Currency.Trophy);
    /// <summary>
    /// Assigned in the middle of the Content initializer, so that the observers below it can refer
    /// to them.
    /// </summary>
    readonly StepperButton minusButton, plusButton;
    readonly TextButton button;

    public SlotUpgradeUI()
    {
        // The callbacks of the buttons read ViewModel when they are pressed, not while the layout
        // is built, because the view model only arrives with Setup.
        Content = new Row(48)
        {
            Children =
            [
                picture,
                helmets,
                new Column(Metrics.Gap)
                {
                    Children =
                    [
                        trophyAmountText,
                        new Row(12) { Children = [new Icon("cards", 60), maxCardsText] },
                        new Row(20)
                        {
                            Children =
                            [
                                (minusButton = new StepperButton("minus", levels => ViewModel.ChangeLevel(-levels))),
                                levelsText,
                                (plusButton = new StepperButton("plus", levels => ViewModel.ChangeLevel(levels))),
                            ],
                        },
                        description,
                        (button = new TextButton(ButtonColor.Gold, LC.BUILDING_SLOT_BUTTON_UPGRADE, () => ViewModel.Activate()) { MinSize = new(380, 0) }),
                    ],
                },
            ],
        };
        // Shows the number of upgrades to buy, not the level they lead to: 3 chosen upgrades read
        // "+3".
        Observe(vm => levelsText.Text = $"+{vm.Levels}");
        Observe(vm => helmets.Levels = vm.Levels);
        Observe(vm => minusButton.IsEnabled = vm.MinusEnabled);
        Observe(vm => plusButton.IsEnabled = vm.PlusEnabled);
        Observe(vm => trophyAmountText.Text = Stringonicer.MakeFancyNumberString(vm.TrophyAmount));
        Observe(vm => button.Price = vm.UpgradeCostText);
        Observe(vm => button.IsTooExpensive = vm.IsTooExpensive);
        Observe(vm => maxCardsText.Text = vm.MaxCardsText);
    }

    /// <summary>
    /// Texts has no setter and CostsTrophies reports no changes, so both are read once here instead
    /// of being observed.
    /// </summary>
    public override void Setup(VM viewModel)
    {
        var texts = viewModel.Texts;
        Frame.TitleLabel.SetLocalizationKey(texts.Title);
        description.SetLocalizationKey(texts.Description);
        picture.Picture = texts.Picture is { } name ? Pictures.Get(name) : null;
        // The picture and the helmets exclude each other. Both flags are set on each call, so a
        // popup that is set up again for another kind of slot doesn't keep the previous look.
        picture.Active = picture.Picture is not null;
        helmets.Active = !picture.Active;
        trophyAmountText.Active = viewModel.CostsTrophies;
        base.Setup(viewModel);
    }
}
