using System.Numerics;
using SkiaSharp;

namespace Brindlefog;

/// <summary>One of the small ones on the road. It can't stand still for long, and jumps when it is poked.</summary>
sealed class Wanderer : Node
{
    // Nobody's rewards may depend on who fidgets here.
    static readonly RandomGenerator moods = new(Environment.TickCount);

    readonly Picture picture;
    readonly float ground;
    Sequence? jump;

    /// <param name="name">Its part in the drawing of the band.</param>
    /// <param name="feet">Where it stands, from the middle of the canvas' lower edge.</param>
    /// <param name="size">How large it is, against the drawing.</param>
    public Wanderer(string name, Vector2 feet, float size)
    {
        Name = name;
        picture = Pictures.Get($"loading/band#{name}");
        var bounds = picture.Bounds;
        Size = picture.Size * size;
        Pivot = new(-bounds.Left / bounds.Width, bounds.Bottom / bounds.Height);
        Anchors = Anchors.Bottom;
        Position = feet;
        ground = feet.Y;
        Pointer.Down = _ => Jump(34);
    }

    protected override void OnActivated() => Start(BeRestless);

    protected override void OnDraw(DrawContext context) =>
        picture.Paint(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);

    async Task BeRestless(CancellationToken cancellation)
    {
        while (true)
        {
            await Stage!.Loop.Delay(moods.Range(4f, 20f), cancellation);
            Jump(14);
        }
    }

    void Jump(float height)
    {
        if (jump is { IsRunning: true })
            return;
        jump = new Sequence(this)
            .Append(this.ScaleTo(new Vector2(1.08f, .9f), .08))
            .Append(this.MoveYTo(ground + height, .14, Ease.OutQuad)).Join(this.ScaleTo(new Vector2(.96f, 1.05f), .1))
            .Append(this.MoveYTo(ground, .12, Ease.InQuad)).Join(this.ScaleTo(1, .12))
            .Append(this.ScaleTo(new Vector2(1.05f, .94f), .05))
            .Append(this.ScaleTo(1, .1));
        jump.Start();
    }
}
