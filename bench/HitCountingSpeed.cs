using System.Diagnostics;
using Brindlefog.Balance;

namespace Brindlefog.Bench;

/// <summary>
/// Reports the hits of real fights to quests, achievements and events, which count them. Measures weeks with and without an event, and
/// players with open and with completed achievements.
/// </summary>
sealed class HitCountingSpeed : IBenchmark
{
    const float FrameTime = 1 / 30f;
    const int Fights = 20, Rounds = 10, Weeks = 10;

    readonly List<DamageTakenNotification> hits = [];

    public string Text => "time to count the hits of a fight of 22 against 22, as a part of the time to simulate the fight";

    public double Limit => 0.01;

    public double Measure()
    {
        var fights = new RandomFights(ShippedConfiguration.Shared.Avatars, withStrangers: false);
        MeasureFights(fights, recordsHits: true);
        var fightTime = Enumerable.Range(0, Rounds).Min(_ => MeasureFights(fights, recordsHits: false));
        // Warm up first, otherwise the JIT's unoptimised code is measured.
        MeasureCounting(week: 0, isAllCompleted: false, rounds: 100 * Rounds);
        return Enumerable.Range(0, Weeks)
            .Max(week => Math.Max(MeasureCounting(week, isAllCompleted: false), MeasureCounting(week, isAllCompleted: true))) / fightTime;
    }

    /// <summary>Seconds to simulate all fights.</summary>
    double MeasureFights(RandomFights fights, bool recordsHits)
    {
        var time = TimeSpan.Zero;
        for (var seed = 0; seed < Fights; seed++)
        {
            var fight = fights.Begin(seed, squadSize: 22);
            if (recordsHits)
                foreach (var unit in fight.OwnSquad.Members.Concat(fight.EnemySquad.Members))
                    unit.DamageTaken += (_, hit) => hits.Add(hit);
            var start = Stopwatch.GetTimestamp();
            while (!fight.IsOver)
                fight.Update(FrameTime);
            time += Stopwatch.GetElapsedTime(start);
        }
        return time.TotalSeconds;
    }

    /// <summary>Seconds to count all hits, as if the player's squad had dealt them.</summary>
    double MeasureCounting(int week, bool isAllCompleted, int rounds = Rounds)
    {
        var now = GameTime.ReleaseDate.AddDays(7 * week + 1);
        using var features = new Features(ShippedConfiguration.Shared, new(), FeatureDependencies.Offline(new Views()) with { Now = () => now });
        if (isAllCompleted)
        {
            foreach (var achievement in features.Achievements.All)
                achievement.Set(int.MaxValue);
            features.Raids.PlayerCausedDamage(int.MaxValue);
        }
        return Enumerable.Range(0, rounds).Min(_ => ReportHits(features.Raids));
    }

    double ReportHits(Raids raids)
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var hit in hits)
        {
            if (hit.Evaded)
                raids.PlayerEvaded();
            if (hit.WasCrit)
                raids.PlayerCriticalCausedDamage(hit.Amount);
            raids.PlayerCausedDamage(hit.Amount);
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
