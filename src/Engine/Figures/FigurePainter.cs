namespace Engine;

/// <summary>Draws a figure from its sprite sheet, with its current colours and effects.</summary>
sealed class FigurePainter(FigureLibrary library)
{
    /// <summary>Used until the figure is measured. Fits any swung weapon.</summary>
    static readonly SKRect defaultMaxBounds = new(-480, -560, 480, 200);

    static readonly SKColor emberColor = new(0xff, 0xc8, 0x3d);

    const int DrawsUntilResized = 30;

    readonly SKPaint paint = new();
    readonly SKPaint layerPaint = new();
    readonly SKPaint outlinePaint = new() { IsAntialias = true };
    readonly AsyncPicture<SpriteSheet> sheets = new();

    int? sizeStep;
    int drawsAtOtherSize;

    /// <inheritdoc cref="AsyncPicture{T}.NeedsRedraw"/>
    public bool NeedsRedraw => sheets.NeedsRedraw;

    /// <summary>The parts have changed. The old ones are shown until the new ones are ready, if they still fit into their slots.</summary>
    public void InvalidateParts(bool sameSlots) => sheets.Invalidate(stillFits: sameSlots);

    public void Draw(SKCanvas canvas, Figure figure, float alpha)
    {
        var opacity = figure.Tint.Alpha / 255f * alpha;
        if (opacity <= 0 || figure.DissolveAmount >= 1 || GetSheet(canvas, figure) is not { } sheet)
            return;
        opacity *= sheets.Opacity;
        layerPaint.Color = SKColors.White.MultiplyAlpha(opacity);
        // Invisible in the first frame of fading in.
        if (layerPaint.Color.Alpha == 0)
            return;

        canvas.Save();
        canvas.Scale(figure.Mirrored ? -figure.Look.Scale : figure.Look.Scale, figure.Look.Scale);
        var shadow = figure.Look.Skeleton.ShadowSlot;
        if (shadow >= 0)
        {
            paint.ColorFilter = null;
            paint.Color = SKColors.White.MultiplyAlpha(opacity * (1 - figure.DissolveAmount));
            DrawParts(canvas, figure, sheet, [shadow]);
        }

        var maxBounds = GetMaxBounds(figure.Look);
        paint.Color = SKColors.White;
        paint.ColorFilter = FigureColorFilters.Get(figure.Tint, figure.FillColor, figure.FillAmount, figure.PetrifyAmount);
        // Every pixel of a layer costs time, so it is clipped to the figure.
        if (opacity < 1 || figure.DissolveAmount > 0)
        {
            var visibleBounds = GetBounds(figure, sheet, figure.Look.Skeleton.SolidSlots);
            canvas.ClipRect(SKRect.Inflate(visibleBounds, PartLibrary.OutlineWidth, PartLibrary.OutlineWidth));
        }
        if (opacity < 1)
            canvas.SaveLayer(maxBounds, layerPaint);
        using (DissolveScope.Begin(canvas, maxBounds, figure.DissolveAmount, emberColor))
        {
            if (figure.OutlineColor.Alpha > 0)
                DrawOutline(canvas, figure);
            DrawParts(canvas, figure, sheet, figure.Look.Skeleton.SolidSlots);
        }
        if (opacity < 1)
            canvas.Restore();
        canvas.Restore();
    }

    /// <summary>
    /// Covers any movement of the figure. The box is fixed, because the holes of the dissolve effect would move with it.
    /// </summary>
    static SKRect GetMaxBounds(FigureLook look)
    {
        if (!look.IsMeasured)
            return defaultMaxBounds;
        var longerSide = MathF.Max(look.Bounds.Height, look.Bounds.Width) / look.Scale;
        return new(-longerSide * 1.1f, -longerSide * 1.3f, longerSide * 1.1f, longerSide * .25f);
    }

    /// <summary>Fills a slightly wider shape of each part behind the figure, which is many times faster than drawing images.</summary>
    void DrawOutline(SKCanvas canvas, Figure figure)
    {
        outlinePaint.Color = figure.OutlineColor;
        foreach (var slot in figure.Look.Skeleton.OutlinedSlots)
        {
            if (figure.Parts[slot] is not { } part || library.Parts.FindOutline(part, library.WaitsForPictures) is not { } outline)
                continue;
            canvas.Save();
            canvas.Concat(figure.Placements[slot].ToMatrix());
            canvas.DrawPath(outline, outlinePaint);
            canvas.Restore();
        }
    }

    void DrawParts(SKCanvas canvas, Figure figure, SpriteSheet sheet, ReadOnlySpan<int> slots)
    {
        if (CurrentFrame.IsOnCpu)
        {
            BlitParts(canvas, figure, sheet, slots);
            return;
        }
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is null)
                continue;
            canvas.Save();
            canvas.Concat(figure.Placements[slot].ToMatrix());
            sheet.Draw(canvas, slot, paint);
            canvas.Restore();
        }
    }

    /// <summary>Combines the parts first, so that the CPU applies colours only once and not for each part.</summary>
    void BlitParts(SKCanvas canvas, Figure figure, SpriteSheet sheet, ReadOnlySpan<int> slots)
    {
        var toCanvas = canvas.TotalMatrix;
        if (CompositeLayer.Begin(canvas, toCanvas.MapRect(GetBounds(figure, sheet, slots))) is not { } compositeLayer)
            return;
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is not null)
                sheet.Blit(compositeLayer, slot, toCanvas.PreConcat(figure.Placements[slot].ToMatrix()));
        }
        compositeLayer.Paint(canvas, paint);
    }

    static SKRect GetBounds(Figure figure, SpriteSheet sheet, ReadOnlySpan<int> slots)
    {
        var bounds = SKRect.Empty;
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is null)
                continue;
            var part = figure.Placements[slot].ToMatrix().MapRect(sheet.AreaOf(slot));
            bounds = bounds.IsEmpty ? part : SKRect.Union(bounds, part);
        }
        return bounds;
    }

    SpriteSheet? GetSheet(SKCanvas canvas, Figure figure)
    {
        var currentSizeStep = SpriteSheetCache.GetSizeStep(canvas.PixelsPerUnit() * figure.Look.Scale);
        // Ignores short changes of size, as when the figure turns, ducks or stretches.
        drawsAtOtherSize = currentSizeStep == sizeStep ? 0 : drawsAtOtherSize + 1;
        if (sizeStep is null || drawsAtOtherSize > DrawsUntilResized)
            sizeStep = currentSizeStep;
        if (sheets.NeedsSize(sizeStep.Value))
            sheets.Load(sizeStep.Value, library.Sheets.Get(figure.Parts, sizeStep.Value));
        return sheets.Get(library.WaitsForPictures);
    }
}
