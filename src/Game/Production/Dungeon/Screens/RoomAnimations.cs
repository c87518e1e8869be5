namespace Brindlefog;

/// <summary>
/// What always moves in a room: a canary's notes, candle flames, the eyes of a sulking diamond or behind a closed door.
/// </summary>
sealed class RoomAnimations : Node
{
    const float GlanceEvery = 10, GlanceFor = 1.6f;

    public RoomAnimations()
    {
        IgnoresPointer = true;
        Product = null;
    }

    /// <summary>Null for a locked room.</summary>
    public Building.ProductType? Product
    {
        set => Children = value switch
        {
            null => [Part("locked#hatch_eyes", static (canvas, time) => canvas.Scale(1, time % 4.3f < .16f ? .08f : 1, 0, 161))],
            Building.ProductType.Gold => [Part("gold#canary_notes", static (canvas, time) => Sing(canvas, time, 268, 92), static time => MathF.Sin((float)(time % 3 / 3) * MathF.PI))],
            Building.ProductType.Soul => [Part("soul#candle_flames", static (canvas, time) => canvas.Scale(1, .94f + .06f * MathF.Sin(time * 9) + .03f * MathF.Sin(time * 23), 0, 134))],
            Building.ProductType.Diamond =>
            [
                Part("diamond#sulker_pupils", static (canvas, time) => canvas.Translate(17 * Glance(time), 0)),
                Part("diamond#sulker_lids", static (canvas, time) => canvas.Scale(1, time % 5.7f < .14f ? 1.9f : 1 - .25f * Glance(time), 0, 170)),
            ],
            _ => [],
        };
    }

    static AnimatedSprite Part(string name, Action<SKCanvas, float> move, Func<double, float>? shine = null) =>
        new AnimatedSprite("mine/room-" + name) { Transform = move, GetOpacity = shine }.At(0, 0);

    static void Sing(SKCanvas canvas, float time, float x, float y)
    {
        var song = time % 3 / 3;
        canvas.Translate(0, 12 - 24 * song);
        canvas.RotateDegrees(-10 * MathF.Sin(song * 9), x, y);
        canvas.Scale(.7f + .4f * song, .7f + .4f * song, x, y);
    }

    /// <summary>How far the eyes look aside, from 0 to 1.</summary>
    static float Glance(float time) => Math.Clamp(MathF.Min(time % GlanceEvery * 8, (GlanceFor - time % GlanceEvery) * 5), 0, 1);
}
