/*
 * Supplies Tween of T with an interpolation function for each value type. Its constructor calls
 * Start, so callers needn't, and get is read only when the first value is applied.
 */
namespace Engine;

/// <summary>Animates a value, from what it is when the tween begins. Starts by itself, unless it becomes part of a sequence.</summary>
public static class Tween
{
    public static Tween<float> To(Func<float> get, Action<float> set, float to, double seconds, Easing? easing = null, Node? node = null) =>
        new(node, get, set, to, seconds, easing, static (a, b, t) => a + (b - a) * t);

    public static Tween<double> To(Func<double> get, Action<double> set, double to, double seconds, Easing? easing = null, Node? node = null) =>
        new(node, get, set, to, seconds, easing, static (a, b, t) => a + (b - a) * t);

    /// <summary>
    /// Subtracts in double because b - a can overflow an int. Math.Round takes halves to the even
    /// number: from 0 to 5 at t = 0.5 gives 2.5, which becomes 2.
    /// </summary>
    public static Tween<int> To(Func<int> get, Action<int> set, int to, double seconds, Easing? easing = null, Node? node = null) =>
        new(node, get, set, to, seconds, easing, static (a, b, t) => (int)Math.Round(a + ((double)b - a) * t));

    public static Tween<Vector2> To(Func<Vector2> get, Action<Vector2> set, Vector2 to, double seconds, Easing? easing = null, Node? node = null) =>
        new(node, get, set, to, seconds, easing, static (a, b, t) => a + (b - a) * t);

    public static Tween<SKColor> To(Func<SKColor> get, Action<SKColor> set, SKColor to, double seconds, Easing? easing = null, Node? node = null) =>
        new(node, get, set, to, seconds, easing, static (a, b, t) => a.Lerp(b, t));
}
