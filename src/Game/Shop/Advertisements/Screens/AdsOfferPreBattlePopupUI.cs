/*
 * Lays out the offer as a column of boosts, description, advertisement button and a row that leads
 * to the ad-free shop. The constructor builds the tree once, then registers observers that copy
 * values from the view model and hand the list and the button their own view models. OnUpdate
 * polls the keyboard and takes the same path as a dismissal, ViewModel.Close.
 */
namespace Brindlefog;

/// <summary>Offers all boosts for a short time, for one advertisement. The fight begins whatever the player answers.</summary>
public sealed partial class AdsOfferPreBattlePopupUI : Popup<AdsOfferPreBattlePopupUI.VM>
{
    readonly DynamicFont descriptionText = new(FontStyle.Description);
    readonly WatchAdButton watchAdButton = new() { MinSize = new(400, 0) };
    readonly ListView<AdBonusEntry, AdBonusEntry.VM> entryListView = new(() => new());
    /// <summary>
    /// Kept as a field so that one observer can hide the icon, text and shop button together.
    /// </summary>
    readonly Row adFreeTimeHint;

    public AdsOfferPreBattlePopupUI() : base(LC.ADS_PREBATTLE_TITLE)
    {
        Content = new Column(Metrics.Gap)
        {
            Padding = new(0, 20, 0, 0),
            Children =
            [
                new Grid(3, 24) { Children = [entryListView] },
                descriptionText,
                watchAdButton,
                (adFreeTimeHint = new Row(18)
                {
                    Width = 1000,
                    Children =
                    [
                        new Icon("quiet", 72),
                        new DynamicFont(FontStyle.DescriptionLight, LC.ADS_DESCRIPTION_REMOVE) { Grow = 1 },
                        new TextButton(ButtonColor.Blue, LC.ADS_GOTO, () => ViewModel.OpenAdFreeShop())
                        {
                            Size = new(216, 84), TextSize = 28, Sound = ButtonSFX.SoundType.Open,
                        },
                    ],
                }),
            ],
        };
        Observe(vm => entryListView.Setup(vm.BonusEntryVMs));
        Observe(vm => watchAdButton.Setup(vm.WatchAdButtonVM));
        Observe(vm => descriptionText.Text = vm.Description);
        Observe(vm => adFreeTimeHint.Active = vm.IsAdFreeTimeHintVisible);
    }

    /// <summary>Enter closes it as well, because players may have begun the fight with that key.</summary>
    protected override void OnUpdate()
    {
        // Visibility is tested first, so the key isn't consumed while the popup is in another
        // state.
        if (Visibility == VisibilityState.Visible && Stage!.Keyboard.ConsumeContinue(this))
            ViewModel.Close();
    }
}
