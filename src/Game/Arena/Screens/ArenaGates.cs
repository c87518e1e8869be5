namespace Brindlefog;

/// <summary>Five gates with three waiting minions each. While an opponent is being chosen, a spotlight jumps between them.</summary>
sealed class ArenaGates : Node
{
    const int MinionsPerGate = 3;
    const float FrontHeight = 150, BackHeight = 122, BackRowY = 64, BackRowX = 62, GroundY = 700, MiddleX = 960;

    static readonly float[] gateXs = [420, 690, 960, 1230, 1500];
    static readonly int[] sweepOrder = [0, 3, 1, 4, 2, 0, 3, 1];
    static readonly SKColor shade = new(0xffd8c4dc);

    readonly Spotlight spotlight = new() { Active = false };
    readonly Node waiting = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    double remainingSweepTime, sweepTime;

    public ArenaGates()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        Children = [waiting, spotlight];
    }

    public static int MinionCount => gateXs.Length * MinionsPerGate;

    /// <summary>The gates are empty while the server can't be reached.</summary>
    public void ShowMinions(IReadOnlyList<AvatarConfig> minions, bool hasOpponents)
    {
        waiting.DestroyChildren();
        if (!hasOpponents)
            return;
        if (IsActiveInTree)
        {
            waiting.Alpha = 0;
            waiting.FadeTo(1, .3);
        }
        foreach (var (gateX, group) in gateXs.Zip(minions.Chunk(MinionsPerGate)))
        {
            var groundY = GetGroundY(gateX);
            // The minion in front is added last, so that it covers the others.
            foreach (var (index, minion) in group.Index().Reverse())
                waiting.Add(index == 0
                    ? CreateFigure(minion, gateX, groundY, FrontHeight, SKColors.White)
                    : CreateFigure(minion, gateX + BackRowX * (index == 1 ? -1 : 1), groundY - BackRowY, BackHeight, shade));
        }
    }

    /// <summary>Moves the spotlight between the gates for this time, slower and slower.</summary>
    public void SweepSpotlight(double seconds)
    {
        (remainingSweepTime, sweepTime) = (seconds, seconds);
        spotlight.Active = true;
    }

    protected override void OnUpdate()
    {
        if (!spotlight.Active)
            return;
        remainingSweepTime -= Stage!.Loop.DeltaTime;
        spotlight.Active = remainingSweepTime > 0;
        // The square root makes each stop longer than the one before.
        var progress = Math.Sqrt(1 - (remainingSweepTime / sweepTime));
        var stop = Math.Min((int)(sweepOrder.Length * progress), sweepOrder.Length - 1);
        var gateX = gateXs[sweepOrder[stop]];
        spotlight.At(gateX, GetGroundY(gateX));
    }

    /// <summary>The ground is curved: the outer gates are lower than the middle one.</summary>
    static float GetGroundY(float x) => GroundY + 42 * MathF.Pow((x - MiddleX) / MiddleX, 2);

    static FigureNode CreateFigure(AvatarConfig minion, float x, float groundY, float height, SKColor tint)
    {
        var figure = new FigureNode(Figures.Find(minion.Name, minion.EvolutionLevel))
        {
            Size = new(height * 1.3f, height), Pivot = new(.5f, 0), IgnoresPointer = true,
        }.At(x, groundY);
        // All minions face the middle.
        (figure.Figure.Mirrored, figure.Figure.Tint) = (x > MiddleX, tint);
        // Different times for all, otherwise they would move in unison.
        figure.Figure.Update(x / 100);
        return figure;
    }

    /// <summary>A cone of light from above that ends on the ground.</summary>
    sealed class Spotlight : Node
    {
        static readonly SKPath cone = SKPath.ParseSvgPathData("M105 0 H145 L250 680 H0 Z");
        static readonly SKColor color = new(0xfffff3c4);

        public Spotlight()
        {
            Size = new(250, 700);
            Pivot = new(.5f, 0);
            IgnoresPointer = true;
        }

        protected override void OnDraw(DrawContext context)
        {
            context.Canvas.DrawPath(cone, Paints.VerticalGradient(color.MultiplyAlpha(.1f * context.Alpha), color.MultiplyAlpha(.5f * context.Alpha), 0, Size.Y));
            context.Canvas.DrawOval(Size.X / 2, Size.Y - 20, Size.X / 2, 26, Paints.Fill(color.MultiplyAlpha(.5f * context.Alpha)));
        }
    }
}
