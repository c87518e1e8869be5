/*
 * Relates the cost of counting hits to the cost of the fights that produce them. Fight first runs
 * with recording on and fills the shared list of blows, then runs without it for the reference
 * time. Count builds fresh features for a given week and state of the achievements, and Replay
 * feeds them the recorded blows. The recording has to come first, because Replay would otherwise
 * loop over an empty list.
 */
using System.Diagnostics;
using Brindlefog.Balance;

namespace Brindlefog.Bench;

/// <summary>Counts hits as all subscribers do, with and without an event, with open and with completed achievements.</summary>
sealed class FeedSpeed : IBenchmark
{
    const float FrameTime = 1 / 30f;
    const int Fights = 20, Rounds = 10, Weeks = 10;

    readonly List<DamageTakenNotification> blows = [];

    public string Text => "time to count the hits of a fight of 22 against 22, as a part of the time to simulate the fight";

    public double Limit => 0.01;

    public double Measure()
    {
        var fights = new RandomFights(ShippedConfiguration.Shared.Avatars, withStrangers: false);
        // Recording has a run of its own, so that the subscribers don't add to the fight time. It
        // must happen just once, since another recording would append the same blows again.
        Fight(fights, isRecorded: true);
        var fightTime = Enumerable.Range(0, Rounds).Min(_ => Fight(fights, isRecorded: false));
        // Warm up first, otherwise the JIT's unoptimised code is measured.
        Count(week: 0, isAllWon: false, rounds: 100 * Rounds);
        // The slowest of 20 cases counts, ten weeks with two states each. Blows and fight time
        // both cover the same 20 seeds, so their ratio holds for a single fight too.
        return Enumerable.Range(0, Weeks).Max(week => Math.Max(Count(week, isAllWon: false), Count(week, isAllWon: true))) / fightTime;
    }

    double Fight(RandomFights fights, bool isRecorded)
    {
        var time = TimeSpan.Zero;
        for (var seed = 0; seed < Fights; seed++)
        {
            var fight = fights.Begin(seed, squadSize: 22);
            if (isRecorded)
                foreach (var unit in fight.OwnSquad.Members.Concat(fight.EnemySquad.Members))
                    unit.DamageTaken += (_, blow) => blows.Add(blow);
            var start = Stopwatch.GetTimestamp();
            while (!fight.IsOver)
                fight.Update(FrameTime);
            time += Stopwatch.GetElapsedTime(start);
        }
        return time.TotalSeconds;
    }

    /// <summary>Seconds to count all hits, as if the player's squad had dealt them.</summary>
    double Count(int week, bool isAllWon, int rounds = Rounds)
    {
        // Week 0 gives the first day after the release date, week 9 the 64th.
        var now = GameTime.ReleaseDate.AddDays(7 * week + 1);
        using var features = new Features(ShippedConfiguration.Shared, new(), FeatureDependencies.Offline(new Views()) with { Now = () => now });
        if (isAllWon)
        {
            foreach (var achievement in features.Achievements.All)
                achievement.Set(int.MaxValue);
            features.Raids.PlayerCausedDamage(int.MaxValue);
        }
        return Enumerable.Range(0, rounds).Min(_ => Replay(features.Raids));
    }

    double Replay(Raids raids)
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var blow in blows)
        {
            if (blow.Evaded)
                raids.PlayerEvaded();
            if (blow.WasCrit)
                raids.PlayerCriticalCausedDamage(blow.Amount);
            // A critical hit is reported twice, as critical and as damage.
            raids.PlayerCausedDamage(blow.Amount);
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
