using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// The scenery of a battlefield, painted at the size in which it was drawn and by its middle. Wide windows show more of it. In a
/// fight the ground moves with the fighters and what lies behind it a little less, under a haze in which nobody takes a spectator
/// for a fighter.
/// </summary>
sealed class Field
{
    /// <summary>The width that is seen in the usual window; the drawing reaches further on both sides.</summary>
    const float Usual = 1920;

    /// <summary>How wide it is drawn. It grows a little for a window that is still wider, from where the sky meets the ground.</summary>
    internal const float Drawn = 2516;

    const float Horizon = 280;

    /// <summary>How much what lies far away takes part when the ground comes nearer and goes aside.</summary>
    const float FarZoom = .7f, FarWay = .75f;

    /// <summary>The haze comes within this time.</summary>
    const float HazeTime = 1;

    /// <summary>What is left of the plants in front while somebody fights behind them, and how fast they make way.</summary>
    const float Thin = .25f, MakingWay = 4;

    /// <summary>How far they go out of the picture for a zoom and for a way.</summary>
    const float PlantsZoom = 760, PlantsWay = .9f;

    static readonly Dictionary<string, FieldPart[]> fields = FightContent.Read<Dictionary<string, FieldPart[]>>("fields");

    static readonly ConcurrentDictionary<Backgrounds, FieldLayer[]> known = new();

    readonly FieldLayer[] layers;
    readonly Picture left, right;
    float time, haze, leftAlpha = 1, rightAlpha = 1;

    public Field(Backgrounds background)
    {
        layers = known.GetOrAdd(background, Layers);
        left = Pictures.Get(NameOf(background, "foreground_left"));
        right = Pictures.Get(NameOf(background, "foreground_right"));
    }

    public Spectators Spectators { get; } = new();

    /// <summary>Has ready what only a fight shows.</summary>
    /// <param name="scale">Pixels for one unit of the canvas.</param>
    public void Prepare(float scale) => Task.Run(() =>
    {
        foreach (var layer in layers)
            layer.Prepare(scale);
    }).Forget();

    /// <param name="isFighting">Whether there is something to look at in front of the scenery.</param>
    /// <param name="isLeftTaken">Somebody stands in the lower left corner, who must be seen.</param>
    /// <param name="isRightTaken">The same in the other corner.</param>
    public void Update(float seconds, bool isFighting, bool isLeftTaken, bool isRightTaken)
    {
        time += seconds;
        haze = isFighting ? Math.Min(1, haze + seconds / HazeTime) : 0;
        leftAlpha = Closer(leftAlpha, isLeftTaken);
        rightAlpha = Closer(rightAlpha, isRightTaken);

        float Closer(float alpha, bool isTaken) => Math.Clamp(alpha + (isTaken ? -MakingWay : MakingWay) * seconds, Thin, 1);
    }

    /// <param name="canvas">Of the world.</param>
    /// <param name="size">Of the world.</param>
    /// <param name="seen">How wide the window is, which can be more than that.</param>
    /// <param name="scale">Pixels for one unit of the canvas.</param>
    /// <param name="camera">From where it is seen.</param>
    public void DrawBehind(SKCanvas canvas, Vector2 size, float seen, float scale, FightCamera camera)
    {
        var growth = Math.Max(1, seen / Drawn);
        // Where the sky meets the ground, from the middle of the canvas.
        var horizon = size.Y / 2 - Horizon;
        var shown = camera.Show(new(0, horizon));
        foreach (var layer in layers)
        {
            var zoom = Math.Max(layer.IsGround ? camera.Zoom : 1 + (camera.Zoom - 1) * FarZoom, seen / Drawn);
            canvas.Save();
            canvas.Translate(size.X / 2 + shown.X * (layer.IsGround ? 1 : FarWay), size.Y / 2 - shown.Y);
            canvas.Scale(zoom);
            canvas.Translate(-Usual / 2, -Horizon);
            layer.Draw(canvas, time, Spectators, haze, scale * growth, camera.IsAtRest);
            canvas.Restore();
        }
    }

    public void DrawInFront(SKCanvas canvas, Vector2 size, FightCamera camera)
    {
        var away = PlantsZoom * MathF.Abs(camera.Zoom - 1) + PlantsWay * camera.Place.Length();
        Draw(left, leftAlpha, -away);
        Draw(right, rightAlpha, size.X - Usual + away);

        void Draw(Picture plants, float alpha, float x)
        {
            canvas.Save();
            canvas.Translate(x, 0);
            plants.Paint(canvas, plants.Bounds, alpha);
            canvas.Restore();
        }
    }

    static FieldLayer[] Layers(Backgrounds background)
    {
        var parts = fields[background.ToString()];
        var ground = Array.FindIndex(parts, part => part.Part == "ground");
        return [.. parts.Select((part, i) => new FieldLayer(part, NameOf(background, part.Part), isFar: i < ground))];
    }

    static string NameOf(Backgrounds background, string part) => $"fight/field-{background.ToString().ToLowerInvariant()}#{part}";
}
