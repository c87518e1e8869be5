namespace Brindlefog;

/// <summary>
/// A projectile in the air. The duration of its flight is fixed at the launch, even if the target moves. It arrives even if the
/// target or the thrower has died.
/// </summary>
public sealed class Projectile : ViewModel
{
    readonly ProjectileSettings settings;
    readonly IBattleTarget? target;
    readonly Action<Vector3> onArrival;
    readonly Vector3 sourcePosition, targetPosition;
    readonly float timeToTarget, arcHeight;
    Vector3 position;
    float travelledTime;

    /// <param name="target">Only used if the projectile is homing.</param>
    /// <param name="onArrival">Called with the position of the arrival.</param>
    public Projectile(
        ProjectileSettings settings, Vector3 sourcePosition, IBattleTarget? target, Vector3 targetPosition,
        Action<Vector3> onArrival)
    {
        this.settings = settings;
        this.target = settings.IsHoming ? target : null;
        this.onArrival = onArrival;
        this.sourcePosition = position = sourcePosition;
        this.targetPosition = targetPosition;
        var distance = Vector3.Distance(sourcePosition, targetPosition);
        timeToTarget = distance / settings.Speed;
        arcHeight = settings.ArcHeight * distance / settings.MaxDistance;
    }

    public ProjectileType Type => settings.Type;

    public ActionType Skill => settings.Skill;

    /// <summary>The unit that it follows; null on a flight to a position.</summary>
    public IBattleTarget? Target => target;

    /// <summary>The destination, as long as the target doesn't move.</summary>
    public Vector3 Destination => target?.Position ?? targetPosition;

    /// <summary>The completed part of the flight, from 0 to 1.</summary>
    public float Progress => timeToTarget > 0 ? Math.Min(1, travelledTime / timeToTarget) : 1;

    public Vector3 Position
    {
        get => position;
        private set => setProperty(ref position, value);
    }

    /// <summary>Degrees, from the destination to the projectile: 180 if it flies to the right.</summary>
    public float Rotation { get; private set => setProperty(ref field, value); }

    public bool IsDead { get; private set => setProperty(ref field, value); }

    public void Update(float deltaTime)
    {
        if (IsDead)
            return;
        travelledTime += deltaTime;
        var destination = Destination;
        var progress = timeToTarget > 0 ? travelledTime / timeToTarget : 1;
        // In the last frame only the straight line ends at the destination. The arc goes on, so the projectile can arrive a little lower.
        var straightPosition = Vector3.Lerp(sourcePosition, destination, Math.Min(progress, 1));
        var newPosition = new Vector3(straightPosition.X, straightPosition.Y + MathF.Sin(progress * MathF.PI) * arcHeight, 0);
        // Set first, because the views follow the position.
        Rotation = float.RadiansToDegrees(MathF.Atan2(newPosition.Y - destination.Y, newPosition.X - destination.X));
        Position = newPosition;
        if (progress < 1)
            return;
        onArrival(Position);
        IsDead = true;
    }
}
