namespace Brindlefog;

/// <summary>
/// The intro: eyes in the dark, until a lamp is lit and shows the bathtub. It ends with the picture of the loading screen and the game's
/// name. The game loads meanwhile. A click, Escape, or something that the player should see ends the intro early.
/// </summary>
public sealed class SplashController : Node
{
    const float StartScale = 1.36f;

    /// <summary>Seconds. A shorter intro would only be a confusing flash.</summary>
    const double MinDuration = 1;

    static readonly Vector2 startPosition = new(-78, 63);

    readonly FogSea sea = new() { Darkness = 1, Scale = new(StartScale), Position = startPosition };
    readonly Node lamplight = new Lamplight();
    readonly GameTitle title = new() { Alpha = 0 };
    readonly EyesInTheDark[] eyes;
    Sequence? sequence;
    double startedAt;
    bool isOver;

    public SplashController()
    {
        this.Fill();
        HasGroupOpacity = true;
        ZIndex = Layers.Splash;
        BlocksPointer = true;
        Pointer.Down = _ => isOver = true;
        sea.Tub.IsVisible = lamplight.IsVisible = false;
        eyes = [.. sea.Tub.Passengers.Select(passenger => new EyesInTheDark(passenger, StartScale))];
        Children = [sea, lamplight, title, .. eyes];
    }

    /// <summary>Called when the screen behind the intro becomes visible.</summary>
    public Action? NextScreenShown { get; set; }

    /// <summary>Whether there is something behind the intro that the player should see now.</summary>
    public Func<bool> ShouldEndEarly { get; init; } = () => false;

    /// <summary>Whether there is anything to see behind the intro yet. Until then it stays, because a slow computer may load for longer.</summary>
    public Func<bool> HasNextScreen { get; init; } = () => true;

    protected override void OnCreated()
    {
        startedAt = Stage!.Loop.RealTime;
        sequence = new Sequence(this).Wait(.2);
        foreach (var pair in eyes)
            sequence.Append(pair.Open()).Wait(.03);
        sequence.Wait(.25);
        var start = sequence.Duration;
        foreach (var pair in eyes)
            sequence.Insert(start, pair.LookAtTheOthers());
        sequence.Wait(.15).Call(LightLamp).Wait(.8);
        start = sequence.Duration;
        sequence.Insert(start, Tween.To(() => sea.Darkness, value => sea.Darkness = value, 0, .9, Ease.InOutSine, this))
            .Insert(start, lamplight.FadeTo(0, .8))
            .Insert(start, sea.ScaleTo(1, 1.1, Ease.InOutCubic))
            .Insert(start, sea.MoveTo(Vector2.Zero, 1.1, Ease.InOutCubic))
            .Insert(start + .7, title.FadeTo(1, .4))
            .Wait(1.3)
            .Then(() => isOver = true);
        sequence.Start();
    }

    protected override void OnUpdate()
    {
        isOver |= Stage!.Keyboard.BackWasReleased || Stage.Loop.RealTime - startedAt >= MinDuration && ShouldEndEarly();
        if (isOver && HasNextScreen())
            End();
    }

    void LightLamp()
    {
        Sounds.Play("ClickOpen");
        sea.Tub.IsVisible = lamplight.IsVisible = true;
        foreach (var pair in eyes)
            pair.FadeTo(0, .1);
    }

    void End()
    {
        // It is fading out already.
        if (!BlocksPointer)
            return;
        BlocksPointer = false;
        IgnoresPointer = true;
        NextScreenShown?.Invoke();
        sequence?.Stop();
        this.FadeTo(0, .4).Then(Destroy);
    }

    /// <summary>Darkens everything far from the lamp.</summary>
    sealed class Lamplight : Node
    {
        const float GlowRadius = 760;

        /// <summary>Position of the lamp in the enlarged picture, from the middle of the window.</summary>
        static readonly Vector2 lamp = new(687, -227);

        readonly SKShader dark = SKShader.CreateRadialGradient(
            new SKPoint(0, 0), 1800, [new(0x00000000), new(0x50000000), new(0xd0000000), new(0xf4000000)], [.12f, .35f, .8f, 1], SKShaderTileMode.Clamp);

        readonly SKShader glow = SKShader.CreateRadialGradient(
            new SKPoint(0, 0), GlowRadius, [new(0x60ffc83d), new(0x30a86a2a), new(0x00a86a2a)], [0, .35f, 1], SKShaderTileMode.Clamp);

        public Lamplight()
        {
            PinnedTo = Anchors.Center;
            Position = lamp;
            Size = Vector2.Zero;
            IgnoresPointer = true;
        }

        protected override void OnDraw(DrawContext context)
        {
            var reach = 2 * MathF.Max(Stage!.WindowArea.Size.X, Stage.WindowArea.Size.Y);
            context.Canvas.DrawRect(new SKRect(-reach, -reach, reach, reach), Paints.Shaded(dark, context.Alpha));
            context.Canvas.DrawCircle(0, 0, GlowRadius, Paints.Shaded(glow, context.Alpha));
        }

        protected override void OnDestroyed()
        {
            dark.Dispose();
            glow.Dispose();
        }
    }
}
