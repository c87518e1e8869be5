/*
 * Shows the arena and its ranking in various states of a season. Open does the work for all
 * entries: it starts a SampleServer with the given arena, adjusts the player's save to it and
 * builds the screens. Most subclasses only replace the Arena property; the others override Create,
 * to pass null or to show the ranking alone.
 */
namespace Gallery;

/// <summary>In the middle of a league and of a season.</summary>
class ArenaPage() : Entry("Screens")
{
    protected virtual SampleArena Arena => new();

    public override Node Create() => Open(Arena);

    /// <summary>
    /// A null arena leaves the shell without a server, so nothing answers.
    /// </summary>
    protected static Node Open(SampleArena? arena, bool isRanking = false)
    {
        var shell = new SampleShell(isWhole: true, server: arena is null ? null : new() { Arena = arena });
        var features = shell.Features;
        features.Currencies.Tickets = arena?.Tickets ?? 5;
        // The first five minions form the arena's squad, with their indices 0 to 4 as the second
        // argument.
        foreach (var (index, minion) in features.Avatars.AllAvatars.Take(5).Index())
            features.Avatars.PvPGroup.AddEntry(minion, index);
        // Without an arena, 0 stands for a player with no active season.
        features.Save.PublicGame.LastActiveArenaSeason = arena is null ? 0 : features.Arena.CurrentEventId;
        features.Save.Arena.LeagueFinishInfo = arena?.Finished;
        // Comes after the changes to the save and before the view models are created, so that
        // these start from the updated state.
        features.Update(0);
        var ranking = new ArenaLeaderboardUI.VM(features.Arena, features.Avatars, shell.Views);
        var screen = new ArenaUI.VM(features.Arena, shell.Raids(), ranking);
        return isRanking ? shell.Show(ranking) : shell.Show(shell.Home(), screen);
    }
}

sealed class ArenaWithoutTickets : ArenaPage
{
    protected override SampleArena Arena => new() { Tickets = 0, League = 4, Rank = 2 };
}

/// <summary>For a player who has never fought in the arena.</summary>
sealed class ArenaUnranked : ArenaPage
{
    protected override SampleArena Arena => new() { League = 0, Rank = 0 };
}

/// <summary>Without a response from the server.</summary>
sealed class ArenaUnanswered : ArenaPage
{
    public override Node Create() => Open(null);
}

sealed class SeasonPromoted : ArenaPage
{
    /// <summary>
    /// League equals the league in which the finished season has put the player, here 3.
    /// </summary>
    protected override SampleArena Arena => new() { League = 3, Finished = SampleArena.End(3, from: 2, to: 3) };
}

sealed class SeasonStayed : ArenaPage
{
    protected override SampleArena Arena => new() { Finished = SampleArena.End(11, from: 2, to: 2) };
}

sealed class SeasonDropped : ArenaPage
{
    /// <summary>
    /// Here too, League has to match the end of the season: down from 2 to 1.
    /// </summary>
    protected override SampleArena Arena => new() { League = 1, Finished = SampleArena.End(19, from: 2, to: 1) };
}

sealed class ArenaRanking : ArenaPage
{
    public override Node Create() => Open(new(), isRanking: true);
}

/// <summary>The highest league, with the player near the top.</summary>
sealed class ArenaRankingTop : ArenaPage
{
    public override Node Create() => Open(new() { League = 4, Rank = 2 }, isRanking: true);
}

/// <summary>The lowest league, for a player without a rank.</summary>
sealed class ArenaRankingUnranked : ArenaPage
{
    public override Node Create() => Open(new() { League = 0, Rank = 0 }, isRanking: true);
}
