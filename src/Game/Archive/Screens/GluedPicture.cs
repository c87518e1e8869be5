/*
 * Shows an owned minion as a coloured figure before its faction's background, or an unowned one as
 * a silhouette on plain paper. The constructor builds the fixed tree once; Show then fills in
 * number, stars, look and cursor for each minion and replaces the figure. A click runs Cheer,
 * which acts on the figure that the last Show left.
 */
namespace Brindlefog;

/// <summary>The picture of a minion in its home, glued into the book. A click makes the minion cheer.</summary>
sealed class GluedPicture : Node
{
    /// <summary>How far the tag with the minion's number sticks out at the left.</summary>
    public const float TagOverhang = 38;

    public static readonly Vector2 DesignSize = new(640, 560);

    static readonly SKColor silhouetteColor = new(0xff8b552e);
    static readonly Vector2 figureSize = new(470, 440);

    readonly Node window = new() { ClipsChildren = true, IgnoresPointer = true };
    readonly Image background = new() { IgnoresPointer = true, Fit = PictureFit.Cover };
    readonly Node paper = new Paper();
    readonly Portrait silhouette = new()
    {
        SilhouetteColor = silhouetteColor, PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0), Position = new(0, 30), Size = figureSize,
    };
    readonly DynamicFont number;
    readonly Icon[] stars;
    /// <summary>
    /// Null before the first Show and while an unowned minion is shown, so a click then does
    /// nothing.
    /// </summary>
    FigureNode? figure;

    public GluedPicture()
    {
        Size = DesignSize;
        window.Fill(30, 30, 30, 30);
        background.Fill();
        paper.Fill();
        window.Children = [background, paper, silhouette];
        var plate = new Image("archive/plate") { IgnoresPointer = true };
        plate.Fill();
        Children =
        [
            new Node
            {
                // Window and plate tilt together, and so does the figure that Show adds to the
                // window; tag and stars are siblings and stay straight.
                PinnedTo = Anchors.Fill, Rotation = -1.2f, IgnoresPointer = true,
                Children = [window, plate],
            },
            new Image("archive/tag")
            {
                PinnedTo = Anchors.TopLeft, Position = new(-TagOverhang, 24), Size = new(148, 95), IgnoresPointer = true,
                Children = [(number = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = 50, PinnedTo = Anchors.Center, Position = new(6, 2) })],
            },
            .. stars = [CreateStar(-50), CreateStar(-134)],
        ];
        Pointer.Click = _ => Cheer();

        static Icon CreateStar(float x) => new("star", 96) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(x, -38), IgnoresPointer = true };
    }

    public void Show(AvatarConfig avatar, bool isOwned)
    {
        number.Text = ArchiveOverviewItemUI.VM.NumberOf(avatar);
        // Star i needs a level above i: level 1 lights only the star at -50, level 2 also the one
        // at -134.
        for (var i = 0; i < stars.Length; i++)
            stars[i].Active = i < avatar.EvolutionLevel;
        (background.Active, paper.Active, silhouette.Active) = (isOwned, !isOwned, !isOwned);
        background.Picture = Pictures.Get("portraits/" + Icon.NameOf(avatar.Faction));
        var look = Figures.Find(avatar.Name, avatar.EvolutionLevel);
        silhouette.Look = look;
        // Each Show makes a new node, so without this the figures of earlier minions would pile up
        // in the window.
        figure?.Destroy();
        figure = !isOwned ? null : new FigureNode(look)
        {
            PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0), Position = new(0, 30), Size = figureSize, IgnoresPointer = true,
        };
        window.Add(figure);
        Pointer.Cursor = isOwned ? PointerCursor.Hand : PointerCursor.Arrow;
    }

    void Cheer()
    {
        // Cheering plays once; the queued idle animation takes over when it ends, so the figure
        // doesn't stop in its last pose.
        figure?.Figure.Play("cheer", loops: false);
        figure?.Figure.Queue("idle");
    }

    /// <summary>The background of a silhouette.</summary>
    sealed class Paper : Node
    {
        public Paper() => IgnoresPointer = true;

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.VerticalGradient(new(0xffe0c592), new(0xffc9a878), 0, Size.Y, context.Alpha));
        }
    }
}
