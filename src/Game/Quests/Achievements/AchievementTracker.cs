/*
 * Turns each tracked statistic into progress on the achievement chains that depend on it. The
 * constructor joins the fixed table of chain ids with the configured steps once, then subscribes
 * Count to the statistics. Count raises the steps of each affected chain and afterwards tells the
 * platforms the new total.
 */
namespace Brindlefog;

/// <summary>Adds what players do to their achievements, and reports it to platforms that show achievements of their own.</summary>
public sealed class AchievementTracker
{
    /// <summary>
    /// The ids must equal those in the configuration; one without configured steps is dropped by
    /// the constructor. Chains that share a statistic advance independently, and a statistic that
    /// isn't listed counts for nothing.
    /// </summary>
    static readonly Dictionary<StatisticType, string[]> chainsOf = new()
    {
        [StatisticType.CollectGold] = ["achievement_collect_gold"],
        [StatisticType.CollectSoul] = ["achievement_collect_soul"],
        [StatisticType.CollectAvatarShard] = ["achievement_collect_minions", "achievement_collect_minions_portal"],
        [StatisticType.CollectArtefact] = ["achievement_collect_artefact"],
        [StatisticType.UpgradeMinion] = ["achievement_train_minions", "achievement_train_minions_soul"],
        [StatisticType.UpgradeDungeon] = ["achievement_upgrade_dungeon", "achievement_upgrade_dungeon_portal"],
        [StatisticType.UpgradeArtefact] = ["achievement_upgrade_artefact"],
        [StatisticType.WonMainRaidBattle] = ["achievement_win_raids"],
        [StatisticType.WonEventRaidBattle] = ["achievement_win_event", "achievement_won_raid_battle"],
        [StatisticType.WonPVPBattle] = ["achievement_win_pvp", "achievement_win_pvp_portal"],
        [StatisticType.SpinWheel] = ["achievement_spin_wheel", "achievement_spin_wheel_soul"],
        [StatisticType.EvolvedMinion] = ["achievement_evolve_minions", "achievement_evolve_minions_soul"],
        [StatisticType.CollectResetSoul] = ["achievement_reset"],
        [StatisticType.CollectGoldInGoldmine] = ["achievement_collect_gold_from_goldmine"],
        [StatisticType.CollectPortalsInPortalmine] = ["achievement_collect_portals_in_portalmine"],
        [StatisticType.UsePortal] = ["achievement_use_portals", "achievement_use_portals_portal"],
        [StatisticType.CompleteTavernMission] = ["achievement_complete_tavern_mission"],
        [StatisticType.ReachedNewMaxMainRaidLevel] = ["achievement_reached_new_max_main_raid_level"],
        [StatisticType.KiledMinion] = ["achievement_kill_minions"],
        [StatisticType.CollectMinions] = ["achievement_collector"],
        [StatisticType.CollectCollections] = ["achievement_librarian"],
        [StatisticType.CausedCriticalDamage] = ["achievement_critical_damage"],
        [StatisticType.CausedDamage] = ["achievement_damage"],
        [StatisticType.Evaded] = ["achievement_evaded"],
    };

    /// <summary>The chains and steps of each statistic. Prepared, because every hit in a fight is counted.</summary>
    readonly (string Id, Achievement[] Steps)[][] chainsByStatistic;

    /// <summary>
    /// A copy, so handlers added to the caller's list later are not called.
    /// </summary>
    readonly IPlatformAchievementHandler[] platforms;

    public AchievementTracker(Achievements achievements, IReadOnlyList<IPlatformAchievementHandler> platforms, StatisticTracker statistics)
    {
        this.platforms = [.. platforms];
        // Count uses the statistic's number as the index, so Values has to yield the members in
        // ascending order from 0 without gaps. Statistics without chains get an empty array to
        // keep the positions right. Chains without steps are removed, so steps[^1] exists, and
        // sorting by Step makes it the last step.
        chainsByStatistic =
        [
            .. Enum<StatisticType>.Values.Select(statistic => chainsOf.GetValueOrDefault(statistic, [])
                .Select(id => (Id: id, Steps: achievements.All.Where(step => step.Id == id).OrderBy(step => step.Step).ToArray()))
                .Where(chain => chain.Steps.Length > 0).ToArray()),
        ];
        // Comes last because Count reads both arrays.
        statistics.OnTrackedEvent += Count;
    }

    /// <summary>The chains that something is counted for.</summary>
    public static IEnumerable<string> Chains => chainsOf.Values.SelectMany(chains => chains);

    void Count(StatisticType statistic, int amount)
    {
        foreach (var (id, steps) in chainsByStatistic[(int)statistic])
        {
            // Each step stops at its own requirement. If steps require 10 and 50 and both stand at
            // 8, adding 5 gives 10 and 13, and the platforms receive 5 and 13.
            foreach (var step in steps)
                step.Increase(amount);
            // The value of the last step is the total.
            foreach (var platform in platforms)
                platform.UpdateAchievement(id, amount, steps[^1].Value);
        }
    }
}
