namespace Engine;

/// <summary>
/// Arranges children beside each other. Texts wrap; children with <see cref="Node.Grow"/> share the free width. If there is too
/// little, the widest child shrinks.
/// </summary>
public class Row : Layout
{
    public Row(float gap = 0) => Gap = gap;

    /// <summary>Vertical alignment of each child.</summary>
    public Alignment Align { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Horizontal alignment of all children together.</summary>
    public Alignment Justify { get; set => SetAndRemeasure(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var plan = CreatePlan(width);
        var size = new Vector2(plan.TotalGap, 0);
        foreach (var child in ArrangedChildren)
        {
            var requested = child.Measure(plan.WidthFor(child));
            size = new(size.X + requested.X, Math.Max(size.Y, requested.Y));
        }
        return size;
    }

    protected override void Arrange(Vector2 space)
    {
        var plan = CreatePlan(space.X);
        var gap = Gap;
        var left = 0f;
        if (plan.TotalGrow == 0 && Justify == Alignment.Stretch && plan.Count > 1)
            gap += Math.Max(0, plan.FreeWidth) / (plan.Count - 1);
        else if (plan.TotalGrow == 0)
            left = AlignOffset(Justify, Math.Max(0, plan.FreeWidth), length: 0);

        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(plan.WidthFor(child));
            if (child.Grow > 0)
                size.X = plan.WidthFor(child);
            size.Y = HeightOf(child, size.Y, space.Y, Align);
            Put(child, left, AlignOffset(Align, space.Y, size.Y), size);
            left += size.X + gap;
        }
    }

    Plan CreatePlan(float width)
    {
        var plan = new Plan { Width = width };
        var usedWidth = 0f;
        var widestWidth = 0f;
        foreach (var child in ArrangedChildren)
        {
            plan.Count++;
            plan.TotalGrow += child.Grow;
            if (child.Grow > 0)
                continue;
            var requested = child.Measure(width).X;
            usedWidth += requested;
            if (requested > widestWidth)
                (plan.Widest, widestWidth) = (child, requested);
        }
        plan.TotalGap = Gap * Math.Max(0, plan.Count - 1);
        plan.FreeWidth = width - usedWidth - plan.TotalGap;
        plan.ShrunkWidth = Math.Max(0, widestWidth + Math.Min(0, plan.FreeWidth));
        return plan;
    }

    /// <summary>How a width is shared out among the children.</summary>
    struct Plan
    {
        public float Width;
        public int Count;
        public float TotalGap;
        public float TotalGrow;

        /// <summary>What the children with <see cref="Node.Grow"/> share. Negative if there is too little space.</summary>
        public float FreeWidth;

        public Node? Widest;

        /// <summary>The width of the widest child if there is too little space.</summary>
        public float ShrunkWidth;

        public readonly float WidthFor(Node child) =>
            child.Grow > 0 ? Math.Max(0, FreeWidth) * child.Grow / TotalGrow
            : child == Widest && FreeWidth < 0 ? ShrunkWidth
            : Width;
    }
}
