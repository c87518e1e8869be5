namespace Brindlefog;

/// <summary>Those who have paid to see it. They hop when something happens, and take sides.</summary>
sealed class ArenaCrowd : Node
{
    const double Change = .15, Excitement = 3.5;
    const float Hop = 10;

    readonly Dictionary<Mood, Backdrop> pictures = Enum.GetValues<Mood>().ToDictionary(mood => mood, mood => new Backdrop("arena/crowd-" + Icon.NameOf(mood)) { Alpha = 0 });
    readonly float ground;
    Mood mood;
    double untilCalm;

    /// <param name="ground">How much higher than drawn they sit.</param>
    public ArenaCrowd(float ground)
    {
        this.ground = ground;
        LetsPointerThrough = true;
        this.Fill();
        Position = new(0, ground);
        Children = [.. pictures.Values];
        pictures[Mood.Calm].Alpha = 1;
    }

    public enum Mood
    {
        Calm,

        /// <summary>For the player, who fights from there.</summary>
        Left,

        Right,

        Shocked,
    }

    /// <summary>For a while; then they look for their popcorn again.</summary>
    public void Get(Mood next, double seconds = Excitement)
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
            Get(Mood.Calm);
    }
}
