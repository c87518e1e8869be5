using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>What a player has, fights, waits for and looks forward to at a moment.</summary>
sealed class PlayerSummary(Player player)
{
    const int Shown = 4;

    readonly Features features = player.Game;

    public override string ToString() => $"""
              has              {Has()}
              fights           {Fights()}
              can take now     {Join(Waits().Where(wait => wait.Time <= TimeSpan.Zero).Select(wait => wait.What).Distinct())}
              waits for        {Join(Waits().Where(wait => wait.Time > TimeSpan.Zero).OrderBy(wait => wait.Time).DistinctBy(wait => wait.What).Select(wait => Text($"{wait.What} ({wait.Time.TotalHours:0.0} h)")))}
              looks forward to {Join(Dreams().OrderByDescending(dream => dream.Progress).Select(dream => dream.What))}
            """;

    string Has()
    {
        var squad = player.Squad;
        var minions = player.Minions.AllAvatars.Where(minion => minion.IsRecruitable).ToList();
        var purse = string.Join(", ", Enum<Currency>.Values.Where(currency => features.Currencies[currency] > 0)
            .Select(currency => $"{Stringonicer.MakeFancyNumberString(features.Currencies[currency])} {currency}"));
        return Text($"{minions.Count} minions, {minions.Count(minion => minion.EvolutionLevel == 1)} evolved once, {minions.Count(minion => minion.EvolutionLevel > 1)} twice; squad at level {squad.Select(minion => minion.AttackUpgradeLevel).DefaultIfEmpty().Average():0}, {squad.Sum(minion => minion.Artefacts.Count())} artefacts; {purse}");
    }

    string Fights()
    {
        var text = Text($"stage {player.Raid.CurrentStage.Level} (at most {player.Raid.MaxStageIndex} won), round {player.ResetCycles.Count}");
        if (features.MapUnlocks.IsEventRaidUnlocked)
            text += Text($"; events up to stage {player.BestEventStage}");
        if (player.ArenaFights > 0)
            text += Text($"; arena, league {Arena.GetLeagueDisplayNumber(player.League)}, {player.ArenaWins / (double)player.ArenaFights:P0} won");
        return text;
    }

    IEnumerable<(string What, TimeSpan Time)> Waits()
    {
        if (features.MapUnlocks.IsDailySpinUnlocked)
            yield return ("a spin", TimeSpan.FromSeconds(features.DailySpins.RemainingTimeTillNextFreeSpin));
        foreach (var mission in features.Tavern.Missions.Where(mission => mission.IsStarted))
            yield return ("a mission", mission.RemainingDuration);
        foreach (var chamber in features.Replicator.Slots.Where(chamber => chamber is { IsStarted: true, IsFinished: false }).Take(1))
            yield return ($"{chamber.RewardCards} shards of {chamber.SlotAvatar?.Avatar.Name}", chamber.RemainingDuration);
        if (features.MapUnlocks.IsDungeonUnlocked)
            foreach (var room in features.Dungeon.Buildings.Where(room => room.IsUnlocked))
                yield return ($"a full storage of {room.Product}", TimeSpan.FromSeconds(room.RemainingStorageTimeUntilFull));
        if (features.MapUnlocks.IsEventRaidUnlocked)
            yield return ("the next try at the event", TimeSpan.FromSeconds(features.Raids.RemainingEventRaidResetTimeInSeconds));
        if (features.MapUnlocks.IsArenaUnlocked)
            yield return ("tickets", features.Arena.RemainingTicketDuration);
    }

    IEnumerable<(string What, double Progress)> Dreams()
    {
        var next = Enum<MapBuilding>.Values.Where(building => !features.MapUnlocks.IsBuildingUnlocked(building)).Select(building => (Building: building, Level: features.MapUnlocks.GetUnlockLevel(building)))
            .Where(entry => entry.Level > 0).OrderBy(entry => entry.Level).FirstOrDefault();
        if (next.Level > 0)
            yield return Dream($"{next.Building}", player.Raid.MaxStageIndex, next.Level, "stages");
        if (player.Minions.AllAvatars.Where(minion => minion is { MaxEvolutionStepReached: false, IsRecruitable: true })
            .OrderByDescending(minion => (minion.EvolutionLevel, minion.Shards)).FirstOrDefault() is { } pupil)
            yield return Dream($"{pupil.Name} evolving", pupil.Shards, pupil.EvolutionLevel == 0 ? 25 : 100, "shards");
        if (features.MapUnlocks.IsReplicatorUnlocked && features.Replicator.Slots.FirstOrDefault(chamber => !chamber.IsUnlocked) is { } chamber)
            yield return Dream("another replicator chamber", features.Currencies.Diamonds, chamber.UnlockCost.Diamonds, "diamonds");
        if (features.Archive.Collections.Where(family => !family.Claimable).MaxBy(family => family.OwnedRatio) is { } family)
            yield return Dream("a whole family", Math.Round(family.OwnedRatio * 9), 9, "of it");
        if (features.Achievements.Active.Where(achievement => !achievement.IsComplete).MaxBy(achievement => achievement.Progress) is { } achievement)
            yield return Dream(achievement.Id.Replace("achievement_", "medal ", StringComparison.Ordinal), achievement.Value, achievement.Required, "");
        var missing = player.Minions.GetUnreceivedAvatarConfigs().Count(minion => minion.EvolutionLevel == 0);
        if (missing > 0)
            yield return ($"{missing} minions not found yet", .01);

        static (string, double) Dream(string what, double present, double needed, string unit) =>
            ($"{what} ({Stringonicer.MakeFancyNumberString(present)} of {Stringonicer.MakeFancyNumberString(needed)} {unit}".TrimEnd() + ")", present / needed);
    }

    static string Join(IEnumerable<string> entries) => string.Join("; ", entries.Take(Shown)) is { Length: > 0 } text ? text : "nothing";

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
