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
        var plan = MakePlan(width);
        var size = new Vector2(plan.Gaps, 0);
        foreach (var child in ArrangedChildren)
        {
            var wanted = child.Measure(plan.RoomOf(child));
            size = new(size.X + wanted.X, Math.Max(size.Y, wanted.Y));
        }
        return size;
    }

    protected override void Arrange(Vector2 room)
    {
        var plan = MakePlan(room.X);
        var gap = Gap;
        var left = 0f;
        if (plan.Growing == 0 && Justify == Alignment.Stretch && plan.Count > 1)
            gap += Math.Max(0, plan.Free) / (plan.Count - 1);
        else if (plan.Growing == 0)
            left = AlignOffset(Justify, Math.Max(0, plan.Free), 0);

        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(plan.RoomOf(child));
            if (child.Grow > 0)
                size.X = plan.RoomOf(child);
            size.Y = HeightOf(child, size.Y, room.Y, Align);
            Put(child, left, AlignOffset(Align, room.Y, size.Y), size);
            left += size.X + gap;
        }
    }

    Plan MakePlan(float width)
    {
        var plan = new Plan { Width = width };
        var used = 0f;
        var widest = 0f;
        foreach (var child in ArrangedChildren)
        {
            plan.Count++;
            plan.Growing += child.Grow;
            if (child.Grow > 0)
                continue;
            var wanted = child.Measure(width).X;
            used += wanted;
            if (wanted > widest)
                (plan.Widest, widest) = (child, wanted);
        }
        plan.Gaps = Gap * Math.Max(0, plan.Count - 1);
        plan.Free = width - used - plan.Gaps;
        plan.WidestRoom = Math.Max(0, widest + Math.Min(0, plan.Free));
        return plan;
    }

    /// <summary>How a width is shared out among the children.</summary>
    struct Plan
    {
        public float Width;
        public int Count;
        public float Gaps;
        public float Growing;
        public float Free;
        public Node? Widest;
        public float WidestRoom;

        public readonly float RoomOf(Node child) =>
            child.Grow > 0 ? Math.Max(0, Free) * child.Grow / Growing
            : child == Widest && Free < 0 ? WidestRoom
            : Width;
    }
}
