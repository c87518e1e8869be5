/*
 * Stacks a centred line of icon and text over an optional price line on the face of a button. The
 * setters of Text, Icon, Price and TextSize change these nodes, and all but Text then call Dress,
 * which picks the styles for the enabled or disabled look and drops the cached measure.
 * OnLookChanged leads to Dress as well, so colours follow the button's state. MeasureContent and
 * OnDraw read the same state, so size and pillow agree with what Dress has set.
 */
using System.Numerics;
using Engine.Interface;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>
/// A button with a text, and if wanted an icon before it or a price below it. As wide as its text unless it is told
/// otherwise; a text that is too long for it shrinks.
/// </summary>
public class PillowButton : KitButton
{
    const float IconSize = 54;

    readonly Row line;
    readonly Label label;
    readonly Label amount;
    readonly Row priceLine;
    readonly Icon priceIcon;
    Icon? icon;

    public PillowButton(PillowColor color, string text = "", Action? clicked = null) : base(color, clicked)
    {
        Face.Children =
        [
            (line = new Row(12)
            {
                Anchors = Anchors.WholeWidth,
                Padding = new(Measures.ButtonPadding, 0),
                Justify = Alignment.Center,
                Children = [(label = new Label(text))],
            }),
            (priceLine = new Row(6)
            {
                Place = Anchors.Center,
                Position = new(0, -24),
                Active = false,
                Children = [(amount = new Label()), (priceIcon = new Icon(""))],
            }),
        ];
        // Needs the label, amount and price icon made just above, so it comes last.
        Dress();
    }

    public string Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            label.Active = value.Length > 0;
            ForgetMeasure();
        }
    }

    /// <summary>
    /// The initial 40 goes straight into the backing field without running the setter, so Dress is
    /// not called before the labels exist.
    /// </summary>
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
            // Index 0 keeps the icon before the label. Dress then gives the new icon its alpha and
            // lets the height be measured again.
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
            // The text moves 22 up to make room for the price, which sits 24 below the centre;
            // without a price it returns to the middle.
            line.Position = new(0, value is null ? 0 : 22);
            if (value is not null)
            {
                amount.Text = value.Amount;
                // The qualifier is needed because the string property Icon hides the class of that
                // name here.
                priceIcon.IconName = Kit.Icon.NameOf(value.Currency);
            }
            Dress();
        }
    }

    /// <summary>
    /// A price that is too dear only makes the button look disabled; IsEnabled stays as it is.
    /// Without a price IsEnabled alone decides.
    /// </summary>
    bool LooksEnabled => IsEnabled && Price is not { IsTooDear: true };

    protected override Vector2 MeasureContent(float width)
    {
        // The text line carries its own padding, while the price line has none, so it is added
        // here for both sides.
        var price = Price is null ? 0 : priceLine.Measure().X + 2 * Measures.ButtonPadding;
        return new(
            MathF.Max(line.Measure().X, price),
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
        var isOn = LooksEnabled;
        label.Style = (isOn ? Texts.Outlined(TextSize, SKColors.White, 8) : Texts.Heavy(TextSize, Palette.DisabledText)).Shrinking();
        // Too dear has its own colour even when the button is disabled too; an affordable price on
        // a disabled button is merely greyed.
        amount.Style = isOn ? Texts.Outlined(32, Palette.Text, 7)
            : Texts.Heavy(32, Price is { IsTooDear: true } ? Palette.TooDear : Palette.DisabledText);
        priceIcon.Alpha = isOn ? 1 : .6f;
        icon?.Alpha = isOn ? 1 : .6f;
        // Outlined and heavy styles may differ in width, so the old measure no longer holds.
        ForgetMeasure();
    }
}
