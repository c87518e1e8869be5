namespace Brindlefog;

/// <summary>Places a slot at the left, and the list of minions for it at the right. A narrow window shrinks the slot.</summary>
public sealed class WorkplaceLayout : Layout
{
    /// <summary>The width of the left side, before it shrinks.</summary>
    public const float SlotWidth = 700;

    const float NarrowWidth = 1700;

    /// <summary>The space around the list.</summary>
    const float ListTop = 140, ListRight = 30, ListBottom = 24;

    readonly Node slot, list;

    public WorkplaceLayout(Node slot, Node list)
    {
        (this.slot, this.list) = (slot, list);
        PinnedTo = Anchors.Fill;
        slot.Pivot = new(0);
        Children = [slot, list];
    }

    protected override Vector2 MeasureChildren(float width) => default;

    protected override void Arrange(Vector2 space)
    {
        var scale = space.X < NarrowWidth ? .78f : 1;
        slot.Scale = new(scale);
        Put(slot, 0, space.Y - FixedLayout.DesignSize.Y, FixedLayout.DesignSize with { X = SlotWidth });
        var left = SlotWidth * scale;
        Put(list, left, ListTop, new(space.X - left - ListRight, space.Y - (ListTop + ListBottom)));
    }
}
