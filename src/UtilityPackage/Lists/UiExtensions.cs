using System.Runtime.CompilerServices;

namespace Brindlefog.Utilities;

/// <summary>Fills a node with one child for each item, and animates the size of nodes.</summary>
public static class UiExtensions
{
    static readonly ConditionalWeakTable<Node, Animation> runningAnimations = [];

    /// <summary>
    /// Shows each item in a child. Existing children are reused. Surplus ones are destroyed, or deactivated and kept for the next call.
    /// </summary>
    /// <param name="children">The existing children. The list is updated for the next call.</param>
    /// <param name="showItem">Also receives the index of the item.</param>
    /// <param name="onCreated">Called for each new child, before it shows an item.</param>
    /// <param name="keepSurplus">Whether surplus children are deactivated instead of destroyed.</param>
    /// <param name="reactivate">Whether reused children are activated, in case they were deactivated as surplus.</param>
    public static void UpdateUiList<R, D>(
        Func<R> createChild, Node parent, IEnumerable<D> items, IList<R> children, Action<R, D, int> showItem, Action<R>? onCreated = null,
        bool keepSurplus = false, bool reactivate = false) where R : Node
    {
        var count = 0;
        foreach (var item in items)
            AddToList(createChild, item, parent, children, count++, showItem, onCreated, reactivate);
        ClearList(children, keepSurplus, count);
    }

    /// <inheritdoc cref="UpdateUiList{R, D}(Func{R}, Node, IEnumerable{D}, IList{R}, Action{R, D, int}, Action{R}, bool, bool)"/>
    public static void UpdateUiList<R, D>(
        Func<R> createChild, Node parent, IEnumerable<D> items, IList<R> children, Action<R, D> showItem, Action<R>? onCreated = null,
        bool keepSurplus = false, bool reactivate = false) where R : Node =>
        UpdateUiList(createChild, parent, items, children, (child, item, _) => showItem(child, item), onCreated, keepSurplus, reactivate);

    /// <summary>
    /// Returns a routine that shows the items over several frames: <paramref name="childrenPerFrame"/> children in each.
    /// </summary>
    /// <inheritdoc cref="UpdateUiList{R, D}(Func{R}, Node, IEnumerable{D}, IList{R}, Action{R, D, int}, Action{R}, bool, bool)"/>
    public static Func<CancellationToken, Task> UpdateUiList<R, D>(
        Func<R> createChild, Node parent, IEnumerable<D> items, IList<R> children, int childrenPerFrame, Action<R, D, int> showItem,
        Action<R>? onCreated = null, bool keepSurplus = false, bool reactivate = false) where R : Node => async active =>
        {
            var count = 0;
            foreach (var item in items)
            {
                AddToList(createChild, item, parent, children, count++, showItem, onCreated, reactivate);
                if (count % childrenPerFrame == 0)
                    await MainLoop.Current.EndOfFrame(active);
            }
            ClearList(children, keepSurplus, count);
        };

    public static void AddToList<R, D>(
        Func<R> createChild, D item, Node parent, IList<R> children, int index, Action<R, D, int> showItem, Action<R>? onCreated = null,
        bool reactivate = true) where R : Node =>
        showItem(GetRenderer(createChild, parent, children, index, reactivate, onCreated), item, index);

    /// <summary>Returns the child at an index, or creates it if the list ends there.</summary>
    public static R GetRenderer<R>(
        Func<R> createChild, Node parent, IList<R> children, int index, bool reactivate, Action<R>? onCreated = null) where R : Node
    {
        if (index < children.Count)
        {
            children[index].Active |= reactivate;
            return children[index];
        }
        var child = createChild();
        parent.Add(child);
        children.Add(child);
        onCreated?.Invoke(child);
        return child;
    }

    /// <summary>Removes or deactivates all children after the first <paramref name="usedCount"/>.</summary>
    public static void ClearList<R>(IList<R> children, bool keepSurplus, int usedCount) where R : Node
    {
        for (var i = children.Count - 1; i >= usedCount; i--)
        {
            if (keepSurplus)
                children[i].Active = false;
            else
            {
                children[i].Destroy();
                children.RemoveAt(i);
            }
        }
    }

    /// <summary>Scales a node. An animation of its size that is still running stops.</summary>
    /// <param name="scaling">The final scale.</param>
    /// <param name="time">In seconds. With 0 or less the node doesn't change, and only <paramref name="onEnd"/> is called.</param>
    /// <param name="fadeAlpha">The final opacity; null to keep it.</param>
    public static void FadeScaling(this Node node, float scaling, float time, Action? onEnd = null, float? fadeAlpha = null)
    {
        if (runningAnimations.TryGetValue(node, out var running))
            running.Stop();
        runningAnimations.Remove(node);
        if (time <= 0)
        {
            onEnd?.Invoke();
            return;
        }
        var animation = ScalingRoutine(node, scaling, time, fadeAlpha).Then(() =>
        {
            runningAnimations.Remove(node);
            onEnd?.Invoke();
        });
        runningAnimations.Add(node, animation);
        animation.Start();
    }

    /// <summary>Creates the animation of <see cref="FadeScaling"/>. The caller starts it.</summary>
    public static Sequence ScalingRoutine(Node node, float targetScaling, float time, float? fadeAlpha = null)
    {
        EasingCurve curve = targetScaling < (node.Scale.X + node.Scale.Y) / 2 ? new EaseInSine() : new EaseOutCubic();
        var sequence = new Sequence(node).Append(node.ScaleTo(targetScaling, time, curve.Evaluate));
        return fadeAlpha is { } alpha ? sequence.Join(node.FadeTo(alpha, time, curve.Evaluate)) : sequence;
    }
}
