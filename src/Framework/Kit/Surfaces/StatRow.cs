namespace Brindlefog.Framework;

/// <summary>
/// A row for a value that can be upgraded: icon, name, present and next value, and a button. In a narrow row the values are below the
/// name.
/// </summary>
public class StatRow : IconPlate
{
    const float Narrow = 1000;
    const float NarrowValues = .7f;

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

    /// <summary>The value as a number that counts up when it grows.</summary>
    public CountingNumber Number => value;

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

    protected override void Arrange(Vector2 room)
    {
        var isNarrow = room.X < Narrow;
        var left = End + (isNarrow ? 22 : 36);
        base.Arrange(room);

        var right = room.X - (isNarrow ? 14 : 26);
        if (button?.Measure() is { } pressed)
        {
            right -= pressed.X;
            Put(button, right, (room.Y - pressed.Y) / 2, pressed);
            right -= isNarrow ? 12 : 24;
        }

        var shown = values.Measure();
        var middle = room.Y / 2;
        values.Scale = new(isNarrow ? MathF.Min(NarrowValues, (right - left) / shown.X) : 1);
        Put(values, isNarrow ? left : right - shown.X, isNarrow ? middle + 30 - shown.Y / 2 : middle - shown.Y / 2, shown);

        var names = MathF.Max(0, isNarrow ? right - left : right - shown.X - 12 - left);
        var name = Label.Measure(names);
        Put(Label, left, isNarrow ? middle - name.Y + 8 : middle - name.Y / 2, name with { X = names });
    }
}
