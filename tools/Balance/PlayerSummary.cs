/*
 * Turns the present state of a simulated player into a block of five labelled lines. ToString
 * draws on two lazy sequences, FindTimers and FindGoals, which only decide what applies to the
 * player, while ToString itself sorts, filters and joins their entries. Everything is read live
 * from the player's game, so the text holds only for the moment of the call. ProgressReport
 * therefore builds it inside the simulation, between two actions of the player.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Describes what a player has, fights, waits for and looks forward to at the moment.</summary>
sealed class PlayerSummary(Player player)
{
    /// <summary>
    /// Join cuts each list to this length after ToString has sorted it, so the shortest waits and
    /// the most advanced goals are the ones that stay.
    /// </summary>
    const int MaxEntries = 4;

    readonly Features features = player.Game;

    public override string ToString()
    {
        // Several missions can be ready at once under the same name, so Distinct reduces them to
        // one entry.
        var ready = FindTimers().Where(timer => timer.Remaining <= TimeSpan.Zero).Select(timer => timer.Name).Distinct();
        // The sorting has to come before DistinctBy, which keeps the first entry of each name. Of
        // missions with 5, 2 and 8 hours left, only the one with 2 hours is shown.
        var running = FindTimers().Where(timer => timer.Remaining > TimeSpan.Zero).OrderBy(timer => timer.Remaining)
            .DistinctBy(timer => timer.Name).Select(timer => Format($"{timer.Name} ({timer.Remaining.TotalHours:0.0} h)"));
        return $"""
                  has              {DescribePossessions()}
                  fights           {DescribeFights()}
                  can take now     {Join(ready)}
                  waits for        {Join(running)}
                  looks forward to {Join(FindGoals().OrderByDescending(goal => goal.Progress).Select(goal => goal.Name))}
                """;
    }

    string DescribePossessions()
    {
        var squad = player.Squad;
        var minions = player.Minions.AllAvatars.Where(minion => minion.IsRecruitable).ToList();
        var currencies = string.Join(", ", Enum<Currency>.Values.Where(currency => features.Currencies[currency] > 0)
            .Select(currency => $"{Stringonicer.MakeFancyNumberString(features.Currencies[currency])} {currency}"));
        // DefaultIfEmpty makes the level 0 for an empty squad, where Average would throw. Each
        // piece passes through Format by itself, because joining interpolated strings with +
        // yields a plain string that has already been formatted with the culture of the machine.
        return Format($"{minions.Count} minions, {minions.Count(minion => minion.EvolutionLevel == 1)} evolved once, ")
            + Format($"{minions.Count(minion => minion.EvolutionLevel > 1)} twice; ")
            + Format($"squad at level {squad.Select(minion => minion.AttackUpgradeLevel).DefaultIfEmpty().Average():0}, ")
            + Format($"{squad.Sum(minion => minion.Artefacts.Count())} artefacts; {currencies}");
    }

    string DescribeFights()
    {
        var text = Format($"stage {player.Raid.CurrentStage.Level} (at most {player.Raid.MaxStageIndex} won), round {player.ResetCycles.Count}");
        if (features.MapUnlocks.IsEventRaidUnlocked)
            text += Format($"; events up to stage {player.BestEventStage}");
        // The condition also keeps the division from having 0 fights below the line. The cast
        // keeps the fraction: 3 wins in 4 fights are 0.75, shown as 75 percent.
        if (player.ArenaFights > 0)
            text += Format($"; arena, league {Arena.GetLeagueDisplayNumber(player.League)}, {player.ArenaWins / (double)player.ArenaFights:P0} won");
        return text;
    }

    /// <summary>Everything that will be ready, or is ready, at some time.</summary>
    IEnumerable<(string Name, TimeSpan Remaining)> FindTimers()
    {
        if (features.MapUnlocks.IsDailySpinUnlocked)
            yield return ("a spin", TimeSpan.FromSeconds(features.DailySpins.RemainingTimeTillNextFreeSpin));
        // A mission stays in the sequence after its time has run out. ToString then lists it as
        // ready, because nothing remains of its duration.
        foreach (var mission in features.Tavern.Missions.Where(mission => mission.IsStarted))
            yield return ("a mission", mission.RemainingDuration);
        // Only the first slot in progress yields an entry, however many are running.
        if (features.Replicator.Slots.FirstOrDefault(slot => slot is { IsStarted: true, IsFinished: false }) is { } slot)
            yield return ($"{slot.RewardCards} shards of {slot.SlotAvatar?.Avatar.Name}", slot.RemainingDuration);
        // The product is part of the name, so DistinctBy in ToString keeps rooms with different
        // products apart.
        if (features.MapUnlocks.IsDungeonUnlocked)
            foreach (var room in features.Dungeon.Buildings.Where(room => room.IsUnlocked))
                yield return ($"a full storage of {room.Product}", TimeSpan.FromSeconds(room.RemainingStorageTimeUntilFull));
        if (features.MapUnlocks.IsEventRaidUnlocked)
            yield return ("the next try at the event", TimeSpan.FromSeconds(features.Raids.RemainingEventRaidResetTimeInSeconds));
        if (features.MapUnlocks.IsArenaUnlocked)
            yield return ("tickets", features.Arena.RemainingTicketDuration);
    }

    /// <summary>What the player works towards, with the progress from 0 to 1.</summary>
    IEnumerable<(string Name, double Progress)> FindGoals()
    {
        // Picks the locked building with the lowest unlock level. Entries without a level above 0
        // are dropped first, so a level of 0 in the result can only be the default tuple, which
        // means that no building is left. It also keeps CreateGoal from dividing by 0.
        var next = Enum<MapBuilding>.Values.Where(building => !features.MapUnlocks.IsBuildingUnlocked(building))
            .Select(building => (Building: building, Level: features.MapUnlocks.GetUnlockLevel(building)))
            .Where(entry => entry.Level > 0).OrderBy(entry => entry.Level).FirstOrDefault();
        if (next.Level > 0)
            yield return CreateGoal($"{next.Building}", player.Raid.MaxStageIndex, next.Level, "stages");
        // Tuples compare their first item first, so a minion that has evolved once and has 5
        // shards comes before one that hasn't evolved and has 20. The first evolution is measured
        // against 25 shards, a later one against 100.
        if (player.Minions.AllAvatars.Where(minion => minion is { MaxEvolutionStepReached: false, IsRecruitable: true })
            .OrderByDescending(minion => (minion.EvolutionLevel, minion.Shards)).FirstOrDefault() is { } minion)
            yield return CreateGoal($"{minion.Name} evolving", minion.Shards, minion.EvolutionLevel == 0 ? 25 : 100, "shards");
        if (features.MapUnlocks.IsReplicatorUnlocked && features.Replicator.Slots.FirstOrDefault(slot => !slot.IsUnlocked) is { } slot)
            yield return CreateGoal("another replicator slot", features.Currencies.Diamonds, slot.UnlockCost.Diamonds, "diamonds");
        // The ratio is turned back into a whole number of ninths: .67 * 9 is 6.03 and becomes 6 of
        // 9. The progress used for sorting is computed from this rounded number too.
        if (features.Archive.Collections.Where(family => !family.Claimable).MaxBy(family => family.OwnedRatio) is { } family)
            yield return CreateGoal("a whole family", Math.Round(family.OwnedRatio * 9), 9, "of it");
        if (features.Achievements.Active.Where(achievement => !achievement.IsComplete).MaxBy(achievement => achievement.Progress) is { } achievement)
            yield return CreateGoal(achievement.Id.Replace("achievement_", "medal ", StringComparison.Ordinal), achievement.Value, achievement.Required, "");
        var missing = player.Minions.GetUnreceivedAvatarConfigs().Count(minion => minion.EvolutionLevel == 0);
        // The small fixed progress places this behind all goals that are more than a hundredth
        // done, so it's mostly seen when there are few others.
        if (missing > 0)
            yield return ($"{missing} minions not found yet", .01);

        // Returns the name with both amounts, and their ratio for the sorting in ToString. TrimEnd
        // removes the space that an empty unit leaves behind. The required amount must not be 0.
        static (string, double) CreateGoal(string name, double current, double required, string unit)
        {
            var progress = $"{Stringonicer.MakeFancyNumberString(current)} of {Stringonicer.MakeFancyNumberString(required)} {unit}";
            return ($"{name} ({progress.TrimEnd()})", current / required);
        }
    }

    /// <summary>
    /// An empty sequence gives an empty text, which fails the pattern and becomes "nothing".
    /// </summary>
    static string Join(IEnumerable<string> entries) => string.Join("; ", entries.Take(MaxEntries)) is { Length: > 0 } text ? text : "nothing";

    /// <summary>
    /// Accepts an interpolated string before it is formatted, so that decimal points look the same
    /// on every machine.
    /// </summary>
    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
