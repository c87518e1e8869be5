namespace Brindlefog;

/// <summary>
/// Plays an evolution: the window gets dark, the figure turns into light, and the evolved figure comes out of it.
/// </summary>
sealed class EvolutionAnimation : FullWindowNode
{
    /// <summary>Seconds to reach the middle, to turn into light, and to present the new figure.</summary>
    const double Coming = .5, Glowing = .8, Pride = 1.7;

    /// <summary>Seconds in which the flash appears and fades.</summary>
    const double Flash = .1, Afterglow = .7;

    const float Large = 1.75f, Ground = 150, Middle = 500;

    const int SoulsInFlight = 12;

    /// <summary>
    /// Seconds for which the new and the old outline are shown in turn. Both are equally bright, so that the screen doesn't
    /// flicker.
    /// </summary>
    static readonly double[] turns = [.18, .14, .12, .1, .08, .06];

    readonly LightRays rays = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Alpha = 0 };
    float night, glare;

    public EvolutionAnimation()
    {
        BlocksPointer = true;
        Children = [rays];
    }

    /// <param name="old">The figure on its card. It is destroyed here.</param>
    /// <param name="grow">Creates the evolved figure.</param>
    /// <param name="light">The colour of the faction.</param>
    /// <param name="skillAnimation">An animation that the evolved figure plays.</param>
    /// <returns>The evolved figure, in the middle of the window.</returns>
    public async Task<FigureNode> Play(FigureNode old, Func<FigureNode> grow, SKColor light, string skillAnimation, CancellationToken cancellation)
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

        Stage.Root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault()?.AnimateSoulDecrease(rays, SoulsInFlight);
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
        rays.Pulse();
        Add(new ParticleNode("confetti") { PinnedTo = Anchors.BottomLeft, Position = new(middle, Middle) });
        grown.PunchScale(.15f, .5);
        grown.Figure.Play(skillAnimation, loops: false);
        grown.Figure.Queue("cheer", loops: false);
        grown.Figure.Queue("idle");
        await loop.Delay(Pride, cancellation);
        return grown;
    }

    /// <summary>Fades the darkness out.</summary>
    public void End(double seconds)
    {
        rays.FadeTo(0, seconds);
        Darken(0, seconds);
    }

    protected override void OnDraw(DrawContext context) => Fill(context, Palette.Night.MultiplyAlpha(.88f * night * context.Alpha));

    protected override void OnDrawForeground(DrawContext context) => Fill(context, SKColors.White.MultiplyAlpha(glare * context.Alpha));

    void Fill(DrawContext context, SKColor color)
    {
        if (color.Alpha > 0)
            context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(color));
    }

    void Darken(float to, double seconds) => Tween.To(() => night, value => SetAndRedraw(ref night, value), to, seconds, node: this);

    void Shine(float to, double seconds) => Tween.To(() => glare, value => SetAndRedraw(ref glare, value), to, seconds, node: this);
}
