namespace Brindlefog;

/// <summary>The shelf of the shop, with items in two rows or offers in one. Empty compartments show a picture.</summary>
sealed class ShopShelf : Layout
{
    const int Rows = 2;
    const float ItemGap = 12, OfferGap = 24;

    static readonly Vector2 step = new(326, 394);
    static readonly Picture[] emptyPictures = [Pictures.Get("shop/shelf-empty"), Pictures.Get("shop/shelf-candle"), Pictures.Get("shop/shelf-eyes")];

    /// <summary>Width of the visible part.</summary>
    public float VisibleWidth { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Whether it shows offers instead of items.</summary>
    public bool HasOffers { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>The daily special takes two.</summary>
    int UsedSlots => ArrangedChildren.Count + (HasDailySpecial ? 1 : 0);

    int Columns => Math.Max((UsedSlots + Rows - 1) / Rows, (int)MathF.Ceiling(VisibleWidth / step.X));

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
        ? new(ArrangedChildren.Count * (SpecialShopItemUI.DesignSize.X + OfferGap) - OfferGap, SpecialShopItemUI.DesignSize.Y)
        : new(Columns * step.X - ItemGap, Rows * step.Y);

    protected override void Arrange(Vector2 space)
    {
        var slot = 0;
        foreach (var child in ArrangedChildren)
        {
            if (HasOffers)
            {
                Put(child, slot++ * (SpecialShopItemUI.DesignSize.X + OfferGap), 0, SpecialShopItemUI.DesignSize);
                continue;
            }
            var position = GetSlotPosition(slot);
            Put(child, position.X, position.Y, child is DailySpecialShopItemUI ? DailySpecialShopItemUI.DesignSize : ShopItemUI.DesignSize);
            slot += child is DailySpecialShopItemUI ? 2 : 1;
        }
    }

    /// <summary>Slots go column by column, but row by row below the daily special, so that a narrow window shows the first items.</summary>
    Vector2 GetSlotPosition(int slot) =>
        step * (HasDailySpecial && slot < 2 * Rows ? new Vector2(slot % 2, slot / 2) : new(slot / Rows, slot % Rows));

    protected override void OnDraw(DrawContext context)
    {
        if (HasOffers)
            return;
        for (var slot = UsedSlots; slot < Rows * Columns; slot++)
        {
            var (picture, position) = (emptyPictures[slot % emptyPictures.Length], GetSlotPosition(slot));
            picture.Paint(context.Canvas, SKRect.Create(Padding.Left + position.X, Padding.Top + position.Y, picture.Size.X, picture.Size.Y), context.Alpha);
        }
    }
}
