/*
 * Shows the picture with the name on a plate to its right and reacts as one button. The name label
 * is shared: display receives it as PlayerNameText, NamePlate takes its own width from it, and
 * Contains uses the same width for the clickable area.
 */
namespace Brindlefog;

/// <summary>The player's picture and name. A click opens the profile.</summary>
sealed class PlayerBadge : Button
{
    const float PictureSize = 124;

    readonly PressAnimation pressAnimation;
    readonly PublicProfileDisplay display;
    /// <summary>
    /// Markup is off, so a name that looks like markup is shown as typed.
    /// </summary>
    readonly DynamicFont name = new(FontStyle.Button)
    {
        HasOutline = false, Markup = false, Shrinks = true, MaxSize = new(270, 60),
        PinnedTo = Anchors.Left, Position = new(PictureSize + 12, 1), IgnoresPointer = true,
    };

    public PlayerBadge(Action clicked)
    {
        pressAnimation = new(this);
        Size = new(PictureSize);
        Clicked = clicked;
        // The plate comes first, so that it is drawn behind the picture and the name.
        Children = [new NamePlate(this), display = new PublicProfileDisplay(PictureSize) { PlayerNameText = name, IsOwn = true, PinnedTo = Anchors.Left }, name];
    }

    public void Show(PublicProfileData profile) => display.Show(profile);

    /// <summary>The name is clickable as well.</summary>
    public override bool Contains(Vector2 canvasPoint)
    {
        // Size covers only the picture. With a name 200 wide, the clickable width is 124 + 200 +
        // 30 = 354.
        var point = CanvasToChild(canvasPoint);
        return point.Y >= Bounds.Min.Y && point.Y <= Bounds.Max.Y
            && point.X >= Bounds.Min.X && point.X <= Bounds.Min.X + PictureSize + name.Size.X + 30;
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged() => pressAnimation.Update();

    /// <summary>
    /// Only the picture scales: to 1.05 at a hover amount of 1, and down to 0.99 if the press
    /// amount is 1 as well.
    /// </summary>
    protected override void OnDraw(DrawContext context) => display.Scale = new(1 - .06f * pressAnimation.PressAmount + .05f * pressAnimation.HoverAmount);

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
            var width = PictureSize / 2 + owner.name.Size.X + 40;
            canvas.DrawShadow(PictureSize / 2, 37, width, 60, 24);
            canvas.DrawOutlinedBox(PictureSize / 2, 32, width, 60, 24, Palette.Ground.Lerp(Palette.PanelEdge, .5f * owner.pressAnimation.HoverAmount));
            canvas.DrawRoundRect(PictureSize / 2 + 6, 38, width - 12, 48, 18, 18, Paints.Stroke(Palette.PanelEdge, 4));
        }
    }
}
