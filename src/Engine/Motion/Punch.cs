namespace Engine;

/// <summary>
/// Swings a value to both sides, a little less each time. It is added to the node's own scale or rotation, so swings can overlap
/// or be stopped without leaving the node deformed.
/// </summary>
sealed class Punch : Animation
{
    readonly Action<Node, float> add;
    readonly float amount, elasticity;
    readonly int halfWaves;

    public Punch(Node node, Action<Node, float> add, float amount, double seconds, int vibrato, float elasticity) : base(node)
    {
        (this.add, this.amount, this.elasticity) = (add, amount, elasticity);
        halfWaves = Math.Max(1, (int)(vibrato * seconds));
        Duration = Math.Max(0, seconds);
        Start();
    }

    protected override void OnBegin(bool isFirstPass) { }

    protected override void ApplyAt(double time) => Add(time < Duration ? amount * At((float)(time / Duration)) : 0);

    protected override void OnStopped() => Add(0);

    void Add(float value)
    {
        if (Node is { IsDestroyed: false } node)
            add(node, value);
    }

    float At(float part)
    {
        var wave = (int)(part * halfWaves);
        var height = MathF.Sin((part * halfWaves - wave) * MathF.PI) * (1 - (float)wave / halfWaves);
        return wave % 2 == 0 ? height : -height * elasticity;
    }
}
