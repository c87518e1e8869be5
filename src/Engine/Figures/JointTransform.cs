namespace Engine;

/// <summary>How far a part is rotated, moved and scaled from its rest. Degrees, clockwise; y grows downwards.</summary>
readonly record struct JointTransform(float Rotation, float X, float Y, float ScaleX, float ScaleY)
{
    public static JointTransform Identity => new(0, 0, 0, 1, 1);

    public static JointTransform Lerp(in JointTransform from, in JointTransform to, float share) => new(
        from.Rotation + (to.Rotation - from.Rotation) * share,
        from.X + (to.X - from.X) * share,
        from.Y + (to.Y - from.Y) * share,
        from.ScaleX + (to.ScaleX - from.ScaleX) * share,
        from.ScaleY + (to.ScaleY - from.ScaleY) * share);
}
