namespace Brindlefog.Framework;

/// <summary>A snapshot of the page that was just left. It fades out over the new page.</summary>
sealed class PageSnapshot : FullWindowNode
{
    const double FadeDuration = .16;

    readonly SKImage image;

    public PageSnapshot(SKImage image)
    {
        this.image = image;
        (ZIndex, IgnoresPointer) = (Layers.PageSnapshot, true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.FadeTo(0, FadeDuration, Ease.Linear).InRealTime().Then(Destroy);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawImage(image, SKRect.Create(Size.X, Size.Y), SKSamplingOptions.Default, Paints.Fill(SKColors.White.MultiplyAlpha(context.Alpha)));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        image.Dispose();
    }
}
