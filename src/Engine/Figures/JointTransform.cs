namespace Engine;

/// <summary>How a part is rotated, moved and scaled relative to its rest pose. Rotation in degrees, clockwise; y grows downwards.</summary>
readonly record struct JointTransform(float Rotation, float X, float Y, float ScaleX, float ScaleY)
{
    public static JointTransform Identity => new(0, 0, 0, 1, 1);

    public static JointTransform Lerp(in JointTransform from, in JointTransform to, float progress) => new(
        from.Rotation + (to.Rotation - from.Rotation) * progress,
        from.X + (to.X - from.X) * progress,
        from.Y + (to.Y - from.Y) * progress,
        from.ScaleX + (to.ScaleX - from.ScaleX) * progress,
        from.ScaleY + (to.ScaleY - from.ScaleY) * progress);
}
