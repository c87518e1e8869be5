namespace Brindlefog.Framework;

/// <summary>
/// A button with a text and optionally an icon and a price. It fits its content unless it is given a size; a text that is too long shrinks.
/// </summary>
public class TextButton : KitButton
{
    const float IconSize = 54;

    /// <summary>The height of a tall button leaves space for one line of the price.</summary>
    const float PriceLineHeight = 44;

    readonly ContentRow row;
    readonly DynamicFont label;
    readonly DynamicFont price;
    Icon? icon;

    /// <param name="key">Key of the text. A text that is already translated is set as <see cref="Text"/>.</param>
    public TextButton(ButtonColor color, string key = "", Action? clicked = null) : base(color, clicked)
    {
        Pointer.Click = e =>
        {
            if (e.Clicks == 1 || !IsPurchase)
                Click();
        };
        Face.Children =
        [
            new Column(-8)
            {
                PinnedTo = Anchors.FullWidth,
                Children =
                [
                    (row = new ContentRow(12, Metrics.ButtonPadding, InvalidateMeasure)
                    {
                        Children = [(label = new DynamicFont(FontStyle.Button, key) { Shrinks = true })],
                    }),
                    (price = new DynamicFont(FontStyle.Button) { FontSize = 32, Shrinks = true, Active = false }),
                ],
            },
        ];
    }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.Text = value; }

    public float? TextSize { get => label.FontSize; set => label.FontSize = value; }

    /// <summary>Name of the icon before the text, or null.</summary>
    public string? Icon
    {
        get => icon?.IconName;
        set
        {
            icon?.Destroy();
            icon = value is null ? null : new Icon(value, IconSize);
            row.Insert(0, icon);
            UpdateLook();
        }
    }

    /// <summary>One line for each currency; empty for no price.</summary>
    public string Price
    {
        get => price.Text;
        set
        {
            price.Text = value.TrimEnd('\n');
            price.Active = value.Length > 0;
            InvalidateMeasure();
        }
    }

    /// <summary>
    /// Whether a click costs something, which is always so with a <see cref="Price"/>. Only the first click of a double click counts then.
    /// Upgrades, which players buy by clicking quickly, use an <see cref="ExtendedButton"/>.
    /// </summary>
    public bool IsPurchase { get => field || price.Active; set; }

    public float? PriceSize { get => price.FontSize; set => price.FontSize = value; }

    /// <summary>Whether the price is beside the text instead of below it.</summary>
    public bool HasPriceBeside
    {
        get => price.Parent == row;
        init
        {
            if (value)
                row.Add(price);
        }
    }

    /// <summary>Dims the button and shows the price in red. The button still works.</summary>
    public bool IsTooExpensive
    {
        get;
        set
        {
            field = value;
            UpdateLook();
        }
    }

    bool LooksEnabled => IsEnabled && !IsTooExpensive;

    protected override Vector2 MeasureContent(float width)
    {
        var priceSize = price.Active ? price.Measure() : Vector2.Zero;
        return new(
            MathF.Min(width, MathF.Max(row.Measure().X, priceSize.X + 2 * Metrics.ButtonPadding)),
            icon is null && !price.Active ? Metrics.ButtonHeight : Metrics.TallButtonHeight + MathF.Max(0, priceSize.Y - PriceLineHeight));
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        UpdateLook();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        ButtonPainter.Paint(context.Canvas, Size, Color, PressAnimation.PressAmount, PressAnimation.HoverAmount, LooksEnabled);
    }

    void UpdateLook()
    {
        label.HasOutline = price.HasOutline = LooksEnabled;
        label.Color = LooksEnabled ? null : Palette.DisabledText;
        price.Color = LooksEnabled ? Palette.Text : IsTooExpensive ? Palette.Warning : Palette.DisabledText;
        icon?.Alpha = LooksEnabled ? 1 : .6f;
        Invalidate();
    }
}
