using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// The scenery of a battlefield. It is drawn centred at its original size, so that wide windows show more of it. During a fight
/// the ground moves with the camera and the background a little less. A haze over the background keeps spectators from being
/// mistaken for fighters.
/// </summary>
sealed class BattleScenery
{
    /// <summary>The width that a normal window shows. The drawing extends further on both sides.</summary>
    const float Usual = 1920;

    /// <summary>The width of the drawing. In an even wider window it is enlarged, starting from the horizon.</summary>
    internal const float DesignWidth = 2516;

    const float Horizon = 280;

    /// <summary>How much the background follows the camera's zoom and its horizontal movement.</summary>
    const float FarZoom = .7f, FarWay = .75f;

    /// <summary>Seconds until the haze is complete.</summary>
    const float HazeTime = 1;

    /// <summary>The opacity of the foreground plants while a unit is behind them, and its change per second.</summary>
    const float Thin = .25f, MakingWay = 4;

    /// <summary>How far the plants move out of the picture when the camera zooms and when it moves.</summary>
    const float PlantsZoom = 760, PlantsWay = .9f;

    static readonly Dictionary<string, SceneryPart[]> fields = FightContent.Read<Dictionary<string, SceneryPart[]>>("fields");

    static readonly ConcurrentDictionary<Backgrounds, SceneryLayer[]> known = new();

    readonly SceneryLayer[] layers;
    readonly Picture left, right;
    float time, haze, leftAlpha = 1, rightAlpha = 1;

    public BattleScenery(Backgrounds background)
    {
        layers = known.GetOrAdd(background, Layers);
        left = Pictures.Get(NameOf(background, "foreground_left"));
        right = Pictures.Get(NameOf(background, "foreground_right"));
    }

    public Spectators Spectators { get; } = new();

    /// <summary>Renders in advance what only a fight shows.</summary>
    /// <param name="scale">Pixels per canvas unit.</param>
    public void Prepare(float scale) => Task.Run(() =>
    {
        foreach (var layer in layers)
            layer.Prepare(scale);
    }).Forget();

    /// <param name="isFighting">Shows the haze.</param>
    /// <param name="isLeftTaken">A unit stands in the lower left corner, so the plants there fade.</param>
    /// <param name="isRightTaken">The same for the lower right corner.</param>
    public void Update(float seconds, bool isFighting, bool isLeftTaken, bool isRightTaken)
    {
        time += seconds;
        haze = isFighting ? Math.Min(1, haze + seconds / HazeTime) : 0;
        leftAlpha = Closer(leftAlpha, isLeftTaken);
        rightAlpha = Closer(rightAlpha, isRightTaken);

        float Closer(float alpha, bool isTaken) => Math.Clamp(alpha + (isTaken ? -MakingWay : MakingWay) * seconds, Thin, 1);
    }

    /// <param name="size">The size of the canvas.</param>
    /// <param name="seen">The width of the window, which can be larger than the canvas.</param>
    /// <param name="scale">Pixels per canvas unit.</param>
    public void DrawBehind(SKCanvas canvas, Vector2 size, float seen, float scale, FightCamera camera)
    {
        var growth = Math.Max(1, seen / DesignWidth);
        // The horizon, from the middle of the canvas.
        var horizon = size.Y / 2 - Horizon;
        var shown = camera.FieldToScreen(new(0, horizon));
        foreach (var layer in layers)
        {
            var zoom = Math.Max(layer.IsGround ? camera.Zoom : 1 + (camera.Zoom - 1) * FarZoom, seen / DesignWidth);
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
        var away = PlantsZoom * MathF.Abs(camera.Zoom - 1) + PlantsWay * camera.Position.Length();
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

    static SceneryLayer[] Layers(Backgrounds background)
    {
        var parts = fields[background.ToString()];
        var ground = Array.FindIndex(parts, part => part.Part == "ground");
        return [.. parts.Select((part, i) => new SceneryLayer(part, NameOf(background, part.Part), isFar: i < ground))];
    }

    static string NameOf(Backgrounds background, string part) => $"fight/field-{background.ToString().ToLowerInvariant()}#{part}";
}
