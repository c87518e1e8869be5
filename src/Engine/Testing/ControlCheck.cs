namespace Engine;

/// <summary>
/// Finds controls that the player can't press, because they leave the window or something covers them.
/// <para>
/// Controls that are scrolled out of view or behind a popup are fine. A popup is a node that blocks the pointer everywhere, or an
/// <see cref="ITemporaryOverlay"/>.
/// </para>
/// </summary>
public static class ControlCheck
{
    /// <summary>Canvas units that a control may stick out.</summary>
    const float Tolerance = 1;

    /// <summary>How many of nine points on a control may be covered, if the centre is free.</summary>
    const int MostCovered = 2;

    /// <summary>Returns one sentence for each fault. Controls that are still moving into place may be reported, too.</summary>
    public static IReadOnlyList<string> FindFaults(Stage stage)
    {
        var faults = new List<string>();
        foreach (var node in stage.Root.FindDescendants<Node>(onlyActive: true))
        {
            if (node.PointerIfAny is not ({ TakesPress: true } or { TakesDrag: true }) || !node.IsReachable || node.CoversWindow)
                continue;
            if ((FindLeft(node) ?? FindCover(node)) is { } fault)
                faults.Add($"{Describe(node)} {fault}");
        }
        return faults;
    }

    static string? FindLeft(Node node)
    {
        var seen = node.OnCanvas(node.Bounds.Min, node.Bounds.Max);
        for (var above = node.Parent; above is not null; above = above.Parent)
        {
            if (above is WorldView or IScrollsWithWorld)
                return null;
            if (above is not ScrollArea list)
                continue;
            // A list scrolls its content into view in its own direction only.
            var area = list.OnCanvas(list.Bounds.Min, list.Bounds.Max);
            var (goesSideways, goesUp) = (list.Direction != ScrollDirection.Vertical, list.Direction != ScrollDirection.Horizontal);
            if (FindSide(seen, area, !goesSideways, !goesUp) is { } cut)
                return $"is cut off by its {list.Name}, {cut}";
            seen = new(Vector2.Max(seen.Min, area.Min), Vector2.Min(seen.Max, area.Max));
            if (seen.Size.X <= 0 || seen.Size.Y <= 0)
                return null;
        }
        return FindSide(seen, node.Stage!.WindowArea, true, true) is { } side ? $"leaves the window, {side}" : null;
    }

    static string? FindSide(Rect inner, Rect outer, bool across, bool upwards)
    {
        var (low, high) = (outer.Min - inner.Min, inner.Max - outer.Max);
        return across && low.X > Tolerance ? $"{low.X:0} units on the left"
            : across && high.X > Tolerance ? $"{high.X:0} units on the right"
            : upwards && low.Y > Tolerance ? $"{low.Y:0} units at the bottom"
            : upwards && high.Y > Tolerance ? $"{high.Y:0} units at the top"
            : null;
    }

    static string? FindCover(Node node)
    {
        var pointer = node.Stage!.Pointer;
        var bounds = node.Bounds;
        var covered = 0;
        Node? cover = null;
        for (var i = 0; i < 9; i++)
        {
            var isMiddle = i == 4;
            var point = node.LocalToCanvas(bounds.Min + bounds.Size * new Vector2(i % 3 * 2 + 1, i / 3 * 2 + 1) / 6);
            if (!IsSeen(node, point))
            {
                if (isMiddle)
                    return null;
                continue;
            }
            var top = pointer.HitTest(point);
            if (top is null || top.IsSelfOrDescendantOf(node) || IsSameWorld(top, node) || top is ITemporaryOverlay || top.FindAncestor<ITemporaryOverlay>() is not null)
                continue;
            if (pointer.HitTest(point, other => other.IsSelfOrDescendantOf(node) || other.IsPopupBackdrop) is { } ground && !ground.IsSelfOrDescendantOf(node))
                return null;
            cover = top;
            covered += isMiddle ? MostCovered + 1 : 1;
        }
        return covered > MostCovered ? $"is covered by {Describe(cover!)}" : null;
    }

    /// <summary>Whether a point is on the node, and no ancestor clips it.</summary>
    static bool IsSeen(Node node, Vector2 point)
    {
        if (!node.Contains(point))
            return false;
        for (var above = node.Parent; above is not null; above = above.Parent)
            if (above.ClipsChildren && !above.Contains(point))
                return false;
        return true;
    }

    /// <summary>Things in a world may cover each other.</summary>
    static bool IsSameWorld(Node one, Node other) => other.FindAncestor<WorldView>() is { } world && one.IsSelfOrDescendantOf(world);

    /// <summary>Name, text and parent, because many controls have the same name.</summary>
    static string Describe(Node node)
    {
        var text = node.FindDescendants<Label>(onlyActive: true).Select(label => label.Text).FirstOrDefault(text => text.Length > 0);
        return node.Name + (text is null ? "" : $" \"{text}\"") + (node.Parent is { Parent: not null } parent ? $" in {parent.Name}" : "");
    }
}
