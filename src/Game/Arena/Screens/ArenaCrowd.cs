namespace Brindlefog;

/// <summary>The audience of the arena. It hops and changes its expression when something happens.</summary>
sealed class ArenaCrowd : Node
{
    const double Change = .15, Excitement = 3.5;
    const float Hop = 10;

    readonly Dictionary<Mood, Backdrop> pictures = Enum.GetValues<Mood>().ToDictionary(mood => mood, mood => new Backdrop("arena/crowd-" + Icon.NameOf(mood)) { Alpha = 0 });
    readonly float ground;
    Mood mood;
    double untilCalm;

    /// <param name="ground">How much higher than drawn the crowd sits.</param>
    public ArenaCrowd(float ground)
    {
        this.ground = ground;
        IgnoresPointer = true;
        this.Fill();
        Position = new(0, ground);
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
    public void SetMood(Mood next, double seconds = Excitement)
    {
        untilCalm = seconds;
        if (next == mood)
            return;
        var before = pictures[mood];
        mood = next;
        pictures[next].MoveToFront();
        pictures[next].FadeTo(1, Change).Then(() => before.Alpha = before == pictures[mood] ? 1 : 0);
        new Sequence(this).Append(this.MoveYTo(ground + Hop, Change / 2)).Append(this.MoveYTo(ground, Change)).Start();
    }

    protected override void OnUpdate()
    {
        if (mood != Mood.Calm && (untilCalm -= Stage!.Loop.DeltaTime) <= 0)
            SetMood(Mood.Calm);
    }
}
