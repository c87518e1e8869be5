/*
 * Shows a room's name, with a padlock while it is locked, on a plate as wide as its content. Each
 * setter changes the row of label and padlock, then invalidates the measure, so that the width is
 * taken from the row again. State changes update the press animation, whose hover amount tints the
 * plate when drawn.
 */
namespace Brindlefog;

/// <summary>A button with the name of a room, which opens its details.</summary>
sealed class RoomSign : Button
{
    const float SignHeight = 72, HorizontalPadding = 44;

    readonly PressAnimation pressAnimation;
    readonly DynamicFont label;
    readonly Icon padlock = new("lock", 48) { Active = false };
    readonly Row line;

    public RoomSign(Action clicked)
    {
        pressAnimation = new(this);
        Clicked = clicked;
        Height = SignHeight;
        label = new DynamicFont(FontStyle.Value) { FontSize = 32, Shrinks = true };
        // Positive y is up: the plate's face spans 6 to 58 of the 72 units, so its middle, 32,
        // lies 4 above the button's middle, 36.
        Children = [line = new Row(8) { PinnedTo = Anchors.Center, Position = new(0, 4), Children = [label, padlock] }];
    }

    public string Text
    {
        set
        {
            label.Text = value;
            InvalidateMeasure();
        }
    }

    /// <summary>Longer names are written smaller.</summary>
    public float MaxWidth
    {
        set
        {
            // MeasureContent adds the padding back, so a limit of 300 leaves 256 for the row.
            line.MaxSize = new(value - HorizontalPadding, SignHeight);
            InvalidateMeasure();
        }
    }

    public bool IsLocked
    {
        set
        {
            padlock.Active = value;
            label.Color = value ? Palette.DisabledText : Palette.Text;
            InvalidateMeasure();
        }
    }

    protected override Vector2 MeasureContent(float width) => new(line.Measure().X + HorizontalPadding, SignHeight);

    protected override void OnStateChanged() => pressAnimation.Update();

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawShadow(3, 14, Size.X - 6, Size.Y - 10, 16);
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 16, Palette.RibbonFold.MultiplyAlpha(context.Alpha));
        var top = Palette.PanelEdge.Lerp(Palette.Rim, .5f * pressAnimation.HoverAmount);
        // Ends 14 units above the lower edge, the box behind only 3, which leaves a rim of 11
        // below the face.
        canvas.DrawGradientBox(
            6, 6, Size.X - 12, Size.Y - 20, 13, top.MultiplyAlpha(context.Alpha), Palette.PanelTop.MultiplyAlpha(context.Alpha));
    }
}
