namespace Brindlefog;

/// <summary>
/// The largest moment a minion has. Night falls over everything else, it steps out of its card into the middle, light takes its
/// shape away, and out of the light comes who it has become.
/// </summary>
sealed class EvolutionShow : WholeWindow
{
    /// <summary>Seconds: to get there, until it is all light, and to be looked at.</summary>
    const double Coming = .5, Glowing = .8, Pride = 1.7;

    /// <summary>The light itself.</summary>
    const double Flash = .1, Afterglow = .7;

    const float Large = 1.75f, Ground = 150, Middle = 500;

    const int SoulsInFlight = 12;

    /// <summary>How long each of the two shapes is seen, in turns. Both are equally bright: nothing flickers but the outline.</summary>
    static readonly double[] turns = [.18, .14, .12, .1, .08, .06];

    readonly LightRays rays = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Alpha = 0 };
    float night, glare;

    public EvolutionShow()
    {
        BlocksPointer = true;
        Children = [rays];
    }

    /// <param name="old">On its card; it is gone in the end.</param>
    /// <param name="grow">Makes who it becomes, when the old one is all light.</param>
    /// <param name="light">Of its faction.</param>
    /// <param name="trick">What it likes to show, as an animation of its figure.</param>
    /// <param name="cancellation">Nobody looks any more.</param>
    /// <returns>Who stands in the middle in the end.</returns>
    public async Task<FigureNode> Play(FigureNode old, Func<FigureNode> grow, SKColor light, string trick, CancellationToken cancellation)
    {
        var loop = Stage!.Loop;
        var middle = Stage.Root.Size.X / 2;
        rays.Tint = light;
        rays.CanvasPosition = new(middle, Middle);
        rays.FadeTo(.8f, Coming + Glowing);
        Darken(1, Coming);
        old.FlyTo(new(middle, Ground), Coming, Ease.InOutCubic);
        old.ScaleTo(Large, Coming, Ease.InOutCubic);
        await loop.Delay(Coming, cancellation);

        Stage.Root.FindBelow<CurrencyUI>(onlyActive: true).FirstOrDefault()?.AnimateSoulDecrease(rays, SoulsInFlight);
        old.Figure.Play("cast_up");
        old.PunchRotation(4, Glowing, 14);
        old.Figure.FillColor = light;
        Tween.To(() => old.Figure.FillAmount, amount => old.Figure.FillAmount = amount, 1f, Glowing, Ease.InQuad, old);
        await loop.Delay(Glowing, cancellation);

        var grown = grow();
        Add(grown);
        (grown.PinnedTo, grown.Pivot, grown.CanvasPosition, grown.Scale) = (old.PinnedTo, old.Pivot, old.CanvasPosition, old.Scale);
        (grown.Figure.FillAmount, grown.Figure.FillColor) = (1, light);
        foreach (var (turn, seconds) in turns.Index())
        {
            grown.IsVisible = turn % 2 == 0;
            old.IsVisible = !grown.IsVisible;
            await loop.Delay(seconds, cancellation);
        }

        Shine(1, Flash);
        await loop.Delay(Flash, cancellation);
        old.Destroy();
        (grown.IsVisible, grown.Figure.FillAmount) = (true, 0);
        Shine(0, Afterglow);
        rays.Announce();
        Add(new Particles("confetti") { PinnedTo = Anchors.BottomLeft, Position = new(middle, Middle) });
        grown.PunchScale(.15f, .5);
        grown.Figure.Play(trick, loops: false);
        grown.Figure.Queue("cheer", loops: false);
        grown.Figure.Queue("idle");
        await loop.Delay(Pride, cancellation);
        return grown;
    }

    /// <summary>It gets light again.</summary>
    public void End(double seconds)
    {
        rays.FadeTo(0, seconds);
        Darken(0, seconds);
    }

    protected override void OnDraw(DrawContext context) => Fill(context, Palette.Night.Faded(.88f * night * context.Alpha));

    protected override void OnDrawAbove(DrawContext context) => Fill(context, SKColors.White.Faded(glare * context.Alpha));

    void Fill(DrawContext context, SKColor color)
    {
        if (color.Alpha > 0)
            context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(color));
    }

    void Darken(float to, double seconds) => Tween.To(() => night, value => SetLook(ref night, value), to, seconds, node: this);

    void Shine(float to, double seconds) => Tween.To(() => glare, value => SetLook(ref glare, value), to, seconds, node: this);
}
