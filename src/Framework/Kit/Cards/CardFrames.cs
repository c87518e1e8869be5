/*
 * Hands out card frames as pictures that are composed on first request and then kept in static
 * dictionaries. A getter looks up its key and, on a miss, runs the matching painter at a fixed
 * design size; the painters layer shadow, metal and inner box, and share PaintMetal. The pictures
 * are ShadowHeight taller than the card, so a caller must add that height to its target rectangle
 * or the frame is squashed. Entries are never replaced, so a colour that changes later doesn't
 * reach a frame already composed.
 */
using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>
/// The frames of cards, cached as pictures because lists show hundreds of them. The rarity sets the metal of the frame, the faction
/// the scenery inside.
/// </summary>
static class CardFrames
{
    /// <summary>How far the shadow reaches below the card.</summary>
    public const float ShadowHeight = 14;

    static readonly ConcurrentDictionary<(Rarity Rarity, AvatarFaction Faction), Picture> small = new();
    static readonly ConcurrentDictionary<Rarity, Picture> large = new();
    static readonly ConcurrentDictionary<Rarity, Picture> wide = new();
    static readonly SKPath smallHighlight = SKPath.ParseSvgPathData("M9 60 V28 Q9 9 28 9 H80");
    static readonly SKPath largeHighlight = SKPath.ParseSvgPathData("M11 90 V34 Q11 11 34 11 H170");
    static readonly SKPath hill = SKPath.ParseSvgPathData("M20 214 V178 Q106 150 192 182 V214 Z");

    /// <summary>
    /// Composed at 212 x 304, the default card size plus the shadow. Concurrent first requests may
    /// compose the same frame twice, but only one picture is kept.
    /// </summary>
    public static Picture Small(Rarity rarity, AvatarFaction faction) =>
        small.GetOrAdd((rarity, faction), static key => Picture.Compose(new(212, 290 + ShadowHeight), canvas => PaintSmall(canvas, key.Rarity, key.Faction)));

    public static Picture Large(Rarity rarity) =>
        large.GetOrAdd(rarity, static key => Picture.Compose(new(620, 900 + ShadowHeight), canvas => PaintLarge(canvas, key)));

    /// <summary>A frame that can have any size: paint it with <see cref="WideSlices"/>.</summary>
    public static Picture Wide(Rarity rarity) =>
        wide.GetOrAdd(rarity, static key => Picture.Compose(new(556, 176 + ShadowHeight), canvas => PaintWide(canvas, key)));

    /// <summary>The edges of a wide frame, which don't stretch.</summary>
    public static EdgeInsets WideSlices { get; } = new(30, 30, 30, 30 + ShadowHeight);

    static void PaintSmall(SKCanvas canvas, Rarity rarity, AvatarFaction faction)
    {
        var scenery = FactionColor.Get(faction);
        canvas.DrawShadow(3, 13, 206, 287, 24, strength: 1.1f);
        PaintMetal(canvas, SKRect.Create(3, 3, 206, 284), 22, RarityColor.Get(rarity));
        canvas.DrawOutlinedBox(17, 17, 178, 256, 14, Palette.Ground);
        canvas.Save();
        // Lies 3 inside the box above, with the radius reduced from 14 to 11 to match. It rounds
        // the corners of the sky and cuts off the ground, which is drawn down to 275, at 270.
        canvas.ClipBox(new SKRect(20, 20, 192, 270), 11);
        canvas.DrawRect(20, 20, 172, 194, Paints.VerticalGradient(scenery.SkyTop, scenery.SkyBottom, 20, 212));
        canvas.DrawPath(hill, Paints.Fill(scenery.Hill));
        canvas.DrawOval(106, 192, 52, 9, Paints.Fill(Palette.Night.MultiplyAlpha(.5f)));
        canvas.DrawRect(20, 215, 172, 60, Paints.Fill(Palette.Ground));
        canvas.Restore();
        // Drawn after Restore because it runs from 17 to 195, and the clip would cut 3 off both
        // ends.
        canvas.DrawLine(17, 215, 195, 215, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
        canvas.DrawCornerHighlight(smallHighlight, SKColors.White.MultiplyAlpha(.7f));
    }

    static void PaintLarge(SKCanvas canvas, Rarity rarity)
    {
        var metal = RarityColor.Get(rarity);
        canvas.DrawShadow(3, 17, 614, 897, 34, strength: 1.1f);
        PaintMetal(canvas, SKRect.Create(3, 3, 614, 894), 32, metal);
        canvas.DrawOutlinedBox(20, 20, 580, 860, 22, Palette.PanelBottom);
        // Inset by 3 on all sides with a radius of 22 - 3 = 19, so the outlined box stays visible
        // as an even rim.
        canvas.DrawGradientBox(23, 23, 574, 854, 19, Palette.PanelTop, Palette.PanelBottom);
        canvas.DrawCornerHighlight(largeHighlight, metal.Light.Lerp(SKColors.White, .5f), width: 6);
    }

    static void PaintWide(SKCanvas canvas, Rarity rarity)
    {
        canvas.DrawShadow(3, 11, 550, 173, 24, strength: 1.1f);
        PaintMetal(canvas, SKRect.Create(3, 3, 550, 170), 20, RarityColor.Get(rarity));
        // The round corners end 26 from the left and top (14 + 12) and 40 from the bottom of the
        // picture (190 - 150). That is within the 30 and 44 of WideSlices, so they don't stretch;
        // a larger inset or radius may need wider slices.
        canvas.DrawOutlinedBox(14, 14, 528, 148, 12, Palette.Ground);
    }

    static void PaintMetal(SKCanvas canvas, SKRect box, float radius, RarityColor metal)
    {
        // Scaled to the box, so that the gradient always runs from corner to corner.
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(1, 1), [metal.Light, metal.Base, metal.Dark], [0, .45f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(box.Width, box.Height, box.Left, box.Top));
        canvas.DrawRoundRect(box, radius, radius, Paints.Shaded(shader));
        // Stroked after the fill, so that the outline covers the edge of the metal. Half of it
        // falls outside the box, into the margin of 3 that the callers leave.
        canvas.DrawRoundRect(box, radius, radius, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
    }
}
