/*
 * Turns one package entry into a fixed tile. The constructor settles the rim colour, the layout
 * and the rarity icon from the content, and OnDraw then adds the rim on top of the plate at each
 * redraw.
 */
namespace Brindlefog;

/// <summary>One entry of a package's content, with a frame in the colour of its rarity.</summary>
sealed class PackageTile : Plate
{
    public const float DefaultWidth = 158;

    readonly SKColor rim;

    public PackageTile(PackageContent content)
    {
        Size = new(DefaultWidth, 178);
        IgnoresPointer = true;
        var hasBonus = content.BonusAmount.Length > 0;
        // An entry can allow several rarities. The purchase picks one of them at random.
        var hasOneRarity = BitOperations.IsPow2((int)content.Rarity);
        // A single flag is a power of two: 4 gets its rarity's colour, while 6 (4 + 2) gets the
        // neutral edge. So does 0, for which IsPow2 is false.
        rim = hasOneRarity ? RarityColor.Get(content.Rarity).Base : Palette.PanelEdge;
        Children =
        [
            new Icon(content.Icon, hasBonus ? 70 : 92) { PinnedTo = Anchors.Top, Position = new(0, hasBonus ? -12 : -24) },
            new DynamicFont(FontStyle.Digits)
            {
                FontSize = 32, Shrinks = true, Horizontal = HorizontalAlignment.Center,
                PinnedTo = Anchors.Bottom, Position = new(0, hasBonus ? 8 : 14), Size = new(142, hasBonus ? 84 : 44),
                Text = hasBonus ? $"{content.Amount}\n<color={PackageContent.Green}>{content.BonusAmount}</color>" : content.Amount,
            },
        ];
        if (hasOneRarity)
            Add(new Icon(Icon.NameOf(content.Rarity), 52) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(12, -12) });
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        // Inset by 9 on each side, so 140 wide at the default width, and faded together with the
        // tile.
        context.Canvas.DrawRoundRect(9, 9, Size.X - 18, Size.Y - 18, 14, 14, Paints.Stroke(rim.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));
    }
}
