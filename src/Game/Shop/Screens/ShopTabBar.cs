namespace Brindlefog;

/// <summary>The tabs of the shop. They are narrower if there is little space.</summary>
sealed class ShopTabBar : Layout
{
    const float MaxTabWidth = 208;

    public ShopTabBar() => Gap = 9;

    protected override Vector2 MeasureChildren(float width) => new(width, ShopTabButton.DefaultHeight);

    protected override void Arrange(Vector2 space)
    {
        var count = ArrangedChildren.Count;
        var width = MathF.Min(MaxTabWidth, (space.X + Gap) / Math.Max(1, count) - Gap);
        var left = 0f;
        foreach (var tab in ArrangedChildren)
        {
            Put(tab, left, 0, new(width, ShopTabButton.DefaultHeight));
            left += width + Gap;
        }
    }
}
