namespace Brindlefog;

/// <summary>Whoever pulls it wants a copy.</summary>
sealed class Lever : Node
{
    const float Lean = 24;

    float angle = -Lean;

    public Lever()
    {
        LetsPointerThrough = true;
        Children =
        [
            new MovingPart("replicator/lever#arm") { Move = (canvas, _) => canvas.RotateDegrees(angle, 75, 196) }.At(0, 0),
            new Cutout("replicator/lever#foot").At(0, 0),
        ];
    }

    /// <summary>Over to the other side, and back again.</summary>
    /// <param name="pulled">Called when it is there.</param>
    public void Pull(Action pulled)
    {
        if (!this.IsMoving())
            new Sequence(this).Append(Swing(Lean, .22, Ease.InQuad)).Call(pulled).Wait(.15).Append(Swing(-Lean, .3, Ease.OutQuad)).Start();
    }

    public void Reset() => angle = -Lean;

    Movement Swing(float to, double seconds, Easing ease) => Tween.To(() => angle, value => angle = value, to, seconds, ease, node: this);
}
