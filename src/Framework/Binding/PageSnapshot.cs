namespace Brindlefog.Framework;

/// <summary>A snapshot of the page that was just left. It fades out over the new page.</summary>
sealed class PageSnapshot : FullWindowNode
{
    const double Fading = .16;

    readonly SKImage picture;

    public PageSnapshot(SKImage picture)
    {
        this.picture = picture;
        (ZIndex, IgnoresPointer) = (Layers.PageSnapshot, true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.FadeTo(0, Fading, Ease.Linear).InRealTime().Then(Destroy);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawImage(picture, SKRect.Create(Size.X, Size.Y), SKSamplingOptions.Default, Paints.Fill(SKColors.White.MultiplyAlpha(context.Alpha)));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        picture.Dispose();
    }
}
