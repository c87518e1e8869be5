namespace Brindlefog.Framework;

/// <summary>
/// A row for a value that can be upgraded: icon, name, current and next value, and a button. In a narrow row the values are below the name.
/// </summary>
public class StatRow : IconPlate
{
    const float MaxNarrowWidth = 1000;
    const float NarrowValueScale = .7f;

    readonly Row values;
    readonly CountingNumber value;
    readonly DynamicFont next;
    readonly Node? button;

    /// <param name="color">Colour behind the icon.</param>
    /// <param name="button">At the right end.</param>
    public StatRow(string icon, SKColor color, string nameKey = "", Node? button = null) : base(icon, color)
    {
        this.button = button;
        Height = 172;
        Add(
        [
            (Label = new DynamicFont(FontStyle.Value, nameKey) { Horizontal = HorizontalAlignment.Left, Shrinks = true }),
            (values = new Row(15)
            {
                Pivot = new(0, .5f),
                Children =
                [
                    (value = new CountingNumber(FontStyle.Value) { FontSize = 44 }),
                    (next = new DynamicFont(FontStyle.Value) { FontSize = 44, Color = Palette.NextValue, Active = false }),
                ],
            }),
        ]);
        Add(button);
    }

    public LocalizedText Label { get; }

    public string Value { get => value.Text; set => this.value.Text = value; }

    /// <summary>Shows the value as a number that counts up when it grows.</summary>
    public CountingNumber Counter => value;

    /// <summary>The value after the upgrade; empty for none.</summary>
    public string NextValue
    {
        get => next.Text.TrimStart('>', ' ');
        set
        {
            next.Text = value.Length > 0 ? "> " + value : "";
            next.Active = value.Length > 0;
        }
    }

    protected override void Arrange(Vector2 space)
    {
        var isNarrow = space.X < MaxNarrowWidth;
        var left = IconAreaWidth + (isNarrow ? 22 : 36);
        base.Arrange(space);

        var right = space.X - (isNarrow ? 14 : 26);
        if (button?.Measure() is { } buttonSize)
        {
            right -= buttonSize.X;
            Put(button, right, (space.Y - buttonSize.Y) / 2, buttonSize);
            right -= isNarrow ? 12 : 24;
        }

        var valuesSize = values.Measure();
        var middle = space.Y / 2;
        values.Scale = new(isNarrow ? MathF.Min(NarrowValueScale, (right - left) / valuesSize.X) : 1);
        Put(values, isNarrow ? left : right - valuesSize.X, isNarrow ? middle + 30 - valuesSize.Y / 2 : middle - valuesSize.Y / 2, valuesSize);

        var nameWidth = MathF.Max(0, isNarrow ? right - left : right - valuesSize.X - 12 - left);
        var nameSize = Label.Measure(nameWidth);
        Put(Label, left, isNarrow ? middle - nameSize.Y + 8 : middle - nameSize.Y / 2, nameSize with { X = nameWidth });
    }
}
