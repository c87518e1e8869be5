namespace Brindlefog;

/// <summary>What an artefact adds to a stat: a few words among others, or a plate of its own.</summary>
public sealed partial class ArtefactStatView : View<ArtefactStatView.VM>
{
    readonly DynamicFont label;
    readonly DynamicFont value;
    readonly Icon icon = new("", 58);

    public ArtefactStatView(bool isPlate = false)
    {
        label = new DynamicFont(isPlate ? FontStyle.Value : FontStyle.DescriptionLight)
        {
            FontSize = isPlate ? 34 : Measures.SmallestText,
            Horizontal = HorizontalAlignment.Left,
            Shrinks = true,
        };
        value = new DynamicFont(FontStyle.Value) { FontSize = isPlate ? 34 : Measures.SmallestText };
        Children = [isPlate ? Plate() : new Words(icon, label, value)];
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

    /// <summary>The value right behind its name. Where there is no room for the whole name, its sign stands there.</summary>
    sealed class Words : Layout
    {
        static readonly Vector2 signSize = new(38);

        readonly Node sign, name, value;

        public Words(Node sign, Node name, Node value)
        {
            (this.sign, this.name, this.value) = (sign, name, value);
            (Gap, Padding) = (8, new(0, 0, 6, 0));
            Children = [sign, name, value];
        }

        protected override Vector2 MeasureChildren(float width)
        {
            var (said, added) = (name.Measure(), value.Measure());
            return new(MathF.Min(width, said.X + Gap + added.X), MathF.Max(said.Y, added.Y));
        }

        protected override void Arrange(Vector2 room)
        {
            var (said, added) = (name.Measure(), value.Measure());
            name.IsVisible = said.X <= room.X - Gap - added.X;
            sign.IsVisible = !name.IsVisible;
            said.X = name.IsVisible ? said.X : signSize.X;
            Put(sign, 0, (room.Y - signSize.Y) / 2, signSize);
            Put(name, 0, (room.Y - said.Y) / 2, said);
            Put(value, said.X + Gap, (room.Y - added.Y) / 2, added);
        }
    }
}
