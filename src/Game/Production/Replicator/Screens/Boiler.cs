namespace Brindlefog;

/// <summary>The boiler of the replicator, with a cork in the safety valve. More running chambers make it faster.</summary>
sealed class Boiler : Node
{
    public static readonly Vector2 DesignSize = new(400, 930);

    /// <summary>The cork nearly pops out once in this many seconds, and it takes this long.</summary>
    const float PopInterval = 50, PopTime = 3;

    /// <summary>Seconds until a puff of steam has vanished.</summary>
    const float PuffTime = 3;

    const float CorkX = 152, CorkY = 112;

    /// <summary>The holes from which steam escapes.</summary>
    static readonly (float X, float Y, float Size)[] leaks = [(72, 124, 1.1f), (232, 118, .8f), (356, 172, .5f)];

    readonly Sprite steam = Sprite.Get("replicator/boiler#steam");

    /// <summary>
    /// Seconds, for all animations. They pass faster with more running chambers, and start again from 0, because large floats are less precise.
    /// </summary>
    float time;

    public Boiler()
    {
        Size = DesignSize;
        IgnoresPointer = true;
        Children =
        [
            new Cutout("replicator/boiler#still").At(0, 0),
            CreatePart("needle", (canvas, _) => canvas.RotateDegrees(4 * MathF.Sin(time * 31) + 2 * MathF.Sin(time * 7), 190, 350)),
            CreatePart("fire", (canvas, _) => canvas.Scale(1, .94f + .07f * MathF.Sin(time * 11) + .04f * MathF.Sin(time * 23), 190, 810)),
            CreatePart("stoker"),
            CreatePart("eyes", (canvas, _) =>
            {
                // The stoker looks around and blinks.
                canvas.Translate(5 * MathF.Round(MathF.Sin(time * .8f)), 0);
                canvas.Scale(1, time % 4.7f < .16f ? .1f : 1, 190, 794);
            }),
            CreatePart("bars"),
            new Steam(this),
            CreatePart("valve"),
            CreatePart("cork", (canvas, _) => MoveCork(canvas)),
        ];
    }

    public int RunningChambers { get; set; }

    protected override void OnUpdate() => time = (time + Stage!.Loop.DeltaTime * (.6f + .5f * RunningChambers)) % 3600;

    AnimatedSprite CreatePart(string name, Action<SKCanvas, float>? move = null) => new AnimatedSprite("replicator/boiler#" + name) { Transform = move }.At(0, 0);

    void MoveCork(SKCanvas canvas)
    {
        var popAge = time % PopInterval - (PopInterval - PopTime);
        if (popAge > 0)
        {
            var height = MathF.Sin(popAge / PopTime * MathF.PI);
            canvas.Translate(0, -26 * height);
            canvas.RotateDegrees(6 * height * MathF.Sin(time * 40), CorkX, CorkY);
            return;
        }
        var hop = time % 1.1f;
        canvas.Translate(0, hop < .3f ? -6 * MathF.Sin(hop / .3f * MathF.PI) : 0);
    }

    sealed class Steam : Node
    {
        readonly Boiler boiler;

        public Steam(Boiler boiler)
        {
            this.boiler = boiler;
            IgnoresPointer = true;
            this.Fill();
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            foreach (var (x, y, size) in leaks)
                for (var puff = 0; puff < 2; puff++)
                {
                    var age = (boiler.time / PuffTime + .5f * puff + x * .01f) % 1;
                    canvas.Save();
                    // Rises, and drifts away from the cork.
                    canvas.Translate(x + (x < CorkX ? -50 : 50) * age, y - 70 * age);
                    canvas.Scale(size * (.35f + .8f * age));
                    boiler.steam.Draw(canvas, .8f * context.Alpha * MathF.Min(1, 6 * age) * (1 - age));
                    canvas.Restore();
                }
        }
    }
}
