namespace Engine;

/// <summary>
/// Finds texts that can't be read as they were meant: too small, cut off, larger than their place, broken within a word, partly covered, or
/// written over one another. Only what lies above the last popup's ground counts, nothing that belongs to a world in which things pass each
/// other, and no <see cref="IPassingCover"/>.
/// </summary>
public static class TextCheck
{
    /// <summary>Canvas units that nobody sees.</summary>
    const float Tolerance = 3;

    /// <summary>Less than that is no pixel in a usual window.</summary>
    const float SmallTolerance = .6f;

    /// <summary>One sentence for each fault. What still moves into its place may be among them.</summary>
    /// <param name="stage">What is shown.</param>
    /// <param name="smallest">How large letters are at least, in units of the canvas; but for what players wrote, which is as long as it is.</param>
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

    static List<(Label Label, Area Area, Node?[] Covers)> FindShown(Stage stage)
    {
        var inOrder = stage.Root.FindBelow<Node>(onlyActive: true).Where(node => node.IsShown)
            .Select((node, index) => (Node: node, Order: FindOrder(node), Index: index))
            .OrderBy(item => item.Order).ThenBy(item => item.Index).Select(item => item.Node).ToList();
        var ground = inOrder.FindLastIndex(node => node.IsPopupGround);
        return
        [
            .. inOrder.Skip(ground + 1).OfType<Label>()
                .Where(label => label.Text.Trim().Length > 0 && IsOpaque(label) && label.FindAbove<WorldView>() is null && label.FindAbove<IPassingCover>() is null)
                .Select(label => (Label: label, Area: InkOf(label)))
                // Asked again: a row may hide what it finds no room for, and it does so when somebody asks for its size.
                .Where(text => text.Label.IsShown && IsInSight(text.Label, text.Area))
                .Select(text => (text.Label, text.Area, Covers: FindCovers(text.Label, inOrder)))
                .Where(text => text.Covers.Contains(null)),
        ];
    }

    /// <summary>What takes the pointer from it, such as a card that lies on it: at both ends and in the middle of each line, and null where it is free.</summary>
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
        label.Stage!.Pointer.FindUnder(point) is { } top && !label.IsAtOrBelow(top) && inOrder.IndexOf(top) > inOrder.IndexOf(label) ? top : null;

    static int FindOrder(Node node)
    {
        for (var above = node; above is not null; above = above.Parent)
            if (above.Order is { } order)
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

    static string? FindOverflow(Label label, Area ink)
    {
        var layout = label.Layout;
        if (layout.IsCut && label.Style.Markup)
            return "is cut off";
        if (label.Style.Markup && layout.Lines.Skip(1).Any(line => layout.Text[line.Start - 1] is not ('\n' or '\r') && !LineBreaks.IsAllowed(layout.Text, line.Start)))
            return "breaks a word in two";
        if (layout.Size.X > label.Size.X + Tolerance)
            return $"is {layout.Size.X - label.Size.X:0} units wider than its place";
        if (layout.Size.Y > label.Size.Y + Tolerance + layout.FontSize / 3)
            return $"is {layout.Size.Y - label.Size.Y:0} units higher than its place";
        var window = label.Stage!.WindowArea;
        if (label.FindAbove<ScrollArea>() is null && label.FindAbove<IScrolledAlong>() is null && !(window.Contains(ink.Min + new Vector2(Tolerance)) && window.Contains(ink.Max - new Vector2(Tolerance))))
            return "runs off the window";
        for (var above = label.Parent; above is not null; above = above.Parent)
        {
            if (above is ScrollArea)
                return null;
            if (above.PointerIfAny is not { TakesPress: true } && !above.ClipsChildren)
                continue;
            // Asked as the pointer asks: a button may reach further than its picture.
            return above.Contains(new(ink.Min.X + Tolerance, ink.Center.Y)) && above.Contains(new(ink.Max.X - Tolerance, ink.Center.Y))
                ? null
                : $"sticks out of its {above.Name}";
        }
        return null;
    }

    /// <summary>As it is seen, whatever lies between it and the canvas.</summary>
    static float SizeOf(Label label) => Vector2.TransformNormal(new(0, label.Layout.FontSize), label.ToCanvas).Length();

    static bool IsInSight(Label label, Area ink)
    {
        for (var above = label.Parent; above is not null; above = above.Parent)
            if (above.ClipsChildren && !(above.Contains(ink.Min) && above.Contains(ink.Max)))
                return false;
        var window = label.Stage!.WindowArea;
        return ink.Max.X > window.Min.X && ink.Min.X < window.Max.X && ink.Max.Y > window.Min.Y && ink.Min.Y < window.Max.Y;
    }

    static bool Overlap(Area one, Area other) =>
        Math.Min(one.Max.X, other.Max.X) - Math.Max(one.Min.X, other.Min.X) > Tolerance
        && Math.Min(one.Max.Y, other.Max.Y) - Math.Max(one.Min.Y, other.Min.Y) > Tolerance;

    /// <summary>Where the letters are, without the room above small ones and below the last line.</summary>
    static Area InkOf(Label label)
    {
        var layout = label.Layout;
        var (left, right) = (layout.Lines.Min(line => line.Left), layout.Lines.Max(line => line.Left + line.Width));
        var (top, bottom) = (layout.Lines[0].Baseline - .7f * layout.FontSize, layout.Lines[^1].Baseline);
        var corner = new Vector2(label.Bounds.Min.X, label.Bounds.Max.Y);
        return label.OnCanvas(corner + new Vector2(left, -bottom), corner + new Vector2(right, -top));
    }

    static string Describe(Label label) => $"\"{label.Text}\"" + (label.Parent is { Parent: not null } parent ? $" in {parent.Name}" : "");
}
