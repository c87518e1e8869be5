using System.Runtime.InteropServices;

namespace Brindlefog;

/// <summary>The camera, and what it shows where.</summary>
public sealed partial class BattleWorld
{
    /// <summary>How far the middle of the battlefield is below the middle of the screen before the fight, in canvas units.</summary>
    const float FieldOffsetY = 124;

    /// <summary>Seconds for which the camera keeps a dead unit in view. Those that die right before the end of the fight stay in view.</summary>
    const float DeathViewTime = .6f;

    /// <summary>The visible area before the fight. The battlefield is lower: the rest belongs to the scenery and the bars.</summary>
    static readonly Vector2 initialVisibleSize = new(BattlefieldSize.X, Engine.Stage.Height / WorldCanvas.UnitsPerWorldUnit);

    /// <summary>The corners with plants in the foreground, from the middle of the screen.</summary>
    static readonly Rect lowerLeft = new(new(-960, -540), new(-720, -364)), lowerRight = new(new(720, -540), new(960, -364));

    readonly FightCamera camera = new();
    readonly List<Rect> visibleAreas = [];
    float timeSinceEnd;

    protected override Matrix3x2 ChildTransform => base.ChildTransform * Matrix3x2.CreateTranslation(shakeOffset.X, shakeOffset.Y - FieldOffsetY * camera.Zoom);

    /// <summary>Canvas units per world unit before the fight.</summary>
    float InitialZoom => Zoom / camera.Zoom;

    /// <summary>Whether a living unit has its feet in this area.</summary>
    /// <param name="area">In canvas units from the middle.</param>
    internal bool IsUnitIn(Rect area)
    {
        foreach (var unit in units)
            if (!unit.Source.IsDead && area.Contains(camera.FieldToScreen(WorldToField(unit.Position))))
                return true;
        return false;
    }

    /// <summary>Whether a living unit has its head in this area.</summary>
    /// <inheritdoc cref="IsUnitIn"/>
    internal bool IsHeadIn(Rect area)
    {
        foreach (var unit in units)
        {
            var height = unit.Top * InitialZoom / WorldCanvas.UnitsPerWorldUnit;
            if (!unit.Source.IsDead && area.Contains(camera.FieldToScreen(WorldToField(unit.Position) + new Vector2(0, height))))
                return true;
        }
        return false;
    }

    /// <summary>Converts a position in the world to the coordinates of <see cref="FightCamera"/>.</summary>
    Vector2 WorldToField(Vector2 position) => position * InitialZoom - new Vector2(0, FieldOffsetY);

    /// <summary>Resets the camera for the placement.</summary>
    void ResetCamera()
    {
        camera.Reset();
        (CameraPosition, VisibleSize) = (Vector2.Zero, initialVisibleSize);
    }

    void FollowFight(float seconds)
    {
        if (!IsFighting)
            return;
        var initialZoom = InitialZoom;
        timeSinceEnd = hasPlayerWon is null ? 0 : timeSinceEnd + seconds;
        visibleAreas.Clear();
        foreach (var unit in units)
        {
            if (unit.Source.IsDead && unit.SinceDeath - timeSinceEnd > DeathViewTime)
                continue;
            var (feet, fallPosition) = (WorldToField(unit.Position), WorldToField(unit.FallPosition));
            // A dead unit becomes as wide as it was tall.
            var size = new Vector2(unit.Source.IsDead ? unit.Top : unit.HalfWidth, unit.Top) * initialZoom / WorldCanvas.UnitsPerWorldUnit;
            visibleAreas.Add(new(Vector2.Min(feet, fallPosition) - new Vector2(size.X, 0), Vector2.Max(feet, fallPosition) + size));
        }
        // In a faster fight the camera is faster too, but not as much.
        camera.Follow(CollectionsMarshal.AsSpan(visibleAreas), Size, seconds * (1 + Speed) / 2);
        (CameraPosition, VisibleSize) = (camera.Position / initialZoom, initialVisibleSize / camera.Zoom);
    }
}
