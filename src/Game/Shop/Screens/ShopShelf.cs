namespace Brindlefog;

/// <summary>The shelf of the shop, with items in two rows or offers in one. Empty compartments show a picture.</summary>
sealed class ShopShelf : Layout
{
    const int Rows = 2;

    static readonly Vector2 step = new(326, 394);
    static readonly Picture[] empty = [Pictures.Get("shop/shelf-empty"), Pictures.Get("shop/shelf-candle"), Pictures.Get("shop/shelf-eyes")];

    /// <summary>Width of the visible part.</summary>
    public float VisibleWidth { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Whether it shows offers instead of items.</summary>
    public bool HasOffers { get; set => SetAndRemeasure(ref field, value); }

    int Holes => ArrangedChildren.Count + (HasDailySpecial ? 1 : 0);

    int Columns => Math.Max((Holes + Rows - 1) / Rows, (int)MathF.Ceiling(VisibleWidth / step.X));

    bool HasDailySpecial
    {
        get
        {
            foreach (var child in ArrangedChildren)
                if (child is DailySpecialShopItemUI)
                    return true;
            return false;
        }
    }

    protected override Vector2 MeasureChildren(float width) => HasOffers
        ? new(ArrangedChildren.Count * (SpecialShopItemUI.DesignSize.X + 24) - 24, SpecialShopItemUI.DesignSize.Y)
        : new(Columns * step.X - 12, Rows * step.Y);

    protected override void Arrange(Vector2 room)
    {
        var place = 0;
        foreach (var child in ArrangedChildren)
        {
            if (HasOffers)
            {
                Put(child, place++ * (SpecialShopItemUI.DesignSize.X + 24), 0, SpecialShopItemUI.DesignSize);
                continue;
            }
            var hole = Hole(place);
            Put(child, hole.X, hole.Y, child is DailySpecialShopItemUI ? DailySpecialShopItemUI.DesignSize : ShopItemUI.DesignSize);
            place += child is DailySpecialShopItemUI ? 2 : 1;
        }
    }

    /// <summary>Column by column, but row by row below the daily special. So the first items are visible in a narrow window.</summary>
    Vector2 Hole(int place) => step * (HasDailySpecial && place < 2 * Rows ? new Vector2(place % 2, place / 2) : new(place / Rows, place % Rows));

    protected override void OnDraw(DrawContext context)
    {
        if (HasOffers)
            return;
        for (var place = Holes; place < Rows * Columns; place++)
        {
            var (picture, hole) = (empty[place % empty.Length], Hole(place));
            picture.Paint(context.Canvas, SKRect.Create(Padding.Left + hole.X, Padding.Top + hole.Y, picture.Size.X, picture.Size.Y), context.Alpha);
        }
    }
}
