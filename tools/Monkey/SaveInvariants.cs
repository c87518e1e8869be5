namespace Monkey;

/// <summary>Rules that hold for every save, whatever the player does.</summary>
static class SaveInvariants
{
    const string Dungeon = "dungeon", Replicator = "replicator", Tavern = "tavern";

    /// <summary>One sentence for each broken rule.</summary>
    public static IEnumerable<string> FindViolations(SaveData save)
    {
        foreach (var currency in Enum.GetValues<Currency>())
            if (save.Currency.GetAmount(currency) < 0)
                yield return $"The player has {save.Currency.GetAmount(currency)} of {currency}";

        var minions = save.Avatars.Avatars;
        foreach (var twice in FindTwice(minions.Select(minion => minion.Id)))
            yield return $"Two minions have the id {twice}";
        foreach (var twice in FindTwice([.. save.Artefacts.Artefacts, .. minions.SelectMany(minion => minion.Artefacts)]))
            yield return $"An artefact is in two places: {twice.Name}";

        var workers = FindWorkers(save);
        foreach (var twice in FindTwice(workers.Select(worker => worker.Minion)))
            yield return $"A minion has several jobs: {string.Join(", ", workers.Where(worker => worker.Minion == twice).Select(worker => worker.Place))}";
        foreach (var (index, squad) in save.Groups.Groups.Index())
        {
            foreach (var (minion, place) in workers)
                if (squad.AvatarIDs.Contains(minion))
                    yield return $"A minion is in squad {index} and in the {place}";
            foreach (var place in FindTwice(squad.Members.Select(member => member.Placement)))
                yield return $"Two minions are on place {place} of squad {index}";
            if (squad.AvatarIDs.Except(minions.Select(minion => minion.Id)).Any())
                yield return $"Squad {index} has a member that doesn't exist";
            if (squad.Members.Count > ShippedConfiguration.Shared.SquadSize)
                yield return $"Squad {index} has {squad.Members.Count} members";
        }
    }

    /// <summary>The same for a running game: minions must be busy where the save says so.</summary>
    public static IEnumerable<string> FindViolations(Features features)
    {
        var workers = FindWorkers(features.Save).ToLookup(worker => worker.Minion, worker => worker.Place);
        foreach (var minion in features.Avatars.AllAvatars)
        {
            var place = workers[minion.Id].FirstOrDefault();
            if ((minion.IsInDungeonBuilding, minion.IsOnReplication, minion.IsOnAMission) != (place == Dungeon, place == Replicator, place == Tavern))
                yield return $"{minion.Name} is {(place is null ? "free" : $"in the {place}")}, but its own state says something else";
        }
    }

    /// <summary>Closing the game before a paid fight returns the ticket at the next start, so the currencies differ.</summary>
    public static bool HasTicketToReturn(SaveData save) => save.Arena.Ticket.IsUnused || save.Guild.Boss.Ticket.IsUnused;

    static List<(string Minion, string Place)> FindWorkers(SaveData save) =>
    [
        .. save.Dungeon.Buildings.SelectMany(room => room.AvatarsInSlots).Where(slot => slot.AvatarId.Length > 0).Select(slot => (slot.AvatarId, Dungeon)),
        .. save.Replicator.Slots.Where(slot => slot is { IsStarted: true, SlotAvatarId: not null }).Select(slot => (slot.SlotAvatarId!, Replicator)),
        .. save.Tavern.Missions.Where(mission => mission is { IsStarted: true, IsClaimed: false })
            .SelectMany(mission => mission.Requirements).Where(chair => chair.AvatarId is { Length: > 0 }).Select(chair => (chair.AvatarId!, Tavern)),
    ];

    static IEnumerable<T> FindTwice<T>(IEnumerable<T> things) => things.GroupBy(thing => thing).Where(group => group.Count() > 1).Select(group => group.Key);
}
