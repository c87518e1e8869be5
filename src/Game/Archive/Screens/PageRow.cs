namespace Brindlefog;

/// <summary>A row as in a table of contents: name, dots, value. A name that is too long wraps.</summary>
sealed class PageRow : Row, IDynamicScrollListEntry<ISkillStatDescription>
{
    public static readonly SKColor Ink = new(0xff4a3350);

    readonly DynamicFont label;
    readonly DynamicFont value;

    public PageRow(float textSize) : base(10) => Children =
    [
        // Takes the width that the value leaves, so that the value stays at the edge however many lines the name has.
        new Row(10)
        {
            Grow = 1,
            Children =
            [
                (label = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = textSize, Color = Ink, Wrap = true, Horizontal = HorizontalAlignment.Left }),
                new Dots { Grow = 1, Height = textSize },
            ],
        },
        (value = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = textSize, Wrap = false }),
    ];

    public void Setup(ISkillStatDescription item)
    {
        label.SetLocalizationKey(item.Name);
        value.Text = item.Value;
    }

    sealed class Dots : Node
    {
        const float Step = 14;

        protected override void OnDraw(DrawContext context)
        {
            for (var x = Size.X - 6; x > 4; x -= Step)
                context.Canvas.DrawCircle(x, Size.Y * .74f, 2.2f, Paints.Fill(new SKColor(0xffb08a62).MultiplyAlpha(context.Alpha)));
        }
    }
}
