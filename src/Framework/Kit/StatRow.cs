using SkiaSharp;

namespace Brindlefog.Framework;

/// <summary>
/// A value that can grow: an icon on a coloured end, a name with a hint, now and next, and a button. Where it is narrow the
/// values take the place of the hint.
/// </summary>
public class StatRow : Plate
{
    const float End = 130;
    const float Narrow = 1000;

    readonly SKColor color;
    readonly Row line;
    readonly Node spacer;
    readonly Column names;
    readonly Row values;
    readonly DynamicFont value;
    readonly DynamicFont next;
    readonly Icon arrow;
    bool isNarrow;

    /// <param name="icon">The name of an icon.</param>
    /// <param name="color">Of the end with the icon.</param>
    /// <param name="nameKey">What grows.</param>
    /// <param name="hintKey">Below the name.</param>
    /// <param name="button">At the other end.</param>
    public StatRow(string icon, SKColor color, string nameKey = "", string hintKey = "", Node? button = null) : base(0)
    {
        this.color = color;
        Height = 172;
        Add(line = new Row
        {
            Padding = new(18, 0, 26, 0),
            Children =
            [
                new Icon(icon, 108),
                (spacer = new Node { Width = 40 }),
                (names = new Column
                {
                    Grow = 1,
                    Align = Alignment.Start,
                    Children =
                    [
                        (Label = new DynamicFont(FontStyle.Button, nameKey) { Color = Palette.Text, HasOutline = false, Shrinks = true }),
                        (HintLabel = new DynamicFont(FontStyle.DescriptionLight, hintKey) { FontSize = 28, Wrap = false }),
                    ],
                }),
                (values = new Row(15)
                {
                    Children =
                    [
                        (value = new DynamicFont(FontStyle.Button) { FontSize = 44, Color = Palette.Text, HasOutline = false }),
                        (arrow = new Icon("arrow") { Active = false }),
                        (next = new DynamicFont(FontStyle.Button) { FontSize = 44, Color = Palette.Gain, HasOutline = false, Horizontal = HorizontalAlignment.Left, Width = 156, Active = false }),
                    ],
                }),
            ],
        });
        line.Add(button);
    }

    public LocalizedText Label { get; }

    public LocalizedText HintLabel { get; }

    public string Hint { get => HintLabel.Text; set => HintLabel.Text = value; }

    public string Value { get => value.Text; set => this.value.Text = value; }

    /// <summary>The value after the upgrade; empty where there is none.</summary>
    public string NextValue
    {
        get => next.Text;
        set
        {
            next.Text = value;
            next.Active = arrow.Active = value.Length > 0;
        }
    }

    protected override void OnUpdate()
    {
        if (Size.X < Narrow == isNarrow)
            return;
        isNarrow = !isNarrow;
        HintLabel.Active = !isNarrow;
        spacer.Width = isNarrow ? 26 : 40;
        line.Padding = new(18, 0, isNarrow ? 14 : 26, 0);
        values.Gap = isNarrow ? 3 : 15;
        next.Width = isNarrow ? 90 : 156;
        if (isNarrow)
            names.Add(values);
        else
            line.Insert(3, values);
        value.FontSize = next.FontSize = isNarrow ? 30 : 44;
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        var canvas = context.Canvas;
        canvas.Save();
        canvas.ClipRect(new SKRect(6, 6, 6 + End, Size.Y - 6));
        canvas.Box(6, 6, 2 * End, Size.Y - 12, 17, color.Faded(context.Alpha));
        canvas.Restore();
        canvas.DrawLine(9 + End, 6, 9 + End, Size.Y - 6, Paints.Stroke(Palette.Ink.Faded(context.Alpha), Measures.Ink));
    }
}
