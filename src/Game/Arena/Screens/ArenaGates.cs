namespace Brindlefog;

/// <summary>Five gates with three waiting minions each. While an opponent is drawn, a spotlight jumps between them.</summary>
sealed class ArenaGates : Node
{
    const int InGate = 3;
    const float Front = 150, Back = 122, Step = 64, Aside = 62, Ground = 700, Middle = 960;

    static readonly float[] gates = [420, 690, 960, 1230, 1500];
    static readonly int[] way = [0, 3, 1, 4, 2, 0, 3, 1];
    static readonly SKColor shade = new(0xffd8c4dc);

    readonly Spotlight light = new() { Active = false };
    readonly Node waiting = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    double looking, whole;

    public ArenaGates()
    {
        PinnedTo = Anchors.Fill;
        IgnoresPointer = true;
        Children = [waiting, light];
    }

    public static int MinionCount => gates.Length * InGate;

    /// <summary>The gates are empty while the server can't be reached.</summary>
    public void Open(IReadOnlyList<AvatarConfig> minions, bool isAnybodyThere)
    {
        waiting.DestroyChildren();
        if (!isAnybodyThere)
            return;
        if (IsActiveInTree)
        {
            waiting.Alpha = 0;
            waiting.FadeTo(1, .3);
        }
        foreach (var (gate, three) in gates.Zip(minions.Chunk(InGate)))
        {
            var ground = GroundOf(gate);
            foreach (var (place, minion) in three.Index().Reverse())
                waiting.Add(place == 0 ? Stand(minion, gate, ground, Front, SKColors.White) : Stand(minion, gate + Aside * (place == 1 ? -1 : 1), ground - Step, Back, shade));
        }
    }

    /// <summary>Moves the spotlight between the gates for this time, slower and slower.</summary>
    public void SweepSpotlight(double seconds)
    {
        (looking, whole) = (seconds, seconds);
        light.Active = true;
    }

    protected override void OnUpdate()
    {
        if (!light.Active)
            return;
        looking -= Stage!.Loop.DeltaTime;
        light.Active = looking > 0;
        var gate = gates[way[Math.Clamp((int)(way.Length * Math.Sqrt(1 - (looking / whole))), 0, way.Length - 1)]];
        light.At(gate, GroundOf(gate));
    }

    static float GroundOf(float gate) => Ground + 42 * MathF.Pow((gate - Middle) / Middle, 2);

    static FigureNode Stand(AvatarConfig minion, float x, float ground, float height, SKColor tint)
    {
        var figure = new FigureNode(Figures.Find(minion.Name, minion.EvolutionLevel)) { Size = new(height * 1.3f, height), Pivot = new(.5f, 0), IgnoresPointer = true }.At(x, ground);
        // Everybody faces the middle.
        (figure.Figure.Mirrored, figure.Figure.Tint) = (x > Middle, tint);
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
