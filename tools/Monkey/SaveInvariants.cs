/*
 * Checks a save for contradictions and yields a sentence for each one found, so an empty result
 * means that these rules hold. One check looks at the save alone, the other compares it with the
 * flags of the minions in the running game. Both build on the same list of who works where,
 * derived from the save. They are lazy iterators: a rule is only tested when the caller enumerates
 * that far.
 */
namespace Monkey;

/// <summary>Rules that hold for every save, whatever the player does.</summary>
static class SaveInvariants
{
    /// <summary>
    /// These names appear in the messages and are also compared with the minions' flags, so the
    /// list of workers must use the same constants.
    /// </summary>
    const string Dungeon = "dungeon", Replicator = "replicator", Tavern = "tavern";

    /// <summary>One sentence for each broken rule.</summary>
    public static IEnumerable<string> FindViolations(SaveData save)
    {
        foreach (var currency in Enum.GetValues<Currency>())
            if (save.Currency.GetAmount(currency) < 0)
                yield return $"The player has {save.Currency.GetAmount(currency)} of {currency}";

        var minions = save.Avatars.Avatars;
        foreach (var duplicate in FindDuplicates(minions.Select(minion => minion.Id)))
            yield return $"Two minions have the id {duplicate}";
        // Joins the unworn artefacts with those of all minions, so one that is both in store and
        // on a minion occurs twice.
        foreach (var duplicate in FindDuplicates([.. save.Artefacts.Artefacts, .. minions.SelectMany(minion => minion.Artefacts)]))
            yield return $"An artefact is in two places: {duplicate.Name}";

        var workers = FindWorkers(save);
        // Only the minion's id is compared, so two slots of the same building count too and give
        // "dungeon, dungeon".
        foreach (var duplicate in FindDuplicates(workers.Select(worker => worker.Minion)))
        {
            var buildings = workers.Where(worker => worker.Minion == duplicate).Select(worker => worker.Building);
            yield return $"A minion works in several buildings: {string.Join(", ", buildings)}";
        }
        foreach (var (index, squad) in save.Groups.Groups.Index())
        {
            foreach (var (minion, building) in workers)
                if (squad.AvatarIDs.Contains(minion))
                    yield return $"A minion is in squad {index} and in the {building}";
            foreach (var placement in FindDuplicates(squad.Members.Select(member => member.Placement)))
                yield return $"Two minions of squad {index} have the placement {placement}";
            if (squad.AvatarIDs.Except(minions.Select(minion => minion.Id)).Any())
                yield return $"Squad {index} has a member that doesn't exist";
            if (squad.Members.Count > ShippedConfiguration.Shared.SquadSize)
                yield return $"Squad {index} has {squad.Members.Count} members";
        }
    }

    /// <summary>One sentence for each minion of a running game that isn't busy where the save says so.</summary>
    public static IEnumerable<string> FindViolations(Features features)
    {
        var workers = FindWorkers(features.Save).ToLookup(worker => worker.Minion, worker => worker.Building);
        foreach (var minion in features.Avatars.AllAvatars)
        {
            var building = workers[minion.Id].FirstOrDefault();
            // A lookup without the key gives an empty sequence, so a free minion has a null
            // building and expects three times false. "tavern" expects (false, false, true). With
            // several buildings only the first counts, in the order of the list of workers.
            var expected = (building == Dungeon, building == Replicator, building == Tavern);
            if ((minion.IsInDungeonBuilding, minion.IsOnReplication, minion.IsOnAMission) != expected)
                yield return $"In the save {minion.Name} is {(building is null ? "free" : $"in the {building}")}, but not in the running game";
        }
    }

    /// <summary>Closing the game before a paid fight returns the ticket at the next start, so the currencies differ.</summary>
    public static bool HasTicketToReturn(SaveData save) => save.Arena.Ticket.IsUnused || save.Guild.Boss.Ticket.IsUnused;

    /// <summary>
    /// An empty id marks a free dungeon slot. A mission occupies its minions from the start until
    /// it is claimed.
    /// </summary>
    static List<(string Minion, string Building)> FindWorkers(SaveData save) =>
    [
        .. save.Dungeon.Buildings.SelectMany(room => room.AvatarsInSlots).Where(slot => slot.AvatarId.Length > 0).Select(slot => (slot.AvatarId, Dungeon)),
        .. save.Replicator.Slots.Where(slot => slot is { IsStarted: true, SlotAvatarId: not null }).Select(slot => (slot.SlotAvatarId!, Replicator)),
        .. save.Tavern.Missions.Where(mission => mission is { IsStarted: true, IsClaimed: false })
            .SelectMany(mission => mission.Requirements).Where(slot => slot.AvatarId is { Length: > 0 }).Select(slot => (slot.AvatarId!, Tavern)),
    ];

    /// <summary>
    /// Yields a repeated item once, however often it occurs: a, b, a, a gives a single a.
    /// </summary>
    static IEnumerable<T> FindDuplicates<T>(IEnumerable<T> items) =>
        items.GroupBy(item => item).Where(group => group.Count() > 1).Select(group => group.Key);
}
