namespace Brindlefog;

/// <summary>Places a slot at the left, and the list of minions for it at the right. A narrow window shrinks the slot.</summary>
public sealed class WorkplaceLayout : Layout
{
    /// <summary>The width of the left side, before it shrinks.</summary>
    public const float PlaceWidth = 700;

    const float Narrow = 1700;

    readonly Node place, list;

    public WorkplaceLayout(Node place, Node list)
    {
        (this.place, this.list) = (place, list);
        PinnedTo = Anchors.Fill;
        place.Pivot = new(0);
        Children = [place, list];
    }

    protected override Vector2 MeasureChildren(float width) => default;

    protected override void Arrange(Vector2 room)
    {
        var scale = room.X < Narrow ? .78f : 1;
        place.Scale = new(scale);
        Put(place, 0, room.Y - FixedLayout.DesignSize.Y, FixedLayout.DesignSize with { X = PlaceWidth });
        var left = PlaceWidth * scale;
        Put(list, left, 140, new(room.X - left - 30, room.Y - 164));
    }
}
