/*
 * Measures the pure calculations behind the roster, without any drawing. CreateRoster builds a
 * save with upgraded minions and full artefact slots, and Run reads their stats and sorts them by
 * each key. The same avatars serve all rounds, so creating them is not part of the result.
 */
using System.Diagnostics;

namespace Brindlefog.Bench;

sealed class RosterSpeed : IBenchmark
{
    /// <summary>
    /// All keys are converted to long, so one loop can sort by any of them.
    /// </summary>
    static readonly Func<IAvatar, long>[] sortKeys =
    [
        avatar => avatar.Shards, avatar => avatar.EvolutionLevel, avatar => (long)avatar.Rarity,
        avatar => avatar.Power, avatar => avatar.Index, avatar => avatar.Usability,
    ];

    public string Text => "milliseconds to calculate the stats of all fifty minions with full artefacts, and to sort them in every order";

    public double Limit => 0.5;

    public double Measure()
    {
        var avatars = CreateRoster();
        // A longer run whose result is dropped, so that the measured rounds find warm code.
        Run(avatars, 2000);
        // Other programs can only slow down a round, so the fastest one counts.
        return Enumerable.Range(0, 10).Min(_ => Run(avatars, 200));
    }

    static IReadOnlyList<IAvatar> CreateRoster()
    {
        var config = ShippedConfiguration.Shared;
        var artefacts = new ArtefactGenerator(config.Artefacts);
        var save = new SaveData();
        // Configurations can share a shard id, but the save gets one entry for each id.
        foreach (var minion in config.Avatars.Avatars.DistinctBy(avatar => avatar.ShardId))
        {
            // The values depend on the id, so the minions differ and each run gets the same ones.
            // Id 7, for example, has 207 shards, attack level 7 and artefact seeds from 21
            // upwards.
            save.Avatars.AddData(new AvatarData
            {
                ShardId = minion.ShardId,
                EvolutionLevel = 2,
                Shards = 200 + minion.ShardId,
                AttackUpgradeLevel = minion.ShardId,
                Artefacts = [.. Enumerable.Range(0, Avatar.SlotCount).Select(slot => artefacts.Generate(minion.ShardId * 3 + slot)!)],
            });
        }
        return new Features(config, save, FeatureDependencies.Offline(new Views())).Avatars.AllAvatars;
    }

    static double Run(IReadOnlyList<IAvatar> avatars, int times)
    {
        var sum = 0.0;
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < times; i++)
        {
            foreach (var avatar in avatars)
            {
                sum += avatar.Power + avatar.HealthValueAtCurrentLevel + avatar.SpeedValueAtCurrentLevel
                    + avatar.AttackActionAtCurrentLevel.Value + avatar.SpecialActionAtCurrentLevel.Value + avatar.AttackRate
                    + avatar.CritChance + avatar.EvadeChance;
            }
            // ToList forces the whole sort. Without it, LINQ could just search for the first
            // element.
            foreach (var sortKey in sortKeys)
                sum += avatars.OrderByDescending(sortKey).ToList()[0].Shards;
        }
        // Dividing by the number of passes makes runs of any length comparable.
        var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds / times;
        // Using the sum keeps the compiler from removing the calculations.
        return double.IsFinite(sum) ? milliseconds : double.PositiveInfinity;
    }
}
