namespace Brindlefog;

/// <summary>The audience of the arena. It hops and changes its expression when something happens.</summary>
sealed class ArenaCrowd : Node
{
    const double ChangeTime = .15, DefaultMoodTime = 3.5;
    const float HopHeight = 10;

    readonly Dictionary<Mood, Backdrop> pictures = Enum.GetValues<Mood>()
        .ToDictionary(mood => mood, mood => new Backdrop("arena/crowd-" + Icon.NameOf(mood)) { Alpha = 0 });
    readonly float baseY;
    Mood mood;
    double secondsUntilCalm;

    /// <param name="baseY">The vertical position while the crowd doesn't hop.</param>
    public ArenaCrowd(float baseY)
    {
        this.baseY = baseY;
        IgnoresPointer = true;
        this.Fill();
        Position = new(0, baseY);
        Children = [.. pictures.Values];
        pictures[Mood.Calm].Alpha = 1;
    }

    public enum Mood
    {
        Calm,

        /// <summary>Cheers for the player, who fights on the left.</summary>
        Left,

        Right,

        Shocked,
    }

    /// <summary>Shows a mood for some seconds, then the crowd calms down.</summary>
    public void SetMood(Mood next, double seconds = DefaultMoodTime)
    {
        secondsUntilCalm = seconds;
        if (next == mood)
            return;
        var previous = pictures[mood];
        mood = next;
        pictures[next].MoveToFront();
        // The previous mood may have returned before the end of the animation.
        pictures[next].FadeTo(1, ChangeTime).Then(() => previous.Alpha = previous == pictures[mood] ? 1 : 0);
        new Sequence(this).Append(this.MoveYTo(baseY + HopHeight, ChangeTime / 2)).Append(this.MoveYTo(baseY, ChangeTime)).Start();
    }

    protected override void OnUpdate()
    {
        if (mood != Mood.Calm && (secondsUntilCalm -= Stage!.Loop.DeltaTime) <= 0)
            SetMood(Mood.Calm);
    }
}
