namespace Brindlefog;

/// <summary>A value that swings back to 0 when it is pushed. It gives the figures weight.</summary>
/// <param name="stiffness">How fast it swings.</param>
/// <param name="damping">How soon it is at rest; 1 doesn't swing at all.</param>
struct Spring(float stiffness, float damping)
{
    const float MaxStep = 1 / 90f;

    float speed;

    public float Value { get; private set; }

    public void Push(float impulse) => speed += impulse;

    public void Update(float seconds)
    {
        // Small steps, otherwise low frame rates would make it unstable.
        while (seconds > 0)
        {
            var step = MathF.Min(seconds, MaxStep);
            speed += (-Value * stiffness * stiffness - 2 * damping * stiffness * speed) * step;
            Value += speed * step;
            seconds -= step;
        }
    }
}
