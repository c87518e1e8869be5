namespace Engine;

/// <summary>
/// Swings a value to both sides, a little less each time. It is added to the node's own scale or rotation, so swings can overlap
/// or be stopped without leaving the node deformed.
/// </summary>
sealed class Punch : Animation
{
    readonly Action<Node, float> setOffset;
    readonly float amount, elasticity;
    readonly int halfWaves;

    public Punch(Node node, Action<Node, float> setOffset, float amount, double seconds, int vibrato, float elasticity) : base(node)
    {
        (this.setOffset, this.amount, this.elasticity) = (setOffset, amount, elasticity);
        halfWaves = Math.Max(1, (int)(vibrato * seconds));
        Duration = Math.Max(0, seconds);
        Start();
    }

    protected override void OnBegin(bool isFirstPass) { }

    protected override void ApplyAt(double time) => SetOffset(time < Duration ? amount * GetSwing((float)(time / Duration)) : 0);

    protected override void OnStopped() => SetOffset(0);

    void SetOffset(float value)
    {
        if (Node is { IsDestroyed: false } node)
            setOffset(node, value);
    }

    float GetSwing(float progress)
    {
        var wave = (int)(progress * halfWaves);
        var amplitude = MathF.Sin((progress * halfWaves - wave) * MathF.PI) * (1 - (float)wave / halfWaves);
        return wave % 2 == 0 ? amplitude : -amplitude * elasticity;
    }
}
