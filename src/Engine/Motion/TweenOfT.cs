namespace Engine;

/// <inheritdoc cref="Tween"/>
public sealed class Tween<T> : Animation
{
    readonly Func<T> get;
    readonly Action<T> set;
    readonly T to;
    readonly Easing easing;
    readonly Func<T, T, float, T> interpolate;
    T from = default!;
    bool hasStartValue;

    /// <param name="get">Called once, when the tween begins.</param>
    /// <param name="set">Called with the new value every frame.</param>
    /// <param name="easing">Null for <see cref="Ease.Default"/>.</param>
    /// <param name="interpolate">Interpolates between two values.</param>
    public Tween(Node? node, Func<T> get, Action<T> set, T to, double seconds, Easing? easing, Func<T, T, float, T> interpolate)
        : base(node)
    {
        (this.get, this.set, this.to, this.interpolate) = (get, set, to, interpolate);
        this.easing = easing ?? Ease.Default;
        Duration = Math.Max(0, seconds);
        Start();
    }

    protected override void OnBegin(bool isFirstPass)
    {
        if (isFirstPass)
            hasStartValue = false;
    }

    protected override void ApplyAt(double time)
    {
        if (Node is { IsDestroyed: true })
            return;
        if (!hasStartValue)
        {
            hasStartValue = true;
            from = get();
        }
        set(interpolate(from, to, easing(Duration > 0 ? (float)(time / Duration) : 1)));
    }
}
