namespace Brindlefog.Framework;

/// <summary>
/// Highlights a drop target that accepts the dragged item, brighter under the pointer. Put it in front of the target and add it to the
/// target's <see cref="DropUI"/>.
/// </summary>
public class DropHighlight : Node, DropUI.IDropBehaviour
{
    const double FadeDuration = .15;

    bool isUnderPointer;
    float brightness;
    Animation? fading;

    public DropHighlight(float radius = Metrics.PanelRadius)
    {
        Radius = radius;
        IgnoresPointer = true;
    }

    public float Radius { get; }

    /// <summary>Whether the item that is being dragged can be dropped here.</summary>
    public bool IsDropAllowed
    {
        get;
        set
        {
            field = value;
            UpdateBrightness();
        }
    }

    public bool IsLit => IsDropAllowed && isUnderPointer;

    public void OnEnter() => SetUnderPointer(true);

    public void OnDrop() => SetUnderPointer(false);

    public void OnExit() => SetUnderPointer(false);

    protected virtual void Paint(SKCanvas canvas, SKColor fill, SKColor edge)
    {
        canvas.DrawBox(4, 4, Size.X - 8, Size.Y - 8, Radius, fill);
        canvas.DrawRoundRect(4, 4, Size.X - 8, Size.Y - 8, Radius, Radius, Paints.Stroke(edge, 9));
    }

    protected override void OnDraw(DrawContext context)
    {
        if (brightness > 0)
            Paint(context.Canvas, Palette.Gold.MultiplyAlpha(.24f * brightness * context.Alpha), ButtonColor.Gold.Light.MultiplyAlpha(brightness * context.Alpha));
    }

    void SetUnderPointer(bool value)
    {
        isUnderPointer = value;
        UpdateBrightness();
    }

    void UpdateBrightness()
    {
        fading?.Stop();
        var target = IsLit ? 1 : IsDropAllowed ? .45f : 0;
        if (IsActiveInTree)
            fading = Tween.To(() => brightness, SetBrightness, target, FadeDuration, node: this).InRealTime();
        else
            SetBrightness(target);
    }

    void SetBrightness(float value)
    {
        brightness = value;
        Invalidate();
    }
}
