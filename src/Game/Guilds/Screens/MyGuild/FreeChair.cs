/*
 * Draws a faded chair and a caption on a translucent box, with nothing to set up or click.
 */
namespace Brindlefog;

/// <summary>Placeholder for a free member slot.</summary>
sealed class FreeChair : Node
{
    static readonly SKColor background = new(0x504b3358);

    public FreeChair()
    {
        Height = 126;
        // Needed before the image is created, because half the scaled width is subtracted from 78
        // to centre the chair there. A width of 100 gives an x of 28.
        var chairSize = Pictures.Get("guild/chair").Size * .8f;
        Children =
        [
            new Image("guild/chair") { Size = chairSize, Alpha = .5f, PinnedTo = Anchors.BottomLeft, Position = new(78 - chairSize.X / 2, -8) },
            new DynamicFont(FontStyle.DescriptionLight, LC.GUILD_OVERVIEW_FREE_CHAIR)
            {
                FontSize = 30, Alpha = .7f, Wrap = false, PinnedTo = Anchors.Left, Position = new(148, 0),
            },
        ];
    }

    protected override void OnDraw(DrawContext context) => context.Canvas.DrawBox(3, 3, Size.X - 6, Size.Y - 6, 20, background);
}
