using System.Numerics;
using SkiaSharp;

namespace Brindlefog.Framework;

/// <summary>
/// A button with a text, and if wanted an icon before it or a price below it. As wide as its text unless it is told
/// otherwise; a text that is too long for it shrinks.
/// </summary>
public class PillowButton : KitButton
{
    const float IconSize = 54;

    readonly ContentRow line;
    readonly KitText label;
    readonly KitText amount;
    readonly Row priceLine;
    readonly Icon priceIcon;
    Icon? icon;

    /// <param name="color">What it is for.</param>
    /// <param name="key">Of its text; a ready one is set as <see cref="Text"/>.</param>
    /// <param name="clicked">What it does.</param>
    public PillowButton(PillowColor color, string key = "", Action? clicked = null) : base(color, clicked)
    {
        Face.Children =
        [
            (line = new ContentRow(12, Measures.ButtonPadding, ForgetMeasure) { Children = [(label = new KitText(LabelLook, key))] }),
            (priceLine = new Row(6)
            {
                Place = Anchors.Center,
                Position = new(0, -24),
                Active = false,
                Children = [(amount = new KitText(AmountLook)), (priceIcon = new Icon(""))],
            }),
        ];
    }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.SetLocalizedText(value); }

    public float TextSize
    {
        get;
        set
        {
            field = value;
            Dress();
        }
    } = 40;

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

    public PriceTag? Price
    {
        get;
        set
        {
            field = value;
            priceLine.Active = value is not null;
            line.Position = new(0, value is null ? 0 : 22);
            if (value is not null)
            {
                amount.Text = value.Amount;
                priceIcon.IconName = Framework.Icon.NameOf(value.Currency);
            }
            Dress();
        }
    }

    bool LooksEnabled => IsEnabled && Price is not { IsTooDear: true };

    protected override Vector2 MeasureContent(float width)
    {
        var price = Price is null ? 0 : priceLine.Measure().X + 2 * Measures.ButtonPadding;
        return new(
            MathF.Min(width, MathF.Max(line.Measure().X, price)),
            icon is null && Price is null ? Measures.ButtonHeight : Measures.TallButtonHeight);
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
        label.Look = LabelLook;
        amount.Look = AmountLook;
        priceIcon.Alpha = LooksEnabled ? 1 : .6f;
        icon?.Alpha = LooksEnabled ? 1 : .6f;
    }

    TextStyle LabelLook() =>
        (LooksEnabled ? Texts.Outlined(TextSize, SKColors.White, 8) : Texts.Heavy(TextSize, Palette.DisabledText)).Shrinking();

    TextStyle AmountLook() => LooksEnabled ? Texts.Outlined(32, Palette.Text, 7)
        : Texts.Heavy(32, Price is { IsTooDear: true } ? Palette.TooDear : Palette.DisabledText);
}
