/*
 * Sends simulated players with fixed seeds through the game and prints how they fare. Each report
 * creates its own players, runs them in parallel and reads their counters only when all have
 * stopped, so the reports share no state and can be called in any order. Print compares tastes at
 * set moments, while the others look at resets, quests, and income from the mine and replicator.
 * Numbers go through Text, which fixes their culture.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>How far players come, and where the road stops them.</summary>
sealed class Course(ConfigData config)
{
    /// <summary>
    /// Also the divisor for averages per player in Print and Tell, so those need lists of exactly
    /// this length. PrintResets and PrintQuests make do with half as many.
    /// </summary>
    const int PlayerCount = 16;

    /// <summary>
    /// Seconds are time at play, so a day is 3 * 3600 = 10800. They must ascend, because the same
    /// players go on from each moment to the next.
    /// </summary>
    static readonly (string Name, double Seconds)[] moments =
    [
        ("2 minutes", 120), ("10 minutes", 600), ("30 minutes", 1800), ("1 hour", 3600), ("a day (3 hours of play)", 3 * 3600),
        ("a week (15 hours)", 15 * 3600),
    ];

    public void Print()
    {
        // The arguments are stage indexes, counted from 0: none means no shopping at all, and 4
        // means shopping right before Gerkin.
        Write($"Gerkin is beaten without upgrades in {WinsOfGerkin():P0} of all fights, with those that the first gold buys in {WinsOfGerkin(0):P0}, with all that can be bought until then in {WinsOfGerkin(0, 4):P0}");

        Print("A sensible player", Taste.Sensible);
        Print("Who buys whatever is cheapest", Taste.Cheapest);
        Print("Who likes speed", Taste.Speed);
    }

    /// <summary>The road with missions and resets: each round should be quicker and lead further than the one before.</summary>
    public void PrintResets(int hours)
    {
        const int Patience = 6;
        var players = Enumerable.Range(1, PlayerCount / 2).Select(seed => new Player(config, seed)).ToList();
        players.AsParallel().ForAll(player => player.PlayOnUntil(hours * 3600.0, Patience));
        foreach (var (index, player) in players.Index())
        {
            // Holds the time of the previous reset, starting at 0 for each player. Resets at 7200
            // and 18000 seconds give rounds of 2.0 and 3.0 hours. This relies on the entries being
            // read once and in order, as Write does.
            var begun = 0.0;
            Write($"player {index + 1}, {player.Missions} missions, now at stage {player.Raid.DataStageIndex + 1}; started over", player.Resets.Select(reset =>
            {
                var length = reset.Time - begun;
                begun = reset.Time;
                return Text($"at {reset.Stage} after {length / 3600:0.0} h");
            }));
        }
    }

    /// <summary>What nobody manages is a chore, and what everybody has done by the way is none.</summary>
    public void PrintQuests(int days)
    {
        const int Patience = 6;
        var players = Enumerable.Range(1, PlayerCount / 2).Select(seed => new Player(config, seed, hasNights: true)).ToList();
        players.AsParallel().ForAll(player => player.PlayOnUntil(days * Player.Evening, Patience));
        var lists = players.SelectMany(player => player.Lists).ToList();
        // Prizes are totals of the whole run, so they are divided by the days: 300 diamonds in 30
        // days are 10 a day.
        Write($"{lists.Average(list => list.Count(quest => quest.IsDone)):0.0} of {DailyQuests.QuestsPerDay} quests done a day, {lists.Average(list => list.All(quest => quest.IsDone) ? 1 : 0):P0} of the lists; quests, event and wheel paid {players.Average(player => player.Prizes.Diamonds) / days:0} diamonds, {players.Average(player => player.Prizes.Souls) / days:0} souls and {players.Average(player => player.Prizes.Portals) / days:0.0} portals a day");
        // The least finished quests come first. The number after "of" tells how often a quest was
        // on a list, over all players.
        Write($"done of each", lists.SelectMany(list => list).GroupBy(quest => quest.Quest).OrderBy(group => group.Average(quest => quest.IsDone ? 1 : 0)).Select(group =>
            Text($"{group.Key} {group.Average(quest => quest.IsDone ? 1 : 0):P0} of {group.Count()}")));
        // Averages over the entries for an event, so a player without an entry doesn't lower the
        // result.
        Write($"steps of each event", players.SelectMany(player => player.Events).GroupBy(entry => entry.Key).Select(group =>
            Text($"{group.Key} {group.Average(entry => entry.Value):0.0}")));
    }

    /// <param name="shopping">Before which fights the player buys upgrades.</param>
    double WinsOfGerkin(params int[] shopping) => Enumerable.Range(0, 200).AsParallel().Average(seed =>
    {
        // One player for each of 200 fixed seeds, so that every variant of shopping meets the same
        // seeds. Each yields 1 or 0, and the average is the share of wins: 130 wins give 0.65.
        var player = new Player(config, seed);
        while (true)
        {
            // Shopping is repeated before each further fight while the player remains at a listed
            // stage.
            if (shopping.Contains(player.Raid.CurrentStageIndex))
                player.Spend();
            // Read before the fight, which can change the current stage.
            var isGerkin = player.Raid.CurrentStageIndex == 4;
            var isWon = player.Fight();
            // The first fight at this stage decides, so later tries don't count.
            if (isGerkin)
                return isWon ? 1.0 : 0;
        }
    });

    /// <summary>How much the gold mine and the replicator bring to somebody who plays three hours a day.</summary>
    public void PrintNights()
    {
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, seed, hasNights: true)).ToList();
        foreach (var days in new[] { 1, 2, 3, 4, 5, 6, 7 })
        {
            // ToList copies the counters now. Read lazily, they would show the values after play,
            // and all differences below would be 0.
            var before = players.Select(player => (player.GoldOfFights, player.GoldOfMine, player.ShardsOfReplicator)).ToList();
            // The limit counts from the start of the game: day 2 plays until 21600 seconds, which
            // adds three hours to day 1.
            players.AsParallel().ForAll(player => player.PlayUntil(days * 3 * 3600));
            var fights = players.Sum(player => player.GoldOfFights) - before.Sum(player => player.GoldOfFights);
            // Gold is summed over all players before the share is taken, so rich players weigh
            // more. Shards are averaged per player instead.
            var mine = players.Sum(player => player.GoldOfMine) - before.Sum(player => player.GoldOfMine);
            var copies = players.Average(player => player.ShardsOfReplicator) - before.Average(player => player.ShardsOfReplicator);
            Write($"until day {days}: stage {players.Average(player => player.Raid.DataStageIndex + 1):0}, {mine / (mine + fights):P0} of the gold since then came out of the mine (level {players.Average(player => player.MineLevel):0}), {copies:0} shards out of the replicator");
        }
    }

    void Print(string title, Taste taste)
    {
        Console.WriteLine();
        Console.WriteLine($"{title}:");
        var players = Enumerable.Range(1, PlayerCount).Select(seed => new Player(config, seed, taste)).ToList();
        foreach (var (name, seconds) in moments)
        {
            // Continues up to a total time, not for a further span.
            players.AsParallel().ForAll(player => player.PlayUntil(seconds));
            Tell(name, players);
        }

        // Adds up the losses of all players at a stage and divides by all of them, including those
        // who never lost there: 64 losses among 16 players count as 4, just enough for a wall
        // below.
        var losses = players.SelectMany(player => player.Losses).GroupBy(stage => stage.Key, stage => stage.Value)
            .OrderBy(stage => stage.Key).Select(stage => (Stage: stage.Key, Count: stage.Sum() / (double)PlayerCount)).ToList();
        // Subtracting 1 keeps stage 10 with stages 1 to 9: (10 - 1) / 10 is 0, printed as 1, while
        // stage 11 gives 1, printed as 11.
        Write("losses before a win, by ten stages", losses.GroupBy(stage => (stage.Stage - 1) / 10)
            .Select(ten => Text($"{ten.Key * 10 + 1}: {ten.Sum(stage => stage.Count):0.#}")));
        // The losses are already sorted by stage, so these are the first twelve walls on the road,
        // not the hardest.
        Write("walls, where a player loses four times or more",
            losses.Where(stage => stage.Count >= 4).Take(12).Select(stage => Text($"{stage.Stage} ({stage.Count:0.#})")));
        // Each entry is the average time of the first, second and later evolutions among players
        // who got that far. Later entries can rest on fewer players, and 0 means that nobody did.
        Write("minutes until somebody evolves", Enumerable.Range(0, 12)
            .Select(index => players.Where(player => player.Evolutions.Count > index).Select(player => player.Evolutions[index] / 60).DefaultIfEmpty().Average())
            .Select(minutes => Text($"{minutes:0}")));
        Write($"in the first two hours at most {players.Average(player => player.LongestRoutine(2 * 3600)) / 60:0} minutes without anybody new or evolved");
        // Counts minions per player, so 12 of a kind among 16 players show as 75%.
        Write("in the squads at the end", players.SelectMany(player => player.Squad).GroupBy(minion => minion.Name)
            .OrderByDescending(minion => minion.Count()).Select(minion => Text($"{minion.Key} {minion.Count() / (double)PlayerCount:P0}")));
        // Sorting the ids makes squads with the same minions equal, whatever their order.
        var squads = players.Select(player => string.Join(",", player.Squad.Select(minion => minion.ShardId).Order())).Distinct();
        Write($"{squads.Count()} different squads, {players.Average(player => player.Squad.Count(minion => minion.Rarity == Rarity.Epic)):0.#} epic minions in each");
    }

    static void Tell(string name, List<Player> players)
    {
        // Sorted so that the first and last are the extremes and the middle one stands for the
        // typical player. With 16 players that is the ninth.
        var stages = players.Select(player => player.Raid.DataStageIndex + 1).Order().ToList();
        var minions = players.SelectMany(player => player.Squad).ToList();
        var fights = players.Sum(player => player.Fights);
        // Shares divide totals by the fights of all players, so those who fight more weigh more.
        // The casts to double prevent whole-number division, which would turn a share below 1 into
        // 0.
        Write($"after {name}: stage {stages[PlayerCount / 2]} ({stages[0]} to {stages[^1]}), {players.Sum(player => player.Losses.Values.Sum()) / (double)fights:P0} of {fights / PlayerCount} fights lost, {players.Sum(player => player.TimeInFights) / fights:0} seconds each, {players.Sum(player => player.Timeouts) / (double)fights:P0} ended by the clock");
        Write($"    {players.Average(player => player.Purchases.Count):0} upgrades, at most {players.Max(player => player.LongestWait) / 60:0} minutes without one; squad of {minions.Count / (double)PlayerCount:0.#} at attack level {minions.Average(minion => minion.AttackUpgradeLevel):0.#}, {minions.Count(minion => minion.EvolutionLevel > 0) / (double)PlayerCount:0.#} of them evolved");
    }

    /// <summary>
    /// A FormattableString is not yet text, so the culture can still be chosen here and the output
    /// is the same on every computer.
    /// </summary>
    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static void Write(FormattableString line) => Console.WriteLine(Text(line));

    /// <summary>
    /// Reads the entries exactly once. Their numbers must already have gone through Text.
    /// </summary>
    static void Write(string title, IEnumerable<string> entries) => Console.WriteLine($"{title}: {string.Join(", ", entries)}");
}
