namespace Engine;

/// <summary>A figure that doesn't move, as on a card. It is rendered once, and all cards share the picture.</summary>
sealed class StillFigure(FigureLook look)
{
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly AsyncPicture<StillPicture> pictures = new();

    public FigureLook Look => look;

    /// <summary>Multiplied with all colours, for example black for a figure that the player hasn't met.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    public SKColor FillColor { get; set; } = SKColors.White;

    public float FillAmount { get; set; }

    /// <summary>Whether it must be drawn again, because its picture is being rendered or fades in.</summary>
    public bool NeedsRedraw => pictures.NeedsRedraw;

    /// <summary>Draws the figure as large as fits into the box, centred on its lower edge.</summary>
    public void Draw(SKCanvas canvas, SKRect box)
    {
        if (look.IsMeasured || look.Library.WaitsForPictures)
        {
            canvas.Save();
            canvas.Concat(look.Fit(box));
            Draw(canvas);
            canvas.Restore();
        }
        else
        {
            // Rendering a picture also measures the figure, so a later frame knows its size. Most figures are about 300 units high.
            RequestPicture(StillPictureCache.GetSizeStep(canvas.PixelsPerUnit() * box.Height / 300));
        }
    }

    /// <summary>Draws the figure with its ground point at 0,0.</summary>
    public void Draw(SKCanvas canvas)
    {
        RequestPicture(StillPictureCache.GetSizeStep(canvas.PixelsPerUnit()));
        if (pictures.Get(look.Library.WaitsForPictures) is not { } picture)
            return;
        paint.Color = SKColors.White.WithAlpha(Tint.Alpha).MultiplyAlpha(pictures.Opacity);
        paint.ColorFilter = FigureColorFilters.Get(Tint, FillColor, FillAmount, petrified: 0);
        canvas.DrawImage(picture.Image, picture.Area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    void RequestPicture(int sizeStep)
    {
        if (pictures.NeedsSize(sizeStep))
            pictures.Load(sizeStep, look.Library.Stills.Get(look, sizeStep));
    }
}
