using System.Numerics;
using SkiaSharp;

namespace Brindlefog;

/// <summary>
/// Two eyes in the dark, until their owner finds the lantern. The game loads behind it; a click or a key gets it over with.
/// </summary>
public sealed class SplashController : WholeWindow
{
    const float GoblinSize = 4.5f;

    readonly Image eyes = Part("goblin_eyes");
    readonly Image goblin = Part("goblin");
    readonly Node lit;
    Sequence? show;

    public SplashController()
    {
        // Above the loading screen and whatever that has to say.
        Order = 40000;
        BlocksPointer = true;
        Pointer.Down = _ => Leave();
        eyes.Scale = new(1, 0);
        Children = [(lit = new Node { Anchors = Anchors.Fill, Alpha = 0, Children = [new Light(), goblin] }), eyes];
    }

    /// <summary>What lies below comes into sight.</summary>
    public Action? Leaving { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        show = new Sequence(this)
            .Wait(.35)
            .Append(Blink(1, .18)).Wait(.3)
            .Append(Blink(.05f, .07)).Append(Blink(1, .09)).Wait(.2)
            .Append(eyes.MoveXTo(eyes.Position.X + 16, .12)).Wait(.25)
            .Append(eyes.MoveXTo(eyes.Position.X, .12)).Wait(.15)
            .Call(LightLantern).Wait(.75)
            .Then(Leave);
        show.Start();
    }

    protected override void OnUpdate()
    {
        if (Stage!.Keys.BackWasReleased)
            Leave();
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(SKColors.Black.Faded(context.Alpha)));

    /// <summary>A part of the band's drawing, with its feet where all others have theirs.</summary>
    static Image Part(string name)
    {
        var picture = Pictures.Get($"loading/band#{name}");
        var bounds = picture.Bounds;
        return new Image(picture)
        {
            Anchors = Anchors.Center,
            Size = picture.Size * GoblinSize,
            Position = new Vector2(bounds.MidX, -bounds.MidY - 50) * GoblinSize,
        };
    }

    Tween<Vector2> Blink(float openness, double seconds) => eyes.ScaleTo(new Vector2(1, openness), seconds);

    void LightLantern()
    {
        Sounds.Play("ClickOpen");
        lit.FadeTo(1, .08);
        eyes.FadeTo(0, .08);
        goblin.PunchScale(.06f, .35);
    }

    void Leave()
    {
        if (!BlocksPointer)
            return;
        BlocksPointer = false;
        LetsPointerThrough = true;
        Leaving?.Invoke();
        show?.Stop();
        this.FadeTo(0, .5).Then(Destroy);
    }

    sealed class Light : Node
    {
        const float Reach = 620;

        readonly SKShader shader = SKShader.CreateRadialGradient(
            new SKPoint(Reach, Reach), Reach,
            [new(0xd0ffc83d), new(0x70a86a2a), new(0x28583a78), new(0x00583a78)], [0, .25f, .6f, 1], SKShaderTileMode.Clamp);

        public Light()
        {
            Size = new(2 * Reach);
            Place = Anchors.Center;
            Position = new(290, -10);
        }

        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawCircle(Reach, Reach, Reach, Paints.Shaded(shader, context.Alpha));

        protected override void OnDestroyed() => shader.Dispose();
    }
}
