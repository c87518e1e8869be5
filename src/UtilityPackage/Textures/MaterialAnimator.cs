namespace Brindlefog.Utilities;

public enum AnimationType
{
    Loop = 0,

    /// <summary>Forth and back.</summary>
    Ping = 1,
    Once = 2,
}

/// <summary>Changes the <see cref="Surface"/> in which it stands, by and by.</summary>
public abstract class MaterialAnimator : Behaviour
{
    /// <summary>From the share of the time to the share of the change.</summary>
    public Easing Curve { get; init; } = Ease.Linear;

    /// <summary>Of one pass, in seconds.</summary>
    public float Duration { get; init; } = 1;

    /// <summary>Whether each begins somewhere else, so that many of them don't move as one.</summary>
    public bool StartRandom { get; init; }

    public AnimationType TypeOfAnimation { get; init; }

    public float CurrentTimer { get; set; }

    protected Surface Surface => (Surface)Target;

    /// <summary>How far the change has come.</summary>
    public virtual float GetFactor()
    {
        switch (TypeOfAnimation)
        {
            case AnimationType.Loop:
                CurrentTimer %= Duration;
                return Curve(CurrentTimer / Duration);
            case AnimationType.Ping:
                CurrentTimer %= 2 * Duration;
                return Curve(1 - MathF.Abs(1 - CurrentTimer / Duration));
            case AnimationType.Once:
                return Curve(Math.Clamp(CurrentTimer / Duration, 0, 1));
            default:
                throw new InvalidOperationException($"{TypeOfAnimation} is no kind of animation.");
        }
    }

    protected override void OnCreated()
    {
        if (StartRandom)
            CurrentTimer = Duration * Random.Shared.NextSingle();
    }

    protected sealed override void OnUpdate()
    {
        Show(GetFactor());
        CurrentTimer += Stage!.Loop.DeltaTime;
    }

    protected abstract void Show(float factor);
}
