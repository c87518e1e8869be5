namespace Brindlefog;

/// <summary>
/// Plays an evolution: the window gets dark, the figure turns into light, and the evolved figure comes out of it.
/// </summary>
sealed class EvolutionAnimation : FullWindowNode
{
    /// <summary>Seconds to reach the middle, to turn into light, and to present the new figure.</summary>
    const double MoveTime = .5, GlowTime = .8, PresentTime = 1.7;

    /// <summary>Seconds in which the flash appears and fades.</summary>
    const double FlashInTime = .1, FlashOutTime = .7;

    const float LargeScale = 1.75f;

    /// <summary>Heights of the figure's feet and of its middle above the lower edge of the window.</summary>
    const float Ground = 150, Middle = 500;

    const int SoulsInFlight = 12;

    /// <summary>
    /// Seconds for which the new and the old outline are shown in turn. Both are equally bright, so that the screen doesn't
    /// flicker.
    /// </summary>
    static readonly double[] turns = [.18, .14, .12, .1, .08, .06];

    readonly LightRays rays = new() { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Alpha = 0 };
    float darkness, flash;

    public EvolutionAnimation()
    {
        BlocksPointer = true;
        Children = [rays];
    }

    /// <param name="old">The old figure. It must already be a child of this node, at its place on the card. It is destroyed here.</param>
    /// <param name="createEvolved">Creates the evolved figure.</param>
    /// <param name="light">The colour of the faction.</param>
    /// <param name="skillAnimation">An animation that the evolved figure plays.</param>
    /// <returns>The evolved figure, in the middle of the window.</returns>
    public async Task<FigureNode> Play(FigureNode old, Func<FigureNode> createEvolved, SKColor light, string skillAnimation, CancellationToken cancellation)
    {
        var loop = Stage!.Loop;
        var middle = Stage.Root.Size.X / 2;
        rays.Tint = light;
        rays.CanvasPosition = new(middle, Middle);
        rays.FadeTo(.8f, MoveTime + GlowTime);
        FadeDarkness(1, MoveTime);
        old.FlyTo(new(middle, Ground), MoveTime, Ease.InOutCubic);
        old.ScaleTo(LargeScale, MoveTime, Ease.InOutCubic);
        await loop.Delay(MoveTime, cancellation);

        Stage.Root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault()?.AnimateSoulDecrease(rays, SoulsInFlight);
        old.Figure.Play("cast_up");
        old.PunchRotation(4, GlowTime, vibrato: 14);
        old.Figure.FillColor = light;
        Tween.To(() => old.Figure.FillAmount, amount => old.Figure.FillAmount = amount, 1f, GlowTime, Ease.InQuad, old);
        await loop.Delay(GlowTime, cancellation);

        var evolved = createEvolved();
        Add(evolved);
        (evolved.PinnedTo, evolved.Pivot, evolved.CanvasPosition, evolved.Scale) = (old.PinnedTo, old.Pivot, old.CanvasPosition, old.Scale);
        (evolved.Figure.FillAmount, evolved.Figure.FillColor) = (1, light);
        foreach (var (turn, seconds) in turns.Index())
        {
            evolved.IsVisible = turn % 2 == 0;
            old.IsVisible = !evolved.IsVisible;
            await loop.Delay(seconds, cancellation);
        }

        FadeFlash(1, FlashInTime);
        await loop.Delay(FlashInTime, cancellation);
        old.Destroy();
        (evolved.IsVisible, evolved.Figure.FillAmount) = (true, 0);
        FadeFlash(0, FlashOutTime);
        rays.Pulse();
        Add(new ParticleNode("confetti") { PinnedTo = Anchors.BottomLeft, Position = new(middle, Middle) });
        evolved.PunchScale(.15f, .5);
        evolved.Figure.Play(skillAnimation, loops: false);
        evolved.Figure.Queue("cheer", loops: false);
        evolved.Figure.Queue("idle");
        await loop.Delay(PresentTime, cancellation);
        return evolved;
    }

    /// <summary>Fades the darkness out.</summary>
    public void End(double seconds)
    {
        rays.FadeTo(0, seconds);
        FadeDarkness(0, seconds);
    }

    protected override void OnDraw(DrawContext context) => Fill(context, Palette.Night.MultiplyAlpha(.88f * darkness * context.Alpha));

    protected override void OnDrawForeground(DrawContext context) => Fill(context, SKColors.White.MultiplyAlpha(flash * context.Alpha));

    void Fill(DrawContext context, SKColor color)
    {
        if (color.Alpha > 0)
            context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(color));
    }

    void FadeDarkness(float target, double seconds) => Tween.To(() => darkness, value => SetAndRedraw(ref darkness, value), target, seconds, node: this);

    void FadeFlash(float target, double seconds) => Tween.To(() => flash, value => SetAndRedraw(ref flash, value), target, seconds, node: this);
}
