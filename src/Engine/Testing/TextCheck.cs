namespace Engine;

/// <summary>
/// Finds texts that are hard to read: too small, cut off, larger than their node, broken within a word, partly covered or
/// overlapping. Ignores texts behind a popup, in a <see cref="WorldView"/> or in an <see cref="ITemporaryOverlay"/>.
/// </summary>
public static class TextCheck
{
    /// <summary>Canvas units that nobody notices.</summary>
    const float Tolerance = 3;

    /// <summary>Canvas units that are less than a pixel in a usual window.</summary>
    const float SmallTolerance = .6f;

    /// <summary>Fraction of the font size from the baseline to the middle of small letters.</summary>
    const float LetterMiddle = .3f;

    /// <summary>Fraction of the font size from the baseline to the top of capital letters.</summary>
    const float CapitalHeight = .7f;

    /// <summary>Returns one sentence for each fault. Texts that are still moving into place may be reported, too.</summary>
    /// <param name="minFontSize">The smallest font size allowed, in canvas units. Doesn't apply to texts that players have written.</param>
    public static IReadOnlyList<string> FindFaults(Stage stage, float minFontSize)
    {
        var texts = FindVisibleTexts(stage);
        var faults = new List<string>();
        for (var i = 0; i < texts.Count; i++)
        {
            var (label, area, covers) = texts[i];
            if (FindOverflow(label, area) is { } overflow)
                faults.Add($"{Describe(label)} {overflow}");
            if (covers.FirstOrDefault(cover => cover is not null) is { } cover)
                faults.Add($"{Describe(label)} is partly covered by {cover.Name}");
            if (!IsWrittenByPlayer(label) && GetFontSize(label) is var size && size < minFontSize - SmallTolerance)
                faults.Add($"{Describe(label)} has a font size of only {size:0.#} units");
            for (var j = i + 1; j < texts.Count; j++)
                if (Overlap(area, texts[j].Area))
                    faults.Add($"{Describe(label)} and {Describe(texts[j].Label)} overlap");
        }
        return faults;
    }

    /// <summary>The texts in front of the topmost popup's backdrop that are visible at least in part.</summary>
    static List<(Label Label, Rect Area, Node?[] Covers)> FindVisibleTexts(Stage stage)
    {
        // Layouts can activate their children. Without drawing nothing else has arranged them yet.
        foreach (var node in stage.Root.FindDescendants<Node>(onlyActive: true))
            node.EnsureArranged();
        var drawnNodes = stage.Root.FindDescendants<Node>(onlyActive: true).Where(node => node.IsVisibleInTree)
            .Select((node, index) => (Node: node, Order: GetZIndex(node), Index: index))
            .OrderBy(item => item.Order).ThenBy(item => item.Index).Select(item => item.Node).ToList();
        var backdropIndex = drawnNodes.FindLastIndex(node => node.IsPopupBackdrop);
        return
        [
            .. drawnNodes.Skip(backdropIndex + 1).OfType<Label>()
                .Where(label => label.Text.Trim().Length > 0 && !IsFaint(label))
                .Where(label => label.FindAncestor<WorldView>() is null && label.FindAncestor<ITemporaryOverlay>() is null)
                .Select(label => (Label: label, Area: GetLetterArea(label)))
                // Check again: a row may hide what doesn't fit, but only when its size is read.
                .Where(text => text.Label.IsVisibleInTree && IsInView(text.Label, text.Area))
                .Select(text => (text.Label, text.Area, Covers: FindCovers(text.Label, drawnNodes)))
                .Where(text => text.Covers.Contains(null)),
        ];
    }

    /// <summary>The nodes that cover each line at its start, middle and end, such as a card. Null where the text is free.</summary>
    static Node?[] FindCovers(Label label, List<Node> drawnNodes)
    {
        var corner = new Vector2(label.Bounds.Min.X, label.Bounds.Max.Y);
        return
        [
            .. from line in label.Layout.Lines
               from x in new[] { line.Left + Tolerance, line.Left + line.Width / 2, line.Left + line.Width - Tolerance }
               select FindCover(label, label.LocalToCanvas(corner + new Vector2(x, LetterMiddle * label.Layout.FontSize - line.Baseline)), drawnNodes),
        ];
    }

    static Node? FindCover(Label label, Vector2 point, List<Node> drawnNodes) =>
        label.Stage!.Pointer.HitTest(point) is { } top && !label.IsSelfOrDescendantOf(top) && drawnNodes.IndexOf(top) > drawnNodes.IndexOf(label) ? top : null;

    static int GetZIndex(Node node)
    {
        for (var ancestor = node; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor.ZIndex is { } zIndex)
                return zIndex;
        return 0;
    }

    static bool IsFaint(Node node)
    {
        var alpha = 1f;
        for (var ancestor = node; ancestor is not null; ancestor = ancestor.Parent)
            alpha *= ancestor.Alpha;
        return alpha <= .3f;
    }

    static string? FindOverflow(Label label, Rect letterArea)
    {
        var layout = label.Layout;
        if (layout.IsTruncated && !IsWrittenByPlayer(label))
            return "is cut off";
        if (!IsWrittenByPlayer(label) && layout.Lines.Skip(1).Any(line => BreaksWord(layout.Text, line.Start)))
            return "breaks a word in two";
        if (layout.Size.X > label.Size.X + Tolerance)
            return $"is {layout.Size.X - label.Size.X:0} units wider than its node";
        // Lines are higher than their letters, so a little overflow does no harm.
        if (layout.Size.Y > label.Size.Y + Tolerance + layout.FontSize / 3)
            return $"is {layout.Size.Y - label.Size.Y:0} units higher than its node";
        var window = label.Stage!.WindowArea;
        var isInWindow = window.Contains(letterArea.Min + new Vector2(Tolerance)) && window.Contains(letterArea.Max - new Vector2(Tolerance));
        if (!isInWindow && label.FindAncestor<ScrollArea>() is null && label.FindAncestor<IScrollsWithWorld>() is null)
            return "extends beyond the window";
        for (var ancestor = label.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is ScrollArea)
                return null;
            if (ancestor.PointerIfAny is not { TakesPress: true } && !ancestor.ClipsChildren)
                continue;
            // Contains instead of Bounds, because a button may be larger than its picture.
            var (left, right) = (letterArea.Min.X + Tolerance, letterArea.Max.X - Tolerance);
            return ancestor.Contains(new(left, letterArea.Center.Y)) && ancestor.Contains(new(right, letterArea.Center.Y))
                ? null
                : $"is wider than its {ancestor.Name}";
        }
        return null;
    }

    /// <summary>Texts of players have no markup. Their length can't be planned, so they may be small, cut off or broken anywhere.</summary>
    static bool IsWrittenByPlayer(Label label) => !label.Style.Markup;

    static bool BreaksWord(string text, int lineStart) =>
        text[lineStart - 1] is not ('\n' or '\r') && !LineBreakRules.IsAllowed(text, lineStart);

    /// <summary>The font size in canvas units, after all scaling.</summary>
    static float GetFontSize(Label label) => Vector2.TransformNormal(new(0, label.Layout.FontSize), label.ToCanvas).Length();

    static bool IsInView(Label label, Rect letterArea)
    {
        for (var ancestor = label.Parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor.ClipsChildren && !(ancestor.Contains(letterArea.Min) && ancestor.Contains(letterArea.Max)))
                return false;
        var window = label.Stage!.WindowArea;
        return letterArea.Max.X > window.Min.X && letterArea.Min.X < window.Max.X && letterArea.Max.Y > window.Min.Y && letterArea.Min.Y < window.Max.Y;
    }

    static bool Overlap(Rect first, Rect second) =>
        Math.Min(first.Max.X, second.Max.X) - Math.Max(first.Min.X, second.Min.X) > Tolerance
        && Math.Min(first.Max.Y, second.Max.Y) - Math.Max(first.Min.Y, second.Min.Y) > Tolerance;

    /// <summary>The area from the top of the capitals in the first line to the baseline of the last one.</summary>
    static Rect GetLetterArea(Label label)
    {
        var layout = label.Layout;
        var (left, right) = (layout.Lines.Min(line => line.Left), layout.Lines.Max(line => line.Left + line.Width));
        var (top, bottom) = (layout.Lines[0].Baseline - CapitalHeight * layout.FontSize, layout.Lines[^1].Baseline);
        var corner = new Vector2(label.Bounds.Min.X, label.Bounds.Max.Y);
        return label.GetCanvasBounds(corner + new Vector2(left, -bottom), corner + new Vector2(right, -top));
    }

    static string Describe(Label label) => $"\"{label.Text}\"" + (label.Parent is { Parent: not null } parent ? $" in {parent.Name}" : "");
}
