/*
 * Animates the small moving parts that belong to a room's picture. Setting Product replaces the
 * children with the sprites for that kind of room. Each sprite gets a function that transforms the
 * canvas depending on the time, and some also one for the opacity. The motions are computed from
 * the time alone, so no state is kept between frames.
 */
namespace Brindlefog;

/// <summary>The parts of a room that always move, such as candle flames, or the eyes behind a locked door.</summary>
sealed class RoomAnimations : Node
{
    /// <summary>Seconds.</summary>
    const float GlanceInterval = 10, GlanceTime = 1.6f, SongTime = 3;

    public RoomAnimations()
    {
        IgnoresPointer = true;
        // Runs the setter, so a new node shows the eyes of a locked room until a product is set.
        Product = null;
    }

    /// <summary>Null for a locked room.</summary>
    public Building.ProductType? Product
    {
        // Blinks come from a remainder: the hatch eyes shrink to .08 of their height for .16
        // seconds in every 4.3. A product without a case gets no moving parts.
        set => Children = value switch
        {
            null => [CreatePart("locked#hatch_eyes", static (canvas, time) => canvas.Scale(1, time % 4.3f < .16f ? .08f : 1, 0, 161))],
            Building.ProductType.Gold =>
            [
                CreatePart("gold#canary_notes", RaiseNotes, static time => MathF.Sin((float)(time % SongTime / SongTime) * MathF.PI)),
            ],
            Building.ProductType.Soul =>
            [
                CreatePart("soul#candle_flames", static (canvas, time) =>
                    canvas.Scale(1, .94f + .06f * MathF.Sin(time * 9) + .03f * MathF.Sin(time * 23), 0, 134)),
            ],
            Building.ProductType.Diamond =>
            [
                CreatePart("diamond#sulker_pupils", static (canvas, time) => canvas.Translate(17 * Glance(time), 0)),
                CreatePart("diamond#sulker_lids", static (canvas, time) => canvas.Scale(1, time % 5.7f < .14f ? 1.9f : 1 - .25f * Glance(time), 0, 170)),
            ],
            _ => [],
        };
    }

    static AnimatedSprite CreatePart(string name, Action<SKCanvas, float> transform, Func<double, float>? getOpacity = null) =>
        new AnimatedSprite("mine/room-" + name) { Transform = transform, GetOpacity = getOpacity }.At(0, 0);

    static void RaiseNotes(SKCanvas canvas, float time)
    {
        const float CenterX = 268, CenterY = 92;
        var progress = time % SongTime / SongTime;
        // In 3 seconds the notes rise from 12 below to 12 above their place and grow from .7 to
        // 1.1. The jump back is unseen, because their opacity is 0 at both ends.
        canvas.Translate(0, 12 - 24 * progress);
        canvas.RotateDegrees(-10 * MathF.Sin(progress * 9), CenterX, CenterY);
        canvas.Scale(.7f + .4f * progress, .7f + .4f * progress, CenterX, CenterY);
    }

    /// <summary>How far the eyes look aside, from 0 to 1.</summary>
    static float Glance(float time)
    {
        var age = time % GlanceInterval;
        // The eyes reach the side after .125 seconds, stay until 1.4 and are back at 1.6. After
        // that the second term is negative, and the clamp keeps 0 until the 10 seconds are over.
        return Math.Clamp(MathF.Min(age * 8, (GlanceTime - age) * 5), 0, 1);
    }
}
