namespace Brindlefog;

/// <summary>
/// Plays a reset: the hourglass takes in the losses and turns over, fog crosses the valley, and souls fly out of the altar.
/// Destroys itself at the end.
/// </summary>
public sealed class ResetAnimation : Node
{
    /// <summary>The width of the fog's front, and of its end. The window fits between them.</summary>
    const float FogEdgeWidth = 1300;

    const int MaxSouls = 20;

    /// <summary>Relative to the middle of the window's upper edge.</summary>
    static readonly Vector2 glassPosition = new(0, -502);

    /// <summary>Where the losses appear, relative to the glass.</summary>
    static readonly Vector2[] lossPositions = [new(-560, 200), new(-560, 50), new(520, 230), new(440, -90)];

    static readonly SKColor fogColor = new(0xffe2d8fa);

    readonly Node altar;
    readonly Image glass;
    readonly LightRays rays = new() { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = glassPosition, Tint = ButtonColor.Green.Light, IgnoresPointer = true };
    readonly Node fog;
    readonly Node[] losses;
    readonly int souls;

    /// <param name="losses">Two texts that say what the player loses.</param>
    public ResetAnimation(IEnumerable<string> losses, int souls)
    {
        this.souls = souls;
        this.losses =
        [
            .. losses.Select(loss => new DynamicFont(FontStyle.Title1) { FontSize = 72, Color = Palette.Warning, Text = loss }),
            new Image("map#mainraid") { Size = new(220, 180), Fit = PictureFit.Within },
            new Icon("up", 110),
        ];

        this.Fill();
        // The player can't click anything until it is over. Without a layer, the sign of the main raid would still take clicks and keys.
        BlocksPointer = true;
        ZIndex = Layers.PageSnapshot - 1;
        altar = new Node
        {
            Children =
            [
                new Backdrop(ResetUI.Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff3d3176) },
                rays,
                (glass = new Image("reset/hourglass") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = glassPosition, Size = new(608) }),
                .. this.losses,
            ],
        };
        altar.Fill();
        Children = [altar, fog = new FogBank { PinnedTo = Anchors.BottomRight, Pivot = Vector2.Zero }];
    }

    /// <summary>Also outside of the window, otherwise the Tab key could reach the houses there.</summary>
    public override bool Contains(Vector2 canvasPoint) => true;

    protected override void OnActivated()
    {
        var distance = Stage!.WindowArea.Size.X + FogEdgeWidth;
        rays.Pulse();
        foreach (var (index, loss) in losses.Index())
            AnimateLoss(loss, lossPositions[index], .1 * index);
        new Sequence(this)
            .Append(glass.ScaleTo(1.08f, .3, Ease.OutBack))
            // Not quite half a turn, so that the direction is always the same.
            .Append(glass.RotateTo(179.9f, .55, Ease.InOutQuad))
            .Append(fog.MoveXTo(-distance, .7, Ease.InOutQuad))
            // The fog hides the whole window now.
            .Call(() => altar.Active = false)
            // Far enough for the end of the fog to leave the window, too.
            .Append(fog.MoveXTo(-2 * distance - FogEdgeWidth, .8, Ease.OutQuad))
            .Call(AnimateSouls)
            .Then(Destroy)
            .Start();
    }

    void AnimateLoss(Node loss, Vector2 offset, double delay)
    {
        (loss.PinnedTo, loss.Pivot, loss.Position, loss.Scale) = (Anchors.Top, new(.5f), glassPosition + offset, Vector2.Zero);
        new Sequence(loss) { Delay = delay }
            .Append(loss.ScaleTo(1, .2, Ease.OutBack)).Join(loss.RotateTo(offset.X < 0 ? 9 : -9, .2))
            .Append(loss.MoveTo(glassPosition, .4, Ease.InQuad)).Join(loss.ScaleTo(.1f, .4, Ease.InQuad))
            .Then(() => loss.Active = false)
            .Start();
    }

    /// <summary>The souls fly from the altar to the player's balance.</summary>
    void AnimateSouls()
    {
        var altarOnMap = Stage!.Root.FindDescendants<MapBuildingButton>(onlyActive: true).FirstOrDefault(house => house.ViewModel.Building == MapBuilding.Reset);
        if (altarOnMap is not null)
            Stage.Root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault()?.AnimateSoulIncrease(altarOnMap, Math.Min(souls, MaxSouls));
    }

    /// <summary>The same picture at both ends, mirrored at the second one.</summary>
    sealed class FogBank : Node
    {
        readonly Picture picture = Pictures.Get("reset/fog");

        public FogBank()
        {
            Size = new(Stage.MaxWidth + 2 * FogEdgeWidth, Stage.Height);
            IgnoresPointer = true;
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            // Overlaps both ends by 2, so that no gap shows. The window can be higher than the canvas.
            canvas.DrawRect(FogEdgeWidth - 2, -Stage.Height, Size.X - 2 * FogEdgeWidth + 4, 3 * Stage.Height, Paints.Fill(fogColor));
            picture.Paint(canvas, new SKRect(0, 0, FogEdgeWidth, Stage.Height));
            canvas.Scale(-1, 1, Size.X / 2, 0);
            picture.Paint(canvas, new SKRect(0, 0, FogEdgeWidth, Stage.Height));
        }
    }
}
