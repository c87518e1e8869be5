namespace Brindlefog;

/// <summary>The glass turns over, and the fog rolls over the valley from the right to the left. Nobody keeps it: it ends by itself.</summary>
public sealed class ResetEffect : Node
{
    /// <summary>Of its front, and of its end.</summary>
    const float FogWidth = 1300;

    static readonly SKColor fogColor = new(0xffe2d8fa);

    readonly Node altar;
    readonly Image glass;
    readonly LightRays rays = new() { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -502), Tint = PillowColor.Green.Light, LetsPointerThrough = true };
    readonly Node fog;

    public ResetEffect()
    {
        this.Fill();
        // Nobody presses anything in a world that is just going.
        BlocksPointer = true;
        altar = new Node
        {
            Children =
            [
                new Backdrop("reset/place") { Above = new(0xff191129), Below = new(0xff3d3176) },
                rays,
                (glass = new Image("reset/hourglass") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -502), Size = new(608) }),
            ],
        };
        altar.Fill();
        Children = [altar, fog = new FogBank { PinnedTo = Anchors.BottomRight, Pivot = Vector2.Zero }];
    }

    protected override void OnActivated()
    {
        var covered = Stage!.WindowArea.Size.X + FogWidth;
        rays.Announce();
        new Sequence(this)
            .Append(glass.ScaleTo(1.08f, .3, Ease.OutBack))
            .Append(glass.RotateTo(179.9f, .55, Ease.InOutQuad))
            .Append(fog.MoveXTo(-covered, .7, Ease.InOutQuad))
            .Call(() => altar.Active = false)
            .Append(fog.MoveXTo(-2 * covered - FogWidth, .8, Ease.OutQuad))
            .Then(Destroy)
            .Start();
    }

    /// <summary>It yawns at its front, and its end looks like its beginning.</summary>
    sealed class FogBank : Node
    {
        readonly Picture picture = Pictures.Get("reset/fog");

        public FogBank()
        {
            Size = new(Stage.LargestWidth + 2 * FogWidth, Stage.Height);
            LetsPointerThrough = true;
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            canvas.DrawRect(FogWidth - 2, -Stage.Height, Size.X - 2 * FogWidth + 4, 3 * Stage.Height, Paints.Fill(fogColor));
            picture.Paint(canvas, new SKRect(0, 0, FogWidth, Stage.Height), 1);
            canvas.Scale(-1, 1, Size.X / 2, 0);
            picture.Paint(canvas, new SKRect(0, 0, FogWidth, Stage.Height), 1);
        }
    }
}
