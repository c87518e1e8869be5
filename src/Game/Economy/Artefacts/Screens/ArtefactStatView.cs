/*
 * Lays out one stat in a form fixed at construction: a compact icon and value, or a tall plate
 * that also names the stat. The value text follows the view model through an observer, while Setup
 * copies the label and icon once, since the view model gives those no setter.
 */
namespace Brindlefog;

/// <summary>Shows what an artefact adds to a stat: icon and value, or a plate that also has the stat's name.</summary>
public sealed partial class ArtefactStatView : View<ArtefactStatView.VM>
{
    /// <summary>
    /// Null in the compact form, which is also how StretchesByDefault tells the two forms apart.
    /// </summary>
    readonly DynamicFont? label;
    readonly DynamicFont value;
    readonly Icon icon;

    public ArtefactStatView(bool isPlate = false)
    {
        icon = new Icon("", isPlate ? 58 : 32);
        value = new DynamicFont(FontStyle.Value) { FontSize = isPlate ? 34 : Metrics.MinTextSize };
        if (isPlate)
        {
            label = new DynamicFont(FontStyle.Value) { FontSize = 34, Horizontal = HorizontalAlignment.Left, Shrinks = true, Grow = 1 };
            Add(new Plate { Height = 88, Children = [new Row(16) { Padding = new(8, 0, 14, 0), Children = [icon, label, value] }] });
        }
        else
            Add(new Row(4) { Justify = Alignment.Start, Children = [icon, value] });
        Observe(vm => value.Text = vm.Value);
    }

    protected override bool StretchesByDefault => label is not null;

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        label?.SetLocalizationKey(viewModel.Label);
        icon.IconName = viewModel.Icon;
    }
}
