namespace Brindlefog;

/// <summary>Something that gives way and swings back to 0: bodies have weight because of it.</summary>
/// <param name="stiffness">How quickly it swings.</param>
/// <param name="damping">How soon it is still again; 1 doesn't swing on at all.</param>
struct Spring(float stiffness, float damping)
{
    const float LongestStep = 1 / 90f;

    float speed;

    public float Value { get; private set; }

    public void Push(float by) => speed += by;

    public void Update(float seconds)
    {
        // In small steps, or a slow computer would throw the bodies around.
        while (seconds > 0)
        {
            var step = MathF.Min(seconds, LongestStep);
            speed += (-Value * stiffness * stiffness - 2 * damping * stiffness * speed) * step;
            Value += speed * step;
            seconds -= step;
        }
    }
}
