namespace Brindlefog;

/// <summary>What an artefact adds to a stat: a few words among others, or a plate of its own.</summary>
public sealed partial class ArtefactStatView : View<ArtefactStatView.VM>
{
    readonly DynamicFont label;
    readonly DynamicFont value;
    readonly Icon icon = new("", 58);

    public ArtefactStatView(bool isPlate = false)
    {
        label = new DynamicFont(isPlate ? FontStyle.Button : FontStyle.DescriptionLight)
        {
            FontSize = isPlate ? 34 : Measures.SmallestText,
            HasOutline = false,
            Color = isPlate ? Palette.Text : null,
            Horizontal = HorizontalAlignment.Left,
            Shrinks = true,
        };
        value = new DynamicFont(FontStyle.Button) { FontSize = isPlate ? 34 : Measures.SmallestText, HasOutline = false, Color = Palette.Text };
        Children = [isPlate ? Plate() : new Row(8) { Padding = new(0, 0, 10, 0), Justify = Alignment.Start, Children = [label, value] }];
        Follow(vm => value.Text = vm.Value);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        label.SetLocalizationKey(viewModel.Label);
        icon.IconName = viewModel.Icon;
    }

    Plate Plate()
    {
        label.Grow = 1;
        return new Plate { Height = 88, Children = [new Row(16) { Padding = new(8, 0, 14, 0), Children = [icon, label, value] }] };
    }
}
