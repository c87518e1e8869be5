/*
 * Shows an icon and an amount on a pill that acts as a button when it has somewhere to lead.
 * HasPlus and IsNarrow together decide the layout: both setters call UpdateAmountLayout, and
 * OnDraw asks ShowsPlus whether to paint the plus. The static methods only calculate from a screen
 * width; IsNarrow has to be set separately on each pill.
 */
namespace Brindlefog.Framework;

/// <summary>The player's amount of a currency. With a plus, a click leads to more of it.</summary>
public class CurrencyPill : Button
{
    static readonly SKPath plus = SKPath.ParseSvgPathData("M16 22 H37 M26.5 11.5 V32.5");

    const float NormalWidth = 254, NarrowWidth = 176;

    /// <summary>Pills are narrow on screens that are narrower than this.</summary>
    const float NarrowScreen = 1700;

    readonly PressAnimation pressAnimation;
    readonly DynamicFont amount;
    readonly Icon iconNode;

    public CurrencyPill(string icon, string text = "", Action? more = null)
    {
        pressAnimation = new(this);
        Size = new(NormalWidth, 72);
        Children =
        [
            (iconNode = new Icon(icon, 76) { PinnedTo = Anchors.TopLeft, Position = new(0, 5) }),
            (amount = new DynamicFont(FontStyle.Digits)
            {
                Color = Palette.Text, HasOutline = false, Shrinks = true, PinnedTo = Anchors.Right, Position = new(0, 3), Text = text,
            }),
        ];
        // Must follow the creation of amount, because the setter lays it out. Without an action
        // the pill is disabled.
        HasPlus = more is not null;
        Clicked = more;
    }

    public CurrencyPill(Currency currency, string text = "", Action? more = null) : this(Icon.NameOf(currency), text, more)
    {
    }

    public string Text { get => amount.Text; set => amount.Text = value; }

    /// <summary>The icon, to which coins fly.</summary>
    public Node IconNode => iconNode;

    public bool HasPlus
    {
        get;
        set
        {
            field = value;
            // Depends on HasPlus rather than ShowsPlus, so a narrow pill stays clickable.
            IsEnabled = value;
            UpdateAmountLayout();
        }
    }

    /// <summary>Narrow pills don't show their plus, but a click still leads to more.</summary>
    public bool IsNarrow
    {
        get;
        set
        {
            // HasPlus has no such early return, since the constructor needs its layout pass even
            // when the value stays false.
            if (field == value)
                return;
            field = value;
            Width = value ? NarrowWidth : NormalWidth;
            UpdateAmountLayout();
        }
    }

    bool ShowsPlus => HasPlus && !IsNarrow;

    /// <summary>Whether a screen of this width needs narrow pills.</summary>
    public static bool IsNarrowIn(float screenWidth) => screenWidth < NarrowScreen;

    /// <summary>The width of this many pills side by side.</summary>
    public static float GetRowWidth(float screenWidth, int count, float gap) =>
        count * (IsNarrowIn(screenWidth) ? NarrowWidth : NormalWidth) + (count - 1) * gap;

    /// <summary>Bounces when another coin arrives.</summary>
    public void Hop()
    {
        // Coins that arrive during a bounce don't start another, so the scaling can't pile up.
        if (!iconNode.IsAnimating())
            iconNode.PunchScale(.28f, .14);
    }

    protected override void OnStateChanged() => pressAnimation.Update();

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var width = Size.X;
        canvas.DrawShadow(25, 11, width - 28, 56, 28);
        canvas.DrawOutlinedBox(25, 5, width - 28, 56, 28, Palette.Ground);
        canvas.DrawRoundRect(31, 11, width - 40, 44, 22, 22, Paints.Stroke(Palette.PanelEdge, 4));
        if (ShowsPlus)
            PaintPlus(canvas, width - 59);
    }

    void UpdateAmountLayout()
    {
        // The plus begins 59 from the right edge, so 70 leaves a gap of 11 between it and the
        // amount.
        amount.Position = amount.Position with { X = ShowsPlus ? -70 : IsNarrow ? -16 : -26 };
        // At normal width both limits leave 80 on the left, clear of the 76 wide icon: 254 - 70 -
        // 104 and 254 - 26 - 148.
        amount.MaxSize = new(ShowsPlus ? 104 : IsNarrow ? 88 : 148, 60);
    }

    void PaintPlus(SKCanvas canvas, float left)
    {
        var green = ButtonColor.Green;
        // The face spans 3 to 41 at rest and 9 to 47 when fully pressed, so it stays within the
        // lip's height of 50.
        var sink = 6 * pressAnimation.PressAmount;
        var glow = .35f * pressAnimation.HoverAmount;
        canvas.Save();
        canvas.Translate(left, 8);
        canvas.DrawOutlinedBox(0, 0, 53, 50, 25, green.Lip);
        canvas.DrawGradientBox(3, 3 + sink, 47, 38, 19, green.Top.Lerp(green.Light, glow), green.Bottom.Lerp(green.Light, glow));
        // Moves the plus down with the face, which has already added sink to its own position.
        canvas.Translate(0, sink);
        // The wider dark stroke goes first and leaves an outline 4 wide around the light one.
        canvas.DrawPath(plus, Paints.Stroke(Palette.Ink, 16));
        canvas.DrawPath(plus, Paints.Stroke(Palette.Text, 8));
        canvas.Restore();
    }
}
