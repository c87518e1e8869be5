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
    const int MaxCoveredPoints = 2;

    /// <summary>Returns one sentence for each fault. Controls that are still moving into place may be reported, too.</summary>
    public static IReadOnlyList<string> FindFaults(Stage stage)
    {
        var faults = new List<string>();
        foreach (var node in stage.Root.FindDescendants<Node>(onlyActive: true))
        {
            if (node.PointerIfAny is not ({ TakesPress: true } or { TakesDrag: true }) || !node.IsReachable || node.CoversWindow)
                continue;
            if ((FindCutOffSide(node) ?? FindCover(node)) is { } fault)
                faults.Add($"{Describe(node)} {fault}");
        }
        return faults;
    }

    static string? FindCutOffSide(Node node)
    {
        var visibleArea = node.GetCanvasBounds(node.Bounds.Min, node.Bounds.Max);
        for (var ancestor = node.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is WorldView or IScrollsWithWorld)
                return null;
            if (ancestor is not ScrollArea list)
                continue;
            // A list scrolls its content into view in its own direction only.
            var area = list.GetCanvasBounds(list.Bounds.Min, list.Bounds.Max);
            var (checksX, checksY) = (list.Direction == ScrollDirection.Vertical, list.Direction == ScrollDirection.Horizontal);
            if (FindSide(visibleArea, area, checksX, checksY) is { } cut)
                return $"is cut off by its {list.Name}, {cut}";
            visibleArea = new(Vector2.Max(visibleArea.Min, area.Min), Vector2.Min(visibleArea.Max, area.Max));
            if (visibleArea.Size.X <= 0 || visibleArea.Size.Y <= 0)
                return null;
        }
        return FindSide(visibleArea, node.Stage!.WindowArea, checksX: true, checksY: true) is { } side ? $"leaves the window, {side}" : null;
    }

    static string? FindSide(Rect inner, Rect outer, bool checksX, bool checksY)
    {
        var (low, high) = (outer.Min - inner.Min, inner.Max - outer.Max);
        return checksX && low.X > Tolerance ? $"{low.X:0} units on the left"
            : checksX && high.X > Tolerance ? $"{high.X:0} units on the right"
            : checksY && low.Y > Tolerance ? $"{low.Y:0} units at the bottom"
            : checksY && high.Y > Tolerance ? $"{high.Y:0} units at the top"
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
            var isCenter = i == 4;
            // The centres of nine equal parts of the control, row by row.
            var point = node.LocalToCanvas(bounds.Min + bounds.Size * new Vector2(i % 3 * 2 + 1, i / 3 * 2 + 1) / 6);
            if (!IsVisibleAt(node, point))
            {
                if (isCenter)
                    return null;
                continue;
            }
            var top = pointer.HitTest(point);
            if (top is null || top.IsSelfOrDescendantOf(node) || IsSameWorld(top, node))
                continue;
            if (top is ITemporaryOverlay || top.FindAncestor<ITemporaryOverlay>() is not null)
                continue;
            var nodeOrBackdrop = pointer.HitTest(point, candidate => candidate.IsSelfOrDescendantOf(node) || candidate.IsPopupBackdrop);
            // Behind a popup a control needn't be reachable.
            if (nodeOrBackdrop is { } backdrop && !backdrop.IsSelfOrDescendantOf(node))
                return null;
            cover = top;
            covered += isCenter ? MaxCoveredPoints + 1 : 1;
        }
        return covered > MaxCoveredPoints ? $"is covered by {Describe(cover!)}" : null;
    }

    /// <summary>Whether a point is on the node, and no ancestor clips it.</summary>
    static bool IsVisibleAt(Node node, Vector2 point)
    {
        if (!node.Contains(point))
            return false;
        for (var ancestor = node.Parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor.ClipsChildren && !ancestor.Contains(point))
                return false;
        return true;
    }

    /// <summary>Nodes in the same world may cover each other.</summary>
    static bool IsSameWorld(Node first, Node second) => second.FindAncestor<WorldView>() is { } world && first.IsSelfOrDescendantOf(world);

    /// <summary>Name, text and parent, because many controls have the same name.</summary>
    static string Describe(Node node)
    {
        var text = node.FindDescendants<Label>(onlyActive: true).Select(label => label.Text).FirstOrDefault(text => text.Length > 0);
        return node.Name + (text is null ? "" : $" \"{text}\"") + (node.Parent is { Parent: not null } parent ? $" in {parent.Name}" : "");
    }
}
