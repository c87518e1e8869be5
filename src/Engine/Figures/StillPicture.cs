/*
 * Renders a figure in its rest pose to an image, or measures its solid extent. Create and Measure
 * both take the rest placements, derive an area from them and pass both to Draw, so withShadow
 * must be the same in GetArea and Draw or parts get cut off. Nothing is shared between calls
 * except the look.
 */
namespace Engine;

/// <summary>A resting figure as an image.</summary>
sealed class StillPicture
{
    readonly ImageMemoryPressure memoryPressure;

    StillPicture(SKImage image, SKRect area) => (Image, Area, memoryPressure) = (image, area, new(image));

    public SKImage Image { get; }

    /// <summary>The area of the image in the units of the figure.</summary>
    public SKRect Area { get; }

    public static StillPicture Create(FigureLook look, float scale)
    {
        var placements = GetRestPlacements(look);
        var area = GetArea(look, placements, withShadow: true);
        using var surface = Draw(look, placements, area, scale, withShadow: true);
        // Measures the figure too, because fitting it into a box needs its size.
        _ = look.Bounds;
        var image = surface.Snapshot();
        // The area is recomputed from the pixel size, which Draw rounds up, so that image and area
        // keep the same scale. A width of 10.2 at scale 2 gives 22 pixels, hence 11 units.
        return new StillPicture(image, SKRect.Create(area.Left, area.Top, image.Width / scale, image.Height / scale));
    }

    /// <summary>The bounds of everything solid, measured on a small image.</summary>
    public static SKRect Measure(FigureLook look)
    {
        const float Pixels = 160;
        const byte Solid = 200;
        var placements = GetRestPlacements(look);
        var area = GetArea(look, placements, withShadow: false);
        // The longer side gets 160 pixels: an area of 80 by 40 gives scale 2.
        var scale = Pixels / MathF.Max(area.Width, area.Height);
        using var surface = Draw(look, placements, area, scale, withShadow: false);
        using var pixels = surface.PeekPixels();
        var solid = SKRectI.Empty;
        for (var y = 0; y < pixels.Height; y++)
        {
            for (var x = 0; x < pixels.Width; x++)
            {
                if (pixels.GetPixelColor(x, y).Alpha >= Solid)
                    solid = solid.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(solid, SKRectI.Create(x, y, 1, 1));
            }
        }
        // Right and bottom are exclusive: a lone solid pixel at x = 3 spans 3 to 4. If no pixel
        // reaches the threshold, the whole area is returned.
        return solid.IsEmpty ? area : new SKRect(
            area.Left + solid.Left / scale,
            area.Top + solid.Top / scale,
            area.Left + solid.Right / scale,
            area.Top + solid.Bottom / scale);
    }

    /// <summary>
    /// The caller owns the surface and must dispose it.
    /// </summary>
    static SKSurface Draw(FigureLook look, Placement[] placements, SKRect area, float scale, bool withShadow)
    {
        var (width, height) = ((int)MathF.Ceiling(area.Width * scale) + 1, (int)MathF.Ceiling(area.Height * scale) + 1);
        var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul))!;
        var canvas = surface.Canvas;
        // The last transform applies to points first: the figure's scale, then the shift, then
        // pixels. The area already includes the figure's scale, so the shift has to stand before
        // it here.
        canvas.Scale(scale);
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(look.Scale);
        foreach (var slot in look.Skeleton.DrawOrder)
        {
            if (look.Parts[slot] is not { } part || slot == look.Skeleton.ShadowSlot && !withShadow)
                continue;
            canvas.Save();
            canvas.Concat(placements[slot].ToMatrix());
            var picture = look.Library.Parts.Get(part);
            picture.PaintUncached(canvas, picture.Bounds);
            canvas.Restore();
        }
        return surface;
    }

    /// <summary>
    /// Identity joints leave the rest poses unchanged. The result is indexed by slot, like the
    /// parts.
    /// </summary>
    static Placement[] GetRestPlacements(FigureLook look)
    {
        var joints = new JointTransform[look.Parts.Length];
        Array.Fill(joints, JointTransform.Identity);
        var placements = new Placement[joints.Length];
        look.Skeleton.Place(look.RestPoses, joints, placements);
        return placements;
    }

    static SKRect GetArea(FigureLook look, Placement[] placements, bool withShadow)
    {
        // Never empty, even if the figure has no parts.
        var area = new SKRect(-1, -1, 1, 1);
        for (var slot = 0; slot < placements.Length; slot++)
        {
            if (look.Parts[slot] is { } part && (withShadow || slot != look.Skeleton.ShadowSlot))
                area.Union(placements[slot].ToMatrix().MapRect(look.Library.Parts.Get(part).Bounds));
        }
        // The union is in unscaled units until here.
        return SKMatrix.CreateScale(look.Scale, look.Scale).MapRect(area);
    }
}
