using System.Runtime.CompilerServices;

namespace Brindlefog.Utilities;

/// <summary>Fills a node with one child for each thing, and lets nodes grow and fade.</summary>
public static class UiExtensions
{
    /// <summary>Only of nodes that are growing at the moment.</summary>
    static readonly ConditionalWeakTable<Node, Movement> scaling = [];

    /// <summary>Children that are there are used again. Those left over go, or are kept, switched off, for the next time.</summary>
    /// <param name="template">Makes a child.</param>
    /// <param name="trParent">To which new ones are added.</param>
    /// <param name="datas">What is to be shown.</param>
    /// <param name="renderers">The children, for the next call too.</param>
    /// <param name="onInitialize">Shows something in a child; gets its place in the row too.</param>
    /// <param name="onCreated">Told of each new child first.</param>
    /// <param name="cacheRenderers">Whether those left over are kept.</param>
    /// <param name="activateCachedRenderers">Whether kept ones are switched on again.</param>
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

    /// <summary>A routine that does the same, and rests for a frame after so many children.</summary>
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

    /// <summary>Lets a node grow or shrink, in place of whatever growth was going on.</summary>
    /// <param name="behaviour">The node.</param>
    /// <param name="scaling">How large it becomes.</param>
    /// <param name="time">In seconds. None leaves it as it is.</param>
    /// <param name="onEnd">Called when it has got there.</param>
    /// <param name="fadeAlpha">How opaque it becomes meanwhile.</param>
    public static void FadeScaling(this Node behaviour, float scaling, float time, Action? onEnd = null, float? fadeAlpha = null)
    {
        if (UiExtensions.scaling.TryGetValue(behaviour, out var running))
            running.Stop();
        UiExtensions.scaling.Remove(behaviour);
        if (time <= 0)
        {
            onEnd?.Invoke();
            return;
        }
        var movement = ScalingRoutine(behaviour, scaling, time, fadeAlpha).Then(() =>
        {
            UiExtensions.scaling.Remove(behaviour);
            onEnd?.Invoke();
        });
        UiExtensions.scaling.Add(behaviour, movement);
        movement.Start();
    }

    /// <summary>The same, to be started by the caller.</summary>
    public static Sequence ScalingRoutine(Node transform, float targetScaling, float time, float? fadeAlpha = null)
    {
        EasingCurve curve = targetScaling < (transform.Scale.X + transform.Scale.Y) / 2 ? new EaseInSine() : new EaseOutCubic();
        var growth = new Sequence(transform).Append(transform.ScaleTo(targetScaling, time, curve.Evaluate));
        return fadeAlpha is { } alpha ? growth.Join(transform.FadeTo(alpha, time, curve.Evaluate)) : growth;
    }
}
