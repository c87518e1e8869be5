namespace Engine;

/// <summary>Draws a figure from its sprite sheet, with its current colours and effects.</summary>
sealed class FigurePainter(FigureLibrary library)
{
    /// <summary>Used until the figure is measured. Fits any swung weapon.</summary>
    static readonly SKRect farthest = new(-480, -560, 480, 200);

    static readonly SKColor embers = new(0xff, 0xc8, 0x3d);

    const int DrawsUntilResized = 30;

    readonly SKPaint paint = new();
    readonly SKPaint layer = new();
    readonly SKPaint line = new() { IsAntialias = true };
    readonly AsyncPicture<SpriteSheet> sheets = new();

    int? size;
    int otherFor;

    /// <inheritdoc cref="AsyncPicture{T}.NeedsRedraw"/>
    public bool NeedsRedraw => sheets.NeedsRedraw;

    /// <summary>The parts have changed. The old ones are shown until the new ones are ready, if they still fit into their slots.</summary>
    public void InvalidateParts(bool sameSlots) => sheets.Invalidate(stillFits: sameSlots);

    public void Draw(SKCanvas canvas, Figure figure, float alpha)
    {
        var visible = figure.Tint.Alpha / 255f * alpha;
        if (visible <= 0 || figure.DissolveAmount >= 1 || SheetFor(canvas, figure) is not { } current)
            return;
        visible *= sheets.Opacity;
        layer.Color = SKColors.White.MultiplyAlpha(visible);
        // Invisible in the first frame of fading in.
        if (layer.Color.Alpha == 0)
            return;

        canvas.Save();
        canvas.Scale(figure.Mirrored ? -figure.Look.Scale : figure.Look.Scale, figure.Look.Scale);
        var shadow = figure.Look.Skeleton.Shadow;
        if (shadow >= 0)
        {
            paint.ColorFilter = null;
            paint.Color = SKColors.White.MultiplyAlpha(visible * (1 - figure.DissolveAmount));
            DrawParts(canvas, figure, current, [shadow]);
        }

        var reach = ReachOf(figure.Look);
        paint.Color = SKColors.White;
        paint.ColorFilter = FigureColorFilters.Get(figure.Tint, figure.FillColor, figure.FillAmount, figure.PetrifyAmount);
        // Every pixel of a layer costs time, so it is clipped to the figure.
        if (visible < 1 || figure.DissolveAmount > 0)
            canvas.ClipRect(SKRect.Inflate(PlaceOf(figure, current, figure.Look.Skeleton.Solid), PartLibrary.OutlineWidth, PartLibrary.OutlineWidth));
        if (visible < 1)
            canvas.SaveLayer(reach, layer);
        using (DissolveScope.Begin(canvas, reach, figure.DissolveAmount, embers))
        {
            if (figure.OutlineColor.Alpha > 0)
                DrawOutline(canvas, figure);
            DrawParts(canvas, figure, current, figure.Look.Skeleton.Solid);
        }
        if (visible < 1)
            canvas.Restore();
        canvas.Restore();
    }

    /// <summary>
    /// Covers any movement of the figure. The box is fixed, because the holes of the dissolve effect would move with it.
    /// </summary>
    static SKRect ReachOf(FigureLook look)
    {
        if (!look.IsMeasured)
            return farthest;
        var height = MathF.Max(look.Bounds.Height, look.Bounds.Width) / look.Scale;
        return new(-height * 1.1f, -height * 1.3f, height * 1.1f, height * .25f);
    }

    /// <summary>Fills a slightly wider shape of each part behind the figure, many times faster than drawing images.</summary>
    void DrawOutline(SKCanvas canvas, Figure figure)
    {
        line.Color = figure.OutlineColor;
        foreach (var slot in figure.Look.Skeleton.Outlined)
        {
            if (figure.Parts[slot] is not { } part || library.Parts.FindOutline(part, library.WaitsForPictures) is not { } outline)
                continue;
            canvas.Save();
            canvas.Concat(figure.Placements[slot].ToMatrix());
            canvas.DrawPath(outline, line);
            canvas.Restore();
        }
    }

    void DrawParts(SKCanvas canvas, Figure figure, SpriteSheet current, ReadOnlySpan<int> slots)
    {
        if (CurrentFrame.IsOnCpu)
        {
            LayParts(canvas, figure, current, slots);
            return;
        }
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is null)
                continue;
            canvas.Save();
            canvas.Concat(figure.Placements[slot].ToMatrix());
            current.Draw(canvas, slot, paint);
            canvas.Restore();
        }
    }

    /// <summary>Combines the parts first, so that the CPU applies colours only once and not for each part.</summary>
    void LayParts(SKCanvas canvas, Figure figure, SpriteSheet current, ReadOnlySpan<int> slots)
    {
        var toCanvas = canvas.TotalMatrix;
        if (CompositeLayer.Begin(canvas, toCanvas.MapRect(PlaceOf(figure, current, slots))) is not { } compositeLayer)
            return;
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is not null)
                current.Blit(compositeLayer, slot, toCanvas.PreConcat(figure.Placements[slot].ToMatrix()));
        }
        compositeLayer.Paint(canvas, paint);
    }

    /// <summary>The bounds of these parts.</summary>
    static SKRect PlaceOf(Figure figure, SpriteSheet current, ReadOnlySpan<int> slots)
    {
        var place = SKRect.Empty;
        foreach (var slot in slots)
        {
            if (figure.Parts[slot] is null)
                continue;
            var part = figure.Placements[slot].ToMatrix().MapRect(current.AreaOf(slot));
            place = place.IsEmpty ? part : SKRect.Union(place, part);
        }
        return place;
    }

    SpriteSheet? SheetFor(SKCanvas canvas, Figure figure)
    {
        var needed = SpriteSheetCache.SizeOf(canvas.PixelsPerUnit() * figure.Look.Scale);
        // Ignores short changes of size, as when the figure turns, ducks or stretches.
        otherFor = needed == size ? 0 : otherFor + 1;
        if (size is null || otherFor > DrawsUntilResized)
            size = needed;
        if (sheets.NeedsSize(size.Value))
            sheets.Load(size.Value, library.Sheets.Get(figure.Parts, size.Value));
        return sheets.Get(library.WaitsForPictures);
    }
}
