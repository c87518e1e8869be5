namespace Brindlefog;

/// <summary>A plain value: its name, what it is, and what it will be where that differs.</summary>
public sealed class DetailStatRowView : View<DetailStatRowView.VM>
{
    readonly DynamicFont label;
    readonly DynamicFont value;

    /// <summary>One of the values of a skill: the name above it.</summary>
    public DetailStatRowView() => Children =
    [
        new Column(-4)
        {
            Align = Alignment.Start,
            Children =
            [
                (label = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 26, Wrap = false }),
                (value = new DynamicFont(FontStyle.Value) { FontSize = 32 }),
            ],
        },
    ];

    /// <summary>On a plate of its own.</summary>
    /// <param name="icon">The name of an icon.</param>
    public DetailStatRowView(string icon) => Children =
    [
        new Plate
        {
            Height = 76,
            Children =
            [
                new Row(8)
                {
                    Padding = new(2, 0, 8, 0),
                    Children =
                    [
                        new Icon(icon, 54),
                        (label = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 28, Shrinks = true, Horizontal = HorizontalAlignment.Left, Grow = 1 }),
                        (value = new DynamicFont(FontStyle.Value) { FontSize = 36 }),
                    ],
                },
            ],
        },
    ];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        label.SetLocalizationKey(viewModel.LabelText);
        value.Text = viewModel.ValueText;
    }

    /// <param name="description">What it shows.</param>
    /// <param name="hasNext">Whether there is another level.</param>
    public sealed class VM(ISkillStatDescription description, bool hasNext = true) : ViewModel
    {
        public string LabelText => description.Name;

        public string ValueText => hasNext && description.NextValue is { Length: > 0 } next && next != description.Value
            ? $"{description.Value} <color=#FFE56A>> {next}"
            : description.Value;
    }
}
