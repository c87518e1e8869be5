namespace Brindlefog.Framework;

/// <summary>
/// A value that can grow: an icon on a coloured end, a name with a hint, now and next, and a button. Where it is narrow the
/// values take the place of the hint.
/// </summary>
public class StatRow : Plate
{
    const float End = 130;
    const float Narrow = 1000;
    const float NarrowValues = .7f;

    readonly SKColor color;
    readonly Icon icon;
    readonly Row values;
    readonly DynamicFont value;
    readonly DynamicFont next;
    readonly Icon arrow;
    readonly Node? button;

    /// <param name="icon">The name of an icon.</param>
    /// <param name="color">Of the end with the icon.</param>
    /// <param name="nameKey">What grows.</param>
    /// <param name="hintKey">Below the name.</param>
    /// <param name="button">At the other end.</param>
    public StatRow(string icon, SKColor color, string nameKey = "", string hintKey = "", Node? button = null) : base(0)
    {
        this.color = color;
        this.button = button;
        Height = 172;
        Children =
        [
            (this.icon = new Icon(icon, 108)),
            (Label = new DynamicFont(FontStyle.Button, nameKey) { Color = Palette.Text, HasOutline = false, Horizontal = HorizontalAlignment.Left, Shrinks = true }),
            (HintLabel = new DynamicFont(FontStyle.DescriptionLight, hintKey) { FontSize = 28, Wrap = false }),
            (values = new Row(15)
            {
                Pivot = new(0, .5f),
                Children =
                [
                    (value = new DynamicFont(FontStyle.Button) { FontSize = 44, Color = Palette.Text, HasOutline = false }),
                    (arrow = new Icon("arrow") { Active = false }),
                    (next = new DynamicFont(FontStyle.Button) { FontSize = 44, Color = Palette.Next, HasOutline = false, Horizontal = HorizontalAlignment.Left, Width = 156, Active = false }),
                ],
            }),
        ];
        Add(button);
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

    protected override void Arrange(Vector2 room)
    {
        var isNarrow = room.X < Narrow;
        var left = End + (isNarrow ? 22 : 36);
        Put(icon, 6 + (End - icon.Width) / 2, (room.Y - icon.Height) / 2, icon.Size);

        var right = room.X - (isNarrow ? 14 : 26);
        if (button?.Measure() is { } pressed)
        {
            right -= pressed.X;
            Put(button, right, (room.Y - pressed.Y) / 2, pressed);
            right -= isNarrow ? 12 : 24;
        }

        var shown = values.Measure();
        var middle = room.Y / 2;
        HintLabel.IsVisible = !isNarrow;
        values.Scale = new(isNarrow ? MathF.Min(NarrowValues, (right - left) / (shown.X - 40)) : 1);
        Put(values, isNarrow ? left : right - shown.X, isNarrow ? middle + 30 - shown.Y / 2 : middle - shown.Y / 2, shown);

        var names = MathF.Max(0, isNarrow ? right - left : right - shown.X - 12 - left);
        var (name, hint) = (Label.Measure(names), HintLabel.Measure(names));
        var top = HintLabel.Text.Length > 0 || isNarrow ? middle - name.Y + 8 : middle - name.Y / 2;
        Put(Label, left, top, name with { X = names });
        Put(HintLabel, left, middle + 10, hint);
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
