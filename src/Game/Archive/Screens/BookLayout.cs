namespace Brindlefog;

/// <summary>
/// Lays out the open book. A narrow window shows the whole right page and as much of the left one as fits; the picture and the name shrink
/// with it.
/// </summary>
sealed class BookLayout : Layout
{
    const float Top = 128;

    /// <summary>Where the left page begins and ends, from the left edge of the book.</summary>
    const float PageLeft = 62, Spine = 800;

    /// <summary>Space right of the book for the index tabs and the arrow.</summary>
    const float SpaceBeside = 160;

    /// <summary>Space that the arrow for the previous page needs left of the book.</summary>
    const float SpaceForPrevious = 130;

    /// <summary>The width that the picture and its tag need on the left page. With less, they shrink.</summary>
    const float FullPictureSpace = 690;

    static readonly Vector2 bookSize = new(1600, 940);

    readonly Image cover = new("archive/catalogue") { IgnoresPointer = true };
    readonly Image librarian = new("archive/librarian") { IgnoresPointer = true };

    public required IndexTab StatsTab { get; init; }

    public required IndexTab SpecialsTab { get; init; }

    public required Node Picture { get; init; }

    public required Node Title { get; init; }

    /// <summary>Rarity, faction and type.</summary>
    public required Node Icons { get; init; }

    public required Node Stats { get; init; }

    public required Node Specials { get; init; }

    public required PageTurn PageTurn { get; init; }

    public required Node Previous { get; init; }

    public required Node Next { get; init; }

    public BookLayout Build()
    {
        this.Fill();
        Children = [SpecialsTab, StatsTab, cover, Picture, Title, Icons, Stats, Specials, PageTurn, librarian, Previous, Next];
        return this;
    }

    protected override Vector2 MeasureChildren(float width) => default;

    protected override void Arrange(Vector2 space)
    {
        var left = MathF.Min((space.X - bookSize.X) / 2, space.X - bookSize.X - SpaceBeside);
        Put(cover, left, Top, bookSize);
        Put(StatsTab, left + 1544, Top + 106, IndexTab.DesignSize);
        Put(SpecialsTab, left + 1544, Top + 246, IndexTab.DesignSize);

        var (visibleLeft, visibleRight) = (MathF.Max(0, left + PageLeft), left + Spine);
        var scale = MathF.Min(1, (visibleRight - visibleLeft - 16) / FullPictureSpace);
        var tagToMiddle = GluedPicture.TagOverhang + GluedPicture.DesignSize.X / 2;
        // Near the middle of the visible part of the page, but far enough to the right that the tag isn't cut off.
        var middle = MathF.Max((visibleLeft + visibleRight) / 2 - 14 * scale, visibleLeft + 8 + tagToMiddle * scale);
        var pictureBottom = Top + 82 + GluedPicture.DesignSize.Y * scale;
        PutCentered(Picture, new(middle, (Top + 82 + pictureBottom) / 2), GluedPicture.DesignSize, scale);
        PutCentered(Title, new(middle, pictureBottom + 28 * scale), new(490, 98), MathF.Max(scale, .75f));
        PutCentered(Icons, new(middle, pictureBottom + 138 * MathF.Max(scale, .85f)), new(480, 72));

        PutShrunk(Stats, left + 850, Top + 74, new(616, 700));
        PutShrunk(Specials, left + 843, Top + 58, new(672, 715));
        Put(PageTurn, left + Spine, Top + 40, PageTurn.DesignSize);
        Put(librarian, left + 1512, 852, new(216, 240));

        // If there is no space beside the book, the arrow for the previous page is at the lower edge of the page.
        var isBeside = left > SpaceForPrevious;
        PutCentered(Previous, isBeside ? new(left - 68, 597) : new(visibleLeft + 66, 972), Previous.Measure());
        PutCentered(Next, new(left + bookSize.X + (isBeside ? 68 : 84), 597), Next.Measure());
    }

    /// <summary>Shrinks what is too high for a page. The page's lower corner is missing, so the text ends above it.</summary>
    void PutShrunk(Node text, float x, float y, Vector2 space)
    {
        var scale = 1f;
        while (scale > .6f && text.Measure(space.X / scale).Y * scale > space.Y)
            scale -= .03f;
        (text.Pivot, text.Scale) = (new(0, 1), new(scale));
        Put(text, x, y, space / scale);
    }

    void PutCentered(Node node, Vector2 center, Vector2 size, float scale = 1)
    {
        node.Scale = new(scale);
        Put(node, center.X - size.X / 2, center.Y - size.Y / 2, size);
    }
}
