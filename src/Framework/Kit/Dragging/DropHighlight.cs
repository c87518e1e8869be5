namespace Brindlefog.Framework;

/// <summary>
/// A golden light on a place where the dragged item can be dropped. It is brighter under the pointer. Put it over the place and add it to
/// the place's <see cref="DropUI"/>.
/// </summary>
public class DropHighlight : Node, DropUI.IDropBehaviour
{
    const double Fading = .15;

    bool isUnderPointer;
    float shown;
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
        if (shown > 0)
            Paint(context.Canvas, Palette.Gold.MultiplyAlpha(.24f * shown * context.Alpha), ButtonColor.Gold.Light.MultiplyAlpha(shown * context.Alpha));
    }

    void SetUnderPointer(bool value)
    {
        isUnderPointer = value;
        UpdateBrightness();
    }

    void UpdateBrightness()
    {
        fading?.Stop();
        var wanted = IsLit ? 1 : IsDropAllowed ? .45f : 0;
        if (IsActiveInTree)
            fading = Tween.To(() => shown, Show, wanted, Fading, node: this).InRealTime();
        else
            Show(wanted);
    }

    void Show(float value)
    {
        shown = value;
        Invalidate();
    }
}
