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
    const float NormalWidth = 1920;

    /// <summary>The width of the drawing. In an even wider window it is enlarged, starting from the horizon.</summary>
    internal const float DesignWidth = 2516;

    /// <summary>The distance of the horizon from the upper edge of the drawing.</summary>
    const float Horizon = 280;

    /// <summary>How much the background follows the camera's zoom and its horizontal movement.</summary>
    const float BackgroundZoom = .7f, BackgroundMovement = .75f;

    /// <summary>Seconds until the haze is complete.</summary>
    const float HazeTime = 1;

    /// <summary>The opacity of the foreground plants while a unit is behind them, and its change per second.</summary>
    const float CoveringAlpha = .25f, AlphaSpeed = 4;

    /// <summary>How far the plants move out of the picture when the camera zooms and when it moves.</summary>
    const float PlantsZoomOffset = 760, PlantsMoveOffset = .9f;

    static readonly Dictionary<string, SceneryPart[]> fields = FightContent.Read<Dictionary<string, SceneryPart[]>>("fields");

    static readonly ConcurrentDictionary<Backgrounds, SceneryLayer[]> layerCache = new();

    readonly SceneryLayer[] layers;
    readonly Picture leftPlants, rightPlants;
    float time, haze, leftAlpha = 1, rightAlpha = 1;

    public BattleScenery(Backgrounds background)
    {
        layers = layerCache.GetOrAdd(background, CreateLayers);
        leftPlants = Pictures.Get(NameOf(background, "foreground_left"));
        rightPlants = Pictures.Get(NameOf(background, "foreground_right"));
    }

    public Spectators Spectators { get; } = new();

    /// <summary>Renders the layers with haze in advance, because they are only drawn once the fight starts.</summary>
    /// <param name="scale">Pixels per canvas unit.</param>
    public void Prepare(float scale) => Task.Run(() =>
    {
        foreach (var layer in layers)
            layer.Prepare(scale);
    }).Forget();

    /// <param name="isFighting">Shows the haze.</param>
    /// <param name="isUnitLeft">Whether a unit stands in the lower left corner, so that the plants there must fade.</param>
    /// <param name="isUnitRight">The same for the lower right corner.</param>
    public void Update(float seconds, bool isFighting, bool isUnitLeft, bool isUnitRight)
    {
        time += seconds;
        haze = isFighting ? Math.Min(1, haze + seconds / HazeTime) : 0;
        leftAlpha = UpdateAlpha(leftAlpha, isUnitLeft);
        rightAlpha = UpdateAlpha(rightAlpha, isUnitRight);

        float UpdateAlpha(float alpha, bool isCovering) => Math.Clamp(alpha + (isCovering ? -AlphaSpeed : AlphaSpeed) * seconds, CoveringAlpha, 1);
    }

    /// <param name="size">The size of the canvas.</param>
    /// <param name="windowWidth">The width of the window, which can be larger than the canvas.</param>
    /// <param name="scale">Pixels per canvas unit.</param>
    public void DrawBehind(SKCanvas canvas, Vector2 size, float windowWidth, float scale, FightCamera camera)
    {
        var minZoom = windowWidth / DesignWidth;
        var horizonAboveMiddle = size.Y / 2 - Horizon;
        var horizonOnScreen = camera.FieldToScreen(new(0, horizonAboveMiddle));
        foreach (var layer in layers)
        {
            var zoom = Math.Max(layer.IsGround ? camera.Zoom : 1 + (camera.Zoom - 1) * BackgroundZoom, minZoom);
            canvas.Save();
            canvas.Translate(size.X / 2 + horizonOnScreen.X * (layer.IsGround ? 1 : BackgroundMovement), size.Y / 2 - horizonOnScreen.Y);
            canvas.Scale(zoom);
            canvas.Translate(-NormalWidth / 2, -Horizon);
            layer.Draw(canvas, time, Spectators, haze, scale * Math.Max(1, minZoom), camera.IsAtRest);
            canvas.Restore();
        }
    }

    public void DrawInFront(SKCanvas canvas, Vector2 size, FightCamera camera)
    {
        var offset = PlantsZoomOffset * MathF.Abs(camera.Zoom - 1) + PlantsMoveOffset * camera.Position.Length();
        Draw(leftPlants, leftAlpha, -offset);
        Draw(rightPlants, rightAlpha, size.X - NormalWidth + offset);

        void Draw(Picture plants, float alpha, float x)
        {
            canvas.Save();
            canvas.Translate(x, 0);
            plants.Paint(canvas, plants.Bounds, alpha);
            canvas.Restore();
        }
    }

    static SceneryLayer[] CreateLayers(Backgrounds background)
    {
        var parts = fields[background.ToString()];
        var ground = Array.FindIndex(parts, part => part.Part == "ground");
        return [.. parts.Select((part, i) => new SceneryLayer(part, NameOf(background, part.Part), isFar: i < ground))];
    }

    static string NameOf(Backgrounds background, string part) => $"fight/field-{background.ToString().ToLowerInvariant()}#{part}";
}
