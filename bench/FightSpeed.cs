using System.Diagnostics;
using Brindlefog.Balance;

namespace Brindlefog.Bench;

sealed class FightSpeed : IBenchmark
{
    const float FrameTime = 1 / 30f;

    public string Text => "time to simulate a fight of 22 against 22 at 30 frames per second, as a part of the fight's duration";

    public double Limit => 0.001;

    public double Measure()
    {
        var fights = new RandomFights(ShippedConfiguration.Shared.Avatars, withStrangers: false);
        Run(fights, 100);
        // Other programs can only slow it down, so the fastest round counts.
        return Enumerable.Range(0, 5).Min(_ => Run(fights, 40));
    }

    static double Run(RandomFights fights, int count)
    {
        var own = TimeSpan.Zero;
        double played = 0;
        for (var seed = 0; seed < count; seed++)
        {
            var fight = fights.Begin(seed, squadSize: 22);
            var start = Stopwatch.GetTimestamp();
            for (; !fight.IsOver; played += FrameTime)
                fight.Update(FrameTime);
            own += Stopwatch.GetElapsedTime(start);
        }
        return own.TotalSeconds / played;
    }
}
