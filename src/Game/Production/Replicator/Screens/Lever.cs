namespace Brindlefog;

/// <summary>The lever that starts a replication.</summary>
sealed class Lever : Node
{
    /// <summary>Degrees from the vertical, on both sides.</summary>
    const float Lean = 24;

    float angle = -Lean;

    public Lever()
    {
        IgnoresPointer = true;
        Children =
        [
            new AnimatedSprite("replicator/lever#arm") { Transform = (canvas, _) => canvas.RotateDegrees(angle, 75, 196) }.At(0, 0),
            new Cutout("replicator/lever#foot").At(0, 0),
        ];
    }

    /// <summary>Moves the lever to the other side and back.</summary>
    /// <param name="arrived">Called when it reaches the other side.</param>
    /// <param name="pulled">Called a moment later, before it goes back.</param>
    public void Pull(Action arrived, Action pulled)
    {
        if (!this.IsAnimating())
            new Sequence(this).Append(Swing(Lean, .22, Ease.InQuad)).Call(arrived).Wait(.2).Call(pulled).Wait(.1).Append(Swing(-Lean, .3, Ease.OutQuad)).Start();
    }

    public void Reset() => angle = -Lean;

    Animation Swing(float to, double seconds, Easing ease) => Tween.To(() => angle, value => angle = value, to, seconds, ease, node: this);
}
