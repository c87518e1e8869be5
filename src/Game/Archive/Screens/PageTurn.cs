/*
 * Turns a blank page about its left edge between 0 and 180 degrees, visible only while the tween
 * that Sweep starts is running.
 */
namespace Brindlefog;

/// <summary>An empty page that sweeps over the open book when the player turns a page.</summary>
sealed class PageTurn : Node
{
    const double Seconds = .25;

    public static readonly Vector2 DesignSize = new(738, 850);

    static readonly SKPath shape = SKPath.ParseSvgPathData("M0 34C140 0 480 -6 738 6V806C440 812 130 816 0 848Z");

    Animation? turning;

    public PageTurn()
    {
        IgnoresPointer = true;
        Pivot = new(0, .5f);
        IsVisible = false;
    }

    public void Sweep(bool isForward)
    {
        // A quick second turn replaces the first, so two tweens don't compete for RotationY; it
        // begins at its own starting angle.
        turning?.Stop();
        (IsVisible, RotationY) = (true, isForward ? 0 : 180);
        turning = Tween.To(() => RotationY, turn => RotationY = turn, isForward ? 180f : 0, Seconds, Ease.InOutQuad, this);
        turning.Then(() => IsVisible = false);
    }

    protected override void OnDeactivated()
    {
        turning?.Stop();
        IsVisible = false;
    }

    protected override void OnDraw(DrawContext context) => context.Canvas.DrawOutlinedPath(shape, new(0xffecd4a6));
}
