using System.Runtime.CompilerServices;

namespace Brindlefog.Utilities;

/// <summary>Fills a node with one child for each item, and animates the size of nodes.</summary>
public static class UiExtensions
{
    static readonly ConditionalWeakTable<Node, Animation> runningAnimations = [];

    /// <summary>
    /// Shows each item in a child. Existing children are reused. Surplus ones are destroyed, or deactivated and kept for the next call.
    /// </summary>
    /// <param name="template">Creates a child.</param>
    /// <param name="trParent">Parent of new children.</param>
    /// <param name="datas">The items.</param>
    /// <param name="renderers">The existing children. The list is updated for the next call.</param>
    /// <param name="onInitialize">Shows an item in a child. Also receives the index.</param>
    /// <param name="onCreated">Called first for each new child.</param>
    /// <param name="cacheRenderers">Whether surplus children are kept.</param>
    /// <param name="activateCachedRenderers">Whether kept children are activated again.</param>
    public static void UpdateUiList<R, D>(
        Func<R> template, Node trParent, IEnumerable<D> datas, IList<R> renderers, Action<R, D, int> onInitialize, Action<R>? onCreated = null,
        bool cacheRenderers = false, bool activateCachedRenderers = false) where R : Node
    {
        var count = 0;
        foreach (var data in datas)
            AddToList(template, data, trParent, renderers, count++, onInitialize, onCreated, activateCachedRenderers);
        ClearList(renderers, cacheRenderers, count);
    }

    /// <inheritdoc cref="UpdateUiList{R, D}(Func{R}, Node, IEnumerable{D}, IList{R}, Action{R, D, int}, Action{R}, bool, bool)"/>
    public static void UpdateUiList<R, D>(
        Func<R> template, Node trParent, IEnumerable<D> datas, IList<R> renderers, Action<R, D> onInitialize, Action<R>? onCreated = null,
        bool cacheRenderers = false, bool activateCachedRenderers = false) where R : Node =>
        UpdateUiList(template, trParent, datas, renderers, (renderer, data, _) => onInitialize(renderer, data), onCreated, cacheRenderers, activateCachedRenderers);

    /// <summary>
    /// Returns a routine that shows the items over several frames: <paramref name="renderersPerFrame"/> children in each.
    /// </summary>
    /// <inheritdoc cref="UpdateUiList{R, D}(Func{R}, Node, IEnumerable{D}, IList{R}, Action{R, D, int}, Action{R}, bool, bool)"/>
    public static Func<CancellationToken, Task> UpdateUiList<R, D>(
        Func<R> template, Node trParent, IEnumerable<D> datas, IList<R> renderers, int renderersPerFrame, Action<R, D, int> onInitialize,
        Action<R>? onCreated = null, bool cacheRenderers = false, bool activateCachedRenderers = false) where R : Node => async active =>
        {
            var count = 0;
            foreach (var data in datas)
            {
                AddToList(template, data, trParent, renderers, count++, onInitialize, onCreated, activateCachedRenderers);
                if (count % renderersPerFrame == 0)
                    await MainLoop.Current.EndOfFrame(active);
            }
            ClearList(renderers, cacheRenderers, count);
        };

    public static void AddToList<R, D>(
        Func<R> template, D data, Node trParent, IList<R> renderers, int index, Action<R, D, int> onInitialize, Action<R>? onCreated = null,
        bool activateCachedRenderers = true) where R : Node =>
        onInitialize(GetRenderer(template, trParent, renderers, index, activateCachedRenderers, onCreated), data, index);

    public static R GetRenderer<R>(
        Func<R> template, Node trParent, IList<R> renderers, int index, bool activateCachedRenderers, Action<R>? onCreated = null) where R : Node
    {
        if (index < renderers.Count)
        {
            renderers[index].Active |= activateCachedRenderers;
            return renderers[index];
        }
        var renderer = template();
        trParent.Add(renderer);
        renderers.Add(renderer);
        onCreated?.Invoke(renderer);
        return renderer;
    }

    public static void ClearList<R>(IList<R> renderers, bool cacheRenderers, int activeRenderers) where R : Node
    {
        for (var i = renderers.Count - 1; i >= activeRenderers; i--)
        {
            if (cacheRenderers)
            {
                renderers[i].Active = false;
                continue;
            }
            renderers[i].Destroy();
            renderers.RemoveAt(i);
        }
    }

    /// <summary>Scales a node. An animation of its size that is still running stops.</summary>
    /// <param name="scaling">The final scale.</param>
    /// <param name="time">In seconds. With 0 or less the node doesn't change, and only <paramref name="onEnd"/> is called.</param>
    /// <param name="fadeAlpha">The final opacity; null to keep it.</param>
    public static void FadeScaling(this Node behaviour, float scaling, float time, Action? onEnd = null, float? fadeAlpha = null)
    {
        if (runningAnimations.TryGetValue(behaviour, out var running))
            running.Stop();
        runningAnimations.Remove(behaviour);
        if (time <= 0)
        {
            onEnd?.Invoke();
            return;
        }
        var animation = ScalingRoutine(behaviour, scaling, time, fadeAlpha).Then(() =>
        {
            runningAnimations.Remove(behaviour);
            onEnd?.Invoke();
        });
        runningAnimations.Add(behaviour, animation);
        animation.Start();
    }

    /// <summary>Creates the animation of <see cref="FadeScaling"/>. The caller starts it.</summary>
    public static Sequence ScalingRoutine(Node transform, float targetScaling, float time, float? fadeAlpha = null)
    {
        EasingCurve curve = targetScaling < (transform.Scale.X + transform.Scale.Y) / 2 ? new EaseInSine() : new EaseOutCubic();
        var sequence = new Sequence(transform).Append(transform.ScaleTo(targetScaling, time, curve.Evaluate));
        return fadeAlpha is { } alpha ? sequence.Join(transform.FadeTo(alpha, time, curve.Evaluate)) : sequence;
    }
}
