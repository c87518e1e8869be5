namespace Brindlefog;

/// <summary>
/// Something in the air. It takes as long as the way was at the launch, also when its target runs, and arrives even if the target
/// or whoever sent it has died meanwhile.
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

    /// <param name="target">Nobody for a flight to a place.</param>
    /// <param name="onArrival">Gets the place of the arrival.</param>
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

    /// <summary>Whom it follows; nobody on a flight to a place.</summary>
    public IBattleTarget? Target => target;

    /// <summary>Where it will arrive, if its target stays where it is.</summary>
    public Vector3 Aim => target?.Position ?? targetPosition;

    /// <summary>How much of the way lies behind it, from 0 to 1.</summary>
    public float Progress => timeToTarget > 0 ? Math.Min(1, travelledTime / timeToTarget) : 1;

    public Vector3 Position
    {
        get => position;
        private set => setProperty(ref position, value);
    }

    /// <summary>In degrees, from its aim to itself: 180 on its way to the right.</summary>
    public float Rotation { get; private set => setProperty(ref field, value); }

    public bool IsDead { get; private set => setProperty(ref field, value); }

    public void Update(float deltaTime)
    {
        if (IsDead)
            return;
        travelledTime += deltaTime;
        var aim = Aim;
        var progress = timeToTarget > 0 ? travelledTime / timeToTarget : 1;
        var way = Vector3.Lerp(sourcePosition, aim, Math.Min(progress, 1));
        var place = new Vector3(way.X, way.Y + MathF.Sin(progress * MathF.PI) * arcHeight, 0);
        // First, because whoever draws it follows the position.
        Rotation = float.RadiansToDegrees(MathF.Atan2(place.Y - aim.Y, place.X - aim.X));
        Position = place;
        if (progress < 1)
            return;
        onArrival(Position);
        IsDead = true;
    }
}
