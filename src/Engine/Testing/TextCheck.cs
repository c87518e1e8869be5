namespace Engine;

/// <summary>
/// Finds texts that are hard to read: too small, cut off, larger than their place, broken within a word, partly covered or
/// overlapping. Ignores texts behind a popup, in a <see cref="WorldView"/> or in an <see cref="ITemporaryOverlay"/>.
/// </summary>
public static class TextCheck
{
    /// <summary>Canvas units that nobody notices.</summary>
    const float Tolerance = 3;

    /// <summary>Canvas units that are less than a pixel in a usual window.</summary>
    const float SmallTolerance = .6f;

    /// <summary>Returns one sentence for each fault. Texts that are still moving into place may be reported, too.</summary>
    /// <param name="smallest">The smallest font size allowed, in canvas units. Doesn't apply to texts that players have written.</param>
    public static IReadOnlyList<string> FindFaults(Stage stage, float smallest)
    {
        var shown = FindShown(stage);
        var faults = new List<string>();
        for (var i = 0; i < shown.Count; i++)
        {
            var (label, area, covers) = shown[i];
            if (FindOverflow(label, area) is { } overflow)
                faults.Add($"{Describe(label)} {overflow}");
            if (covers.FirstOrDefault(cover => cover is not null) is { } cover)
                faults.Add($"{Describe(label)} lies partly under {cover.Name}");
            if (label.Style.Markup && SizeOf(label) is var size && size < smallest - SmallTolerance)
                faults.Add($"{Describe(label)} is written in {size:0.#} units");
            for (var j = i + 1; j < shown.Count; j++)
                if (Overlap(area, shown[j].Area))
                    faults.Add($"{Describe(label)} and {Describe(shown[j].Label)} are written over each other");
        }
        return faults;
    }

    static List<(Label Label, Rect Area, Node?[] Covers)> FindShown(Stage stage)
    {
        var inOrder = stage.Root.FindDescendants<Node>(onlyActive: true).Where(node => node.IsVisibleInTree)
            .Select((node, index) => (Node: node, Order: FindOrder(node), Index: index))
            .OrderBy(item => item.Order).ThenBy(item => item.Index).Select(item => item.Node).ToList();
        var ground = inOrder.FindLastIndex(node => node.IsPopupBackdrop);
        return
        [
            .. inOrder.Skip(ground + 1).OfType<Label>()
                .Where(label => label.Text.Trim().Length > 0 && IsOpaque(label) && label.FindAncestor<WorldView>() is null && label.FindAncestor<ITemporaryOverlay>() is null)
                .Select(label => (Label: label, Area: InkOf(label)))
                // Check again: a row may hide what it has no room for, but not before its size is read.
                .Where(text => text.Label.IsVisibleInTree && IsInSight(text.Label, text.Area))
                .Select(text => (text.Label, text.Area, Covers: FindCovers(text.Label, inOrder)))
                .Where(text => text.Covers.Contains(null)),
        ];
    }

    /// <summary>The nodes that cover each line at its start, middle and end, such as a card. Null where the text is free.</summary>
    static Node?[] FindCovers(Label label, List<Node> inOrder)
    {
        var corner = new Vector2(label.Bounds.Min.X, label.Bounds.Max.Y);
        return
        [
            .. from line in label.Layout.Lines
               from x in new[] { line.Left + Tolerance, line.Left + line.Width / 2, line.Left + line.Width - Tolerance }
               select FindCover(label, label.LocalToCanvas(corner + new Vector2(x, .3f * label.Layout.FontSize - line.Baseline)), inOrder),
        ];
    }

    static Node? FindCover(Label label, Vector2 point, List<Node> inOrder) =>
        label.Stage!.Pointer.HitTest(point) is { } top && !label.IsSelfOrDescendantOf(top) && inOrder.IndexOf(top) > inOrder.IndexOf(label) ? top : null;

    static int FindOrder(Node node)
    {
        for (var above = node; above is not null; above = above.Parent)
            if (above.ZIndex is { } order)
                return order;
        return 0;
    }

    static bool IsOpaque(Node node)
    {
        var alpha = 1f;
        for (var above = node; above is not null; above = above.Parent)
            alpha *= above.Alpha;
        return alpha > .3f;
    }

    static string? FindOverflow(Label label, Rect ink)
    {
        var layout = label.Layout;
        if (layout.IsTruncated && label.Style.Markup)
            return "is cut off";
        if (label.Style.Markup && layout.Lines.Skip(1).Any(line => layout.Text[line.Start - 1] is not ('\n' or '\r') && !LineBreakRules.IsAllowed(layout.Text, line.Start)))
            return "breaks a word in two";
        if (layout.Size.X > label.Size.X + Tolerance)
            return $"is {layout.Size.X - label.Size.X:0} units wider than its place";
        if (layout.Size.Y > label.Size.Y + Tolerance + layout.FontSize / 3)
            return $"is {layout.Size.Y - label.Size.Y:0} units higher than its place";
        var window = label.Stage!.WindowArea;
        if (label.FindAncestor<ScrollArea>() is null && label.FindAncestor<IScrollsWithWorld>() is null && !(window.Contains(ink.Min + new Vector2(Tolerance)) && window.Contains(ink.Max - new Vector2(Tolerance))))
            return "runs off the window";
        for (var above = label.Parent; above is not null; above = above.Parent)
        {
            if (above is ScrollArea)
                return null;
            if (above.PointerIfAny is not { TakesPress: true } && !above.ClipsChildren)
                continue;
            // Ask the node itself, because a button may be larger than its picture.
            return above.Contains(new(ink.Min.X + Tolerance, ink.Center.Y)) && above.Contains(new(ink.Max.X - Tolerance, ink.Center.Y))
                ? null
                : $"sticks out of its {above.Name}";
        }
        return null;
    }

    /// <summary>The font size in canvas units, after all scaling.</summary>
    static float SizeOf(Label label) => Vector2.TransformNormal(new(0, label.Layout.FontSize), label.ToCanvas).Length();

    static bool IsInSight(Label label, Rect ink)
    {
        for (var above = label.Parent; above is not null; above = above.Parent)
            if (above.ClipsChildren && !(above.Contains(ink.Min) && above.Contains(ink.Max)))
                return false;
        var window = label.Stage!.WindowArea;
        return ink.Max.X > window.Min.X && ink.Min.X < window.Max.X && ink.Max.Y > window.Min.Y && ink.Min.Y < window.Max.Y;
    }

    static bool Overlap(Rect one, Rect other) =>
        Math.Min(one.Max.X, other.Max.X) - Math.Max(one.Min.X, other.Min.X) > Tolerance
        && Math.Min(one.Max.Y, other.Max.Y) - Math.Max(one.Min.Y, other.Min.Y) > Tolerance;

    /// <summary>The area of the letters, without the space above small ones and below the last line.</summary>
    static Rect InkOf(Label label)
    {
        var layout = label.Layout;
        var (left, right) = (layout.Lines.Min(line => line.Left), layout.Lines.Max(line => line.Left + line.Width));
        var (top, bottom) = (layout.Lines[0].Baseline - .7f * layout.FontSize, layout.Lines[^1].Baseline);
        var corner = new Vector2(label.Bounds.Min.X, label.Bounds.Max.Y);
        return label.OnCanvas(corner + new Vector2(left, -bottom), corner + new Vector2(right, -top));
    }

    static string Describe(Label label) => $"\"{label.Text}\"" + (label.Parent is { Parent: not null } parent ? $" in {parent.Name}" : "");
}
