namespace Brindlefog;

/// <summary>A group in the drawing of a battlefield, and how it moves. Lengths are in units of the drawing.</summary>
/// <param name="Part">The name of the group.</param>
/// <param name="Wave">The kind of movement; null for none.</param>
/// <param name="Seconds">The period of the movement.</param>
/// <param name="Phase">The offset within the period, from 0 to 1.</param>
/// <param name="X">How far it moves horizontally.</param>
/// <param name="Y">How far it moves vertically.</param>
/// <param name="Turn">Degrees.</param>
/// <param name="Width">The change of its width: .04 is 4 %.</param>
/// <param name="Height">The change of its height, as for the width.</param>
/// <param name="Around">The fixed point when it turns or changes its size.</param>
/// <param name="Side">The side that these spectators support: -1 for the player, 1 for the enemy.</param>
public sealed record SceneryPart(
    string Part, string? Wave = null, float Seconds = 1, float Phase = 0, float X = 0, float Y = 0, float Turn = 0, float Width = 0,
    float Height = 0, float[]? Around = null, int Side = 0)
{
    /// <summary>Transforms the canvas for the part's position at this time.</summary>
    /// <returns>The opacity.</returns>
    public float Move(SKCanvas canvas, float time, Spectators spectators)
    {
        var progress = (time / Seconds + Phase) % 1;
        var sine = MathF.Sin(progress * MathF.Tau);
        var (x, y) = (Around?[0] ?? 0, Around?[1] ?? 0);
        switch (Wave)
        {
            case "swing":
                canvas.Translate(X * sine, Y * sine);
                canvas.RotateDegrees(Turn * sine, x, y);
                canvas.Scale(1 + Width * sine, 1 + Height * sine, x, y);
                return 1;
            // Wisps, which also flicker.
            case "circle":
                canvas.Translate(X * sine, Y * MathF.Cos(progress * MathF.Tau));
                return .82f + .18f * MathF.Sin(time * 5 + Phase * 9);
            case "hop":
                canvas.Translate(0, -Y * MathF.Max(0, sine) * spectators.JoyOf(Side));
                return 1;
            case "raise":
                var height = Math.Clamp(2 * spectators.JoyOf(Side) - 1, 0, 1);
                canvas.Translate(X * sine * height, -Y * height);
                return height > 0 ? 1 : 0;
            case "rise":
                canvas.Translate(0, -Y * progress);
                return MathF.Min(1, MathF.Sin(progress * MathF.PI) * 1.3f);
            case "fall":
                canvas.Translate(0, Y * progress * progress);
                return progress < .9f ? 1 : (1 - progress) * 10;
            case "roll":
                // It rolls through the picture in a third of the period, and stays outside for the rest.
                var travel = Math.Clamp(progress * 3, 0, 1) - .5f;
                canvas.Translate(X * travel, -14 * MathF.Abs(MathF.Sin(travel * 31)));
                canvas.RotateDegrees(Turn * travel, x, y);
                return 1;
            case "flicker":
                var flame = MathF.Sin(time * 9.1f + Phase * 20) + .6f * MathF.Sin(time * 15.7f + Phase * 33);
                canvas.Translate(x, y);
                canvas.Skew(-.07f * MathF.Sin(time * 4.3f + Phase * 11), 0);
                canvas.Scale(1 - .03f * flame, 1 + .07f * flame);
                canvas.Translate(-x, -y);
                return 1;
            case "blink":
                return progress is > .93f and < .97f ? 0 : 1;
            case "watch":
                canvas.Translate(X * spectators.Attention, 0);
                return 1;
            default:
                return 1;
        }
    }
}
