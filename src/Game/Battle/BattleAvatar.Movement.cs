namespace Brindlefog;

/// <summary>Position and movement.</summary>
public sealed partial class BattleAvatar
{
    const float Epsilon = 1e-6f;

    Slide? slide;

    public float Speed { get; }

    public float TotalSpeed => Speed * SpeedBoost * StatBonusFunc().SpeedBonus;

    public Vector3 Position { get; private set => setProperty(ref field, value); }

    public float LookDirection { get; private set => setProperty(ref field, value); } = 1;

    public void MoveTo(Vector3 targetPosition)
    {
        if (!IsDead && !IsInShell)
            Position = Battleground.Clamp(targetPosition);
    }

    public void MoveTowards(Vector3 targetPositionOffset, float deltaTime)
    {
        if (IsDead || IsInShell)
            return;
        var distance = targetPositionOffset.Length();
        var step = distance > Epsilon ? GetStep(targetPositionOffset * (deltaTime / distance)) : Vector3.Zero;
        var length = step.Length();
        if (length < Epsilon)
            Idle();
        else
            MoveTo(Position + (distance <= length ? targetPositionOffset : step));
    }

    public void MoveOverTime(Vector3 targetPosition, float duration) => slide = new(Position, targetPosition, duration);

    public void KnockBack(Vector3 offset) => MoveTo(Position + offset);

    public void LookInDirection(Vector2 direction)
    {
        // At a border the unit moves in another direction than it wants to.
        var step = GetStep(new(direction, 0));
        if (step.Length() >= Epsilon)
            LookDirection = step.X < 0 ? -1 : 1;
    }

    public void Idle()
    {
        if (!IsDead && HasSubscribers)
            onPropertyChanged("Idle");
    }

    /// <summary>A step at the unit's speed. At a border the unit moves along it without losing speed, and in a corner it stops.</summary>
    /// <param name="direction">Its length is the duration of the step in seconds.</param>
    Vector3 GetStep(Vector3 direction)
    {
        var desired = direction * TotalSpeed;
        var possible = desired with
        {
            X = Math.Clamp(desired.X, -Battleground.Right - Position.X, Battleground.Right - Position.X),
            Y = Math.Clamp(desired.Y, -Battleground.Top - Position.Y, Battleground.Top - Position.Y),
        };
        if (possible == desired)
            return desired;
        var length = possible.Length();
        return length > 1e-5f ? possible * (desired.Length() / length) : Vector3.Zero;
    }

    void UpdateSlide(float deltaTime)
    {
        if (slide is null)
            return;
        Position = slide.Advance(deltaTime);
        if (slide.IsOver)
            slide = null;
    }

    /// <summary>A movement that another unit causes. It starts fast and slows down.</summary>
    sealed class Slide(Vector3 from, Vector3 to, float duration)
    {
        float time;

        public bool IsOver => time >= duration;

        public Vector3 Advance(float deltaTime)
        {
            time += deltaTime;
            var remaining = IsOver ? 0 : 1 - time / duration;
            return Vector3.Lerp(from, to, 1 - remaining * remaining);
        }
    }
}
