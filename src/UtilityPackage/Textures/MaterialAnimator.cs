namespace Brindlefog.Utilities;

public enum AnimationType
{
    Loop = 0,

    /// <summary>Back and forth.</summary>
    Ping = 1,
    Once = 2,
}

/// <summary>Animates its parent, a <see cref="Surface"/>.</summary>
public abstract class MaterialAnimator : Behaviour
{
    /// <summary>Maps the fraction of the time to the progress of the animation.</summary>
    public Easing Curve { get; init; } = Ease.Linear;

    /// <summary>Seconds for one pass.</summary>
    public float Duration { get; init; } = 1;

    /// <summary>Whether to start at a random time, so that several surfaces don't move in step.</summary>
    public bool StartRandom { get; init; }

    public AnimationType TypeOfAnimation { get; init; }

    /// <summary>Seconds.</summary>
    public float CurrentTimer { get; set; }

    protected Surface Surface => (Surface)Target;

    /// <summary>The current progress of the animation.</summary>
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
                throw new InvalidOperationException($"{TypeOfAnimation} isn't a kind of animation.");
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
