namespace Engine;

public static class NodeAnimations
{
    public static Tween<Vector2> MoveTo(this Node node, Vector2 position, double seconds, Easing? easing = null) =>
        Tween.To(() => node.Position, value => node.Position = value, position, seconds, easing, node);

    public static Tween<float> MoveXTo(this Node node, float x, double seconds, Easing? easing = null) =>
        Tween.To(() => node.Position.X, value => node.Position = node.Position with { X = value }, x, seconds, easing, node);

    public static Tween<float> MoveYTo(this Node node, float y, double seconds, Easing? easing = null) =>
        Tween.To(() => node.Position.Y, value => node.Position = node.Position with { Y = value }, y, seconds, easing, node);

    /// <summary>Moves to a canvas point, whatever the parent.</summary>
    public static Tween<Vector2> FlyTo(this Node node, Vector2 canvasPoint, double seconds, Easing? easing = null) =>
        Tween.To(() => node.CanvasPosition, value => node.CanvasPosition = value, canvasPoint, seconds, easing, node);

    public static Tween<Vector2> ScaleTo(this Node node, float scale, double seconds, Easing? easing = null) =>
        node.ScaleTo(new Vector2(scale), seconds, easing);

    public static Tween<Vector2> ScaleTo(this Node node, Vector2 scale, double seconds, Easing? easing = null) =>
        Tween.To(() => node.Scale, value => node.Scale = value, scale, seconds, easing, node);

    public static Tween<float> FadeTo(this Node node, float alpha, double seconds, Easing? easing = null) =>
        Tween.To(() => node.Alpha, value => node.Alpha = value, alpha, seconds, easing, node);

    /// <summary>Animates <see cref="Node.Rotation"/>, in the shorter direction.</summary>
    public static Tween<float> RotateTo(this Node node, float degrees, double seconds, Easing? easing = null) =>
        new(node, () => node.Rotation, value => node.Rotation = value, degrees, seconds, easing, LerpAngle);

    /// <summary>Animates <see cref="Node.RotationY"/>, in the shorter direction.</summary>
    public static Tween<float> RotateYTo(this Node node, float degrees, double seconds, Easing? easing = null) =>
        new(node, () => node.RotationY, value => node.RotationY = value, degrees, seconds, easing, LerpAngle);

    /// <summary>Grows and swings back to its <see cref="Node.Scale"/>, even if another punch begins meanwhile.</summary>
    /// <param name="amount">Added at the peak of the first swing.</param>
    /// <param name="seconds">Of all swings together.</param>
    /// <param name="vibrato">Swings per second; 0 for a single one.</param>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Animation PunchScale(this Node node, float amount, double seconds, int vibrato = 0, float elasticity = 1) =>
        new Punch(node, static (node, offset) => node.ScaleOffset = offset, amount, seconds, vibrato, elasticity);

    /// <summary>Shakes the node: rotates it by so many degrees to both sides, and back.</summary>
    /// <inheritdoc cref="PunchScale"/>
    public static Animation PunchRotation(this Node node, float amount, double seconds, int vibrato = 10, float elasticity = 1) =>
        new Punch(node, static (node, offset) => node.RotationOffset = offset, amount, seconds, vibrato, elasticity);

    static float LerpAngle(float from, float to, float t)
    {
        // The shorter direction can end a full turn away from the given angle.
        if (t == 1)
            return to;
        return from + MathF.IEEERemainder(to - from, 360) * t;
    }
}
