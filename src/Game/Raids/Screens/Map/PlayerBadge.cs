/*
 * Show fills in the picture and the name, and the nested plate reads the name's current width
 * whenever it draws, so the plate fits the text without being told of a change.
 */
namespace Brindlefog;

/// <summary>Who is at home here: the player's picture, and the name behind it.</summary>
sealed class PlayerBadge : Node
{
    const float PictureSize = 124;

    readonly PlayerPicture picture = new(PictureSize) { IsOwn = true, PinnedTo = Anchors.Left };
    readonly DynamicFont name = new(FontStyle.Button)
    {
        HasOutline = false, Markup = false, Shrinks = true, MaxSize = new(270, 60), PinnedTo = Anchors.Left, Position = new(PictureSize + 12, 1),
    };

    public PlayerBadge()
    {
        // Covers the picture only; the name and its plate extend beyond the right edge.
        Size = new(PictureSize);
        LetsPointerThrough = true;
        Children = [new NamePlate(this), picture, name];
    }

    public void Show(PublicProfileData profile)
    {
        picture.Number = profile.ProfilePicture;
        name.Text = profile.DisplayName;
    }

    sealed class NamePlate : Node
    {
        readonly PlayerBadge owner;

        public NamePlate(PlayerBadge owner)
        {
            this.owner = owner;
            this.Fill();
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            // The plate starts at the picture's middle, x = 62, and ends 28 past the name: a name
            // 200 wide spans 136 to 336, the plate 62 to 364.
            var width = PictureSize / 2 + owner.name.Size.X + 40;
            canvas.Shadow(PictureSize / 2, 37, width, 60, 24);
            canvas.InkedBox(PictureSize / 2, 32, width, 60, 24, Palette.Ground);
            canvas.DrawRoundRect(PictureSize / 2 + 6, 38, width - 12, 48, 18, 18, Paints.Stroke(Palette.PanelEdge, 4));
        }
    }
}
