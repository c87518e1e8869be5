/*
 * Simulates fights without drawing them and divides the computing time by the time the fights
 * would last for a player. Run takes the seeds from 0 upwards, so each measured round repeats the
 * same 40 fights.
 */
using System.Diagnostics;
using Brindlefog.Balance;

namespace Brindlefog.Bench;

sealed class FightSpeed : IBenchmark
{
    const float FrameTime = 1 / 30f;

    public string Text => "time to simulate a fight of 22 against 22 at 30 frames per second, as a part of the fight's duration";

    /// <summary>
    /// One second of fighting may take one millisecond to compute.
    /// </summary>
    public double Limit => 0.001;

    public double Measure()
    {
        var fights = new RandomFights(ShippedConfiguration.Shared.Avatars, withStrangers: false);
        // This result is dropped; the run only warms up the code.
        Run(fights, 100);
        // Other programs can only slow down a round, so the fastest one counts.
        return Enumerable.Range(0, 5).Min(_ => Run(fights, 40));
    }

    static double Run(RandomFights fights, int count)
    {
        var elapsed = TimeSpan.Zero;
        double fightDuration = 0;
        for (var seed = 0; seed < count; seed++)
        {
            var fight = fights.Begin(seed, squadSize: 22);
            var start = Stopwatch.GetTimestamp();
            for (; !fight.IsOver; fightDuration += FrameTime)
                fight.Update(FrameTime);
            elapsed += Stopwatch.GetElapsedTime(start);
        }
        return elapsed.TotalSeconds / fightDuration;
    }
}
