using System.Runtime.InteropServices;

namespace Brindlefog;

/// <summary>The camera, and what it shows where.</summary>
public sealed partial class BattleWorld
{
    /// <summary>How far the middle of the battlefield is below the middle of the screen before the fight.</summary>
    const float Lowered = 124;

    /// <summary>Seconds for which the camera keeps a dead unit in view. After the last death it does so until the result.</summary>
    const float Mourned = .6f;

    /// <summary>The visible area before the fight. The battlefield is lower: the rest belongs to the scenery and the bars.</summary>
    static readonly Vector2 seenBefore = new(BattlefieldSize.X, Engine.Stage.Height / WorldCanvas.UnitsPerWorldUnit);

    /// <summary>The corners with plants in the foreground, from the middle of the screen.</summary>
    static readonly Rect lowerLeft = new(new(-960, -540), new(-720, -364)), lowerRight = new(new(720, -540), new(960, -364));

    readonly FightCamera view = new();
    readonly List<Rect> inSight = [];
    float sinceEnd;

    protected override Matrix3x2 ChildTransform => base.ChildTransform * Matrix3x2.CreateTranslation(shaken.X, shaken.Y - Lowered * view.Zoom);

    /// <summary>Canvas units per world unit before the fight.</summary>
    float UsualZoom => Zoom / view.Zoom;

    /// <summary>Whether a living unit has its feet in this area.</summary>
    /// <param name="place">In canvas units from the middle.</param>
    internal bool IsUnitIn(Rect place)
    {
        foreach (var unit in units)
            if (!unit.Source.IsDead && place.Contains(view.FieldToScreen(FeetOf(unit.Position))))
                return true;
        return false;
    }

    /// <summary>Whether a living unit has its head in this area.</summary>
    /// <inheritdoc cref="IsUnitIn"/>
    internal bool IsHeadIn(Rect place)
    {
        foreach (var unit in units)
            if (!unit.Source.IsDead && place.Contains(view.FieldToScreen(FeetOf(unit.Position) + new Vector2(0, unit.Top * UsualZoom / WorldCanvas.UnitsPerWorldUnit))))
                return true;
        return false;
    }

    Vector2 FeetOf(Vector2 place) => place * UsualZoom - new Vector2(0, Lowered);

    /// <summary>Resets the camera for the placement.</summary>
    void StandStill()
    {
        view.Reset();
        (CameraPosition, VisibleSize) = (Vector2.Zero, seenBefore);
    }

    void FollowFight(float seconds)
    {
        if (!IsFighting)
            return;
        var usual = UsualZoom;
        sinceEnd = hasPlayerWon is null ? 0 : sinceEnd + seconds;
        inSight.Clear();
        foreach (var unit in units)
        {
            if (unit.Source.IsDead && unit.SinceDeath - sinceEnd > Mourned)
                continue;
            var (feet, grave) = (FeetOf(unit.Position), FeetOf(unit.FallPosition));
            // A dead unit becomes as wide as it was tall.
            var size = new Vector2(unit.Source.IsDead ? unit.Top : unit.HalfWidth, unit.Top) * usual / WorldCanvas.UnitsPerWorldUnit;
            inSight.Add(new(Vector2.Min(feet, grave) - new Vector2(size.X, 0), Vector2.Max(feet, grave) + size));
        }
        view.Follow(CollectionsMarshal.AsSpan(inSight), Size, seconds * (1 + Speed) / 2);
        (CameraPosition, VisibleSize) = (view.Position / usual, seenBefore / view.Zoom);
    }
}
