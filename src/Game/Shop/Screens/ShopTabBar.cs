namespace Brindlefog;

/// <summary>The tabs of the shop. They are narrower if there is little room.</summary>
sealed class ShopTabBar : Layout
{
    const float Widest = 208;

    public ShopTabBar() => Gap = 9;

    protected override Vector2 MeasureChildren(float width) => new(width, 132);

    protected override void Arrange(Vector2 room)
    {
        var count = ArrangedChildren.Count;
        var width = MathF.Min(Widest, (room.X + Gap) / Math.Max(1, count) - Gap);
        var left = 0f;
        foreach (var sign in ArrangedChildren)
        {
            Put(sign, left, 0, new(width, 132));
            left += width + Gap;
        }
    }
}
