namespace Brindlefog.Framework;

/// <summary>
/// A button with a text, and if wanted an icon before it or a price below it. As large as what stands on it unless it is told
/// otherwise; a text that is too long for it shrinks.
/// </summary>
public class PillowButton : KitButton
{
    const float IconSize = 54;
    const float PriceHeight = 44;

    readonly ContentRow line;
    readonly DynamicFont label;
    readonly DynamicFont price;
    Icon? icon;

    /// <param name="color">What it is for.</param>
    /// <param name="key">Of its text; a ready one is set as <see cref="Text"/>.</param>
    /// <param name="clicked">What it does.</param>
    public PillowButton(PillowColor color, string key = "", Action? clicked = null) : base(color, clicked)
    {
        Pointer.Click = press =>
        {
            if (press.Clicks == 1 || !Pays)
                Click();
        };
        Face.Children =
        [
            new Column(-8)
            {
                PinnedTo = Anchors.WholeWidth,
                Children =
                [
                    (line = new ContentRow(12, Measures.ButtonPadding, ForgetMeasure) { Children = [(label = new DynamicFont(FontStyle.Button, key) { Shrinks = true })] }),
                    (price = new DynamicFont(FontStyle.Button) { FontSize = 32, Shrinks = true, Active = false }),
                ],
            },
        ];
    }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.Text = value; }

    public float? TextSize { get => label.FontSize; set => label.FontSize = value; }

    /// <summary>The name of an icon before the text, or none.</summary>
    public string? Icon
    {
        get => icon?.IconName;
        set
        {
            icon?.Destroy();
            icon = value is null ? null : new Icon(value, IconSize);
            line.Insert(0, icon);
            Dress();
        }
    }

    /// <summary>What it costs, a line for each currency; empty for nothing.</summary>
    public string Price
    {
        get => price.Text;
        set
        {
            price.Text = value.TrimEnd('\n');
            price.Active = value.Length > 0;
            ForgetMeasure();
        }
    }

    /// <summary>
    /// Whether a press costs something, as it does wherever there is a <see cref="Price"/>. A double click pays once. Upgrades, which
    /// are bought by quick clicks, have an <see cref="ExtendedButton"/>.
    /// </summary>
    public bool Pays { get => field || price.Active; set; }

    public float? PriceSize { get => price.FontSize; set => price.FontSize = value; }

    /// <summary>Whether the price stands behind the text and not below it.</summary>
    public bool HasPriceBeside
    {
        get => price.Parent == line;
        init
        {
            if (!value)
                return;
            line.Add(price);
            line.Gap = 12;
        }
    }

    /// <summary>Turns the button pale and the price red. Whether it can be pressed all the same is another question.</summary>
    public bool IsTooDear
    {
        get;
        set
        {
            field = value;
            Dress();
        }
    }

    bool LooksEnabled => IsEnabled && !IsTooDear;

    protected override Vector2 MeasureContent(float width)
    {
        var paid = price.Active ? price.Measure() : Vector2.Zero;
        return new(
            MathF.Min(width, MathF.Max(line.Measure().X, paid.X + 2 * Measures.ButtonPadding)),
            icon is null && !price.Active ? Measures.ButtonHeight : Measures.TallButtonHeight + MathF.Max(0, paid.Y - PriceHeight));
    }

    protected override void OnLookChanged()
    {
        base.OnLookChanged();
        Dress();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new Fade(context, Size);
        Pillow.Paint(context.Canvas, Size, Color, Motion.Sink, Motion.Glow, LooksEnabled);
    }

    void Dress()
    {
        label.HasOutline = price.HasOutline = LooksEnabled;
        label.Color = LooksEnabled ? null : Palette.DisabledText;
        price.Color = LooksEnabled ? Palette.Text : IsTooDear ? Palette.TooDear : Palette.DisabledText;
        icon?.Alpha = LooksEnabled ? 1 : .6f;
        Invalidate();
    }
}
