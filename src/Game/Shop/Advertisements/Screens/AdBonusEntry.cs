/*
 * Shows the icon of a boost above its short effect on a small plate, with both values read from
 * the boost through the view model.
 */
namespace Brindlefog;

/// <summary>A boost in the offer before a fight.</summary>
public sealed class AdBonusEntry : View<AdBonusEntry.VM>
{
    readonly Icon icon = new("", 104);
    readonly DynamicFont text = new(FontStyle.Value) { FontSize = 32, Shrinks = true };

    public AdBonusEntry()
    {
        Add(new Plate(10) { Size = new(326, 176), Justify = Alignment.Center, Children = [new Column(2) { Children = [icon, text] }] });
        Observe(vm => icon.IconName = vm.IconName);
        Observe(vm => text.Text = vm.BonusText);
    }

    protected override bool StretchesByDefault => false;

    public sealed class VM(AdBonus boost) : ViewModel
    {
        public string IconName => boost.IconName;

        /// <summary>
        /// The factor is filled into the localized text at each read, and no change of it is
        /// announced.
        /// </summary>
        public string BonusText => Localizer.LocalizeFormatted(boost.ShortDescription, boost.BonusFactor);
    }
}
