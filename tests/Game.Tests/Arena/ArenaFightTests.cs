/*
 * Plays arena fights on a game session that talks to a real test server, and checks the ranking
 * screen and the season popup on the same session. Open syncs the player's entry and opponents,
 * then puts the arena screen on top with a fake battle starter unless a test passes another. The
 * game advances only while WaitForSync, WaitUntil, Run or Step runs its frames, so a result has to
 * be awaited before it is asserted. KillAndRestart replaces the features and views with ones built
 * from the last saved data, which shows what had really been stored. xUnit creates a new instance
 * for each case, so cases share no session.
 */
using System.Collections.Concurrent;

namespace Brindlefog.Tests;

public sealed class ArenaFightTests : IDisposable
{
    readonly ArenaTestSession game = new();
    readonly FakeBattleStarter battleStarter = new();

    /// <summary>
    /// Read through the session each time, because a restart replaces the Arena object.
    /// </summary>
    long MaxTickets => game.Arena.MaxTickets;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true, 10, 6)]
    [InlineData(false, 3, 2)]
    public void A_fight_costs_one_ticket_and_pays_once(bool isWon, int score, int trophies)
    {
        var arena = Open();
        battleStarter.IsWon = isWon;
        var statistics = new List<StatisticType>();
        game.Features.Statistics.OnTrackedEvent += (statistic, _) => statistics.Add(statistic);

        // The second call comes while the first is still matchmaking and must neither start
        // another fight nor take another ticket.
        arena.Fight();
        arena.Fight();
        Assert.True(arena.IsMatchmaking);
        // Closing during matchmaking must not leave the screen: the same view model is expected on
        // top again once the result is closed.
        arena.Close();
        game.WaitUntil(() => arena.CurrentBattleResult is not null);
        // A rank above 0 shows that the server has answered the report of the points; a new entry
        // has none yet.
        game.WaitUntil(() => arena.OwnEntryUIVM.Rank > 0);
        Assert.Single(battleStarter.Fought);
        Assert.Equal((MaxTickets - 1, trophies, score), (game.Features.Currencies.Tickets, game.Features.Currencies.Trophies, game.Arena.OwnEntry!.Score));
        // A defeat still counts as a completed battle, exactly once, but not as a won one.
        Assert.Equal(isWon, statistics.Contains(StatisticType.WonPVPBattle));
        Assert.Single(statistics, StatisticType.CompletePVPBattle);
        var settings = battleStarter.Fought[0];
        Assert.Equal((BattleType.Arena, Backgrounds.COLOSSEUM), (settings.Type, settings.Background));
        Assert.NotEmpty(settings.Profiles!.EnemyProfile.Name);
        Assert.False(settings.EnemySquad.IsEmpty);

        arena.CurrentBattleResult!.Close();
        Assert.Same(arena, game.Views.GetTop());
        game.KillAndRestart();
        game.WaitForSync();
        Assert.Equal((MaxTickets - 1, trophies, score), (game.Features.Currencies.Tickets, game.Features.Currencies.Trophies, game.Arena.OwnEntry!.Score));
    }

    /// <summary>The program is killed on the battlefield, after the player has confirmed to leave it, or during the fight.</summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("leave", 1)]
    [InlineData("fight", 1)]
    public void An_unfinished_fight_pays_nothing_and_costs_a_ticket_only_if_it_was_started_or_left(string action, int ticketCost)
    {
        using var sounds = new SoundPlayer("", isAudible: false);
        var arena = Open(new InteractiveBattleStarter(game.Features.SquadGenerator.Ground, game.Views, new(sounds), new(game.Features.Currencies)));
        arena.Fight();
        game.WaitUntil(() => arena.CurrentBattle is not null);
        // The ticket is already gone in memory when the battlefield opens. The case without an
        // action gets it back after the restart, so this deduction must not be saved before the
        // fight is started or left.
        Assert.Equal(MaxTickets - 1, game.Features.Currencies.Tickets);
        var field = Assert.IsType<Battlefield.VM>(game.Views.GetTop());
        if (action == "fight")
            field.StartBattle();
        if (action == "leave")
        {
            field.Close();
            // The last button of the popup is the one that confirms leaving.
            Assert.IsType<PopupUI.VM>(game.Views.GetTop()).ButtonViewModels[^1].Click(game.Views);
        }
        // A requested save is copied only in the next update, and a restart discards one that is
        // still due. Without this frame the ticket cost would be lost in the other two cases as
        // well.
        game.Step();
        game.KillAndRestart();
        game.WaitForSync();
        Assert.Equal((MaxTickets - ticketCost, 0, 0), (game.Features.Currencies.Tickets, game.Features.Currencies.Trophies, game.Arena.OwnEntry!.Score));
    }

    [Fact]
    public void Without_a_squad_or_opponents_no_fight_starts_and_no_ticket_is_used()
    {
        // Every request fails, so Open must skip the sync, which would wait forever for an entry
        // and five opponents.
        game.GetFault = _ => RequestFault.Unreachable;
        var arena = Open(isServerReachable: false);
        arena.Fight();
        Assert.False(arena.IsMatchmaking);
        game.Features.Avatars.PvPGroup.RemoveAll();
        arena.Fight();
        Assert.IsType<PopupUI.VM>(game.Views.GetTop());
        Assert.Equal(MaxTickets, game.Features.Currencies.Tickets);
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 0)]
    public void Without_other_players_opponents_are_generated_from_the_players_own_squad(bool hasSquad, int count)
    {
        // Only requests for opponents get an empty ranking. The others reach the server, so the
        // player still has an entry and a league.
        game.GetFault = request => request.Contains("opponents") ? RequestFault.Empty : RequestFault.None;
        if (!hasSquad)
            game.Features.Avatars.PvPGroup.RemoveAll();
        // WaitForSync can't be used here, as it waits for five opponents and the case without a
        // squad has none.
        game.Arena.TrySync();
        game.WaitUntil(() => game.Arena.TotalEntriesInCurrentLeague > 0);
        // With a count of 0 the expected sequence is empty, so this also proves that nothing is
        // generated without a squad. Otherwise each of the five has as many members as the
        // player's squad.
        Assert.Equal(
            Enumerable.Repeat(("bot_generated", game.Arena.PlayerSquad.Size), count),
            game.Arena.CurrentOpponents.Select(opponent => (opponent.UserId, game.Arena.GetOpponentSquad(opponent).Size)));
    }

    /// <summary>The squads come from other players' games and may contain anything.</summary>
    [Theory]
    [InlineData("""{"minions":[]}""")]
    [InlineData("""{"minions":[{"id":"x","shardId":99999}],"placement":{"members":[{"avatarID":"x","placement":3}]}}""")]
    [InlineData("""{"minions":[{"id":"x","shardId":1,"evolutionLevel":77,"attackUpgradeLevel":-5}],"placement":{"members":[{"avatarID":"x","placement":-3}]}}""")]
    [InlineData("""{"minions":[{"id":"x","shardId":1},{"id":"x","shardId":1}],"stats":{"Unheard":"of"}}""")]
    public void Invalid_squads_of_other_players_can_be_fought(string published)
    {
        game.WaitForSync();
        var record = JsonSerializer.Default.Deserialize<PublicGameData>(published)!;
        var squad = game.Arena.GetOpponentSquad(new ArenaOpponent("7", new() { Name = "<color=red>", ProfilePicture = -4, ProfileFrame = 900 }, record));
        new HeadlessBattleStarter(game.Features.SquadGenerator.Ground).StartBattle(
            new BattleSettings(game.Arena.PlayerSquad, squad, game.Features.Traps, Backgrounds.COLOSSEUM, 90), result =>
            {
                // An empty squad has to lose. For the others either outcome is accepted, and the
                // point is that the battle runs to its end.
                Assert.True(result.IsPlayerWinner || !squad.IsEmpty);
                return () => { };
            });
    }

    [Fact]
    public void The_ranking_keeps_its_league_behind_other_screens_and_resets_when_it_is_opened_again()
    {
        game.WaitForSync();
        var ranking = new ArenaLeaderboardUI.VM(game.Arena, game.Features.Avatars, game.Views);
        game.Views.NavigateTo(ranking);
        // Taken after the first opening, so that only later resumes make a difference. From league
        // 0, for example, the viewed league goes to 2, stays 2 behind the other screen, and is 0
        // again after reopening.
        var (ownLeague, reloads) = (ranking.OwnLeague, ranking.ResumeCount);
        ranking.SwitchLeague(ownLeague + 2);
        var otherScreen = Open();
        otherScreen.Close();
        Assert.Equal((ownLeague + 2, reloads), (ranking.ViewedLeague, ranking.ResumeCount));
        ranking.Close();
        game.Views.NavigateTo(ranking);
        Assert.Equal((ownLeague, reloads + 1), (ranking.ViewedLeague, ranking.ResumeCount));
        ranking.Dispose();
    }

    /// <summary>The screen is created when the game starts, and may be opened in a later season.</summary>
    [Fact]
    public void The_ranking_requests_only_the_current_season()
    {
        game.WaitForSync();
        var ranking = new ArenaLeaderboardUI.VM(game.Arena, game.Features.Avatars, game.Views);
        // The view model now dates from the previous season. Syncing again before requests are
        // recorded keeps those of the season change out of the list.
        game.Clock.Advance(ArenaTestSession.Season);
        game.WaitForSync();
        // Requests are handled on server threads while the test runs the game, hence the
        // concurrent queue.
        var pages = new ConcurrentQueue<string>();
        game.GetFault = request =>
        {
            if (request.Contains("offset="))
                pages.Enqueue(request);
            return RequestFault.None;
        };
        game.Views.NavigateTo(ranking);
        game.Run(ranking.DataProvider.Get(0));
        // Also makes sure that the list isn't empty, since the check of all pages would then pass
        // without testing anything.
        Assert.Contains(pages, page => page.Contains("limit=50"));
        Assert.All(pages, page => Assert.Contains(game.Arena.CurrentEventTime.ToISO8601String(), page));
        ranking.Dispose();
    }

    [Fact]
    public void Of_two_unseen_season_results_only_the_latest_is_shown_in_a_popup()
    {
        var screen = Open();
        for (var season = 0; season < 2; season++)
        {
            // 5000 points promote the player each time, from league 0 to 1 and then from 1 to 2. A
            // popup whose last league is 1 therefore belongs to the second season.
            game.Arena.FinishBattle(true, 5000, 0, 0);
            game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });
            game.Clock.Advance(ArenaTestSession.Season);
            game.WaitForSync();
        }
        // The popup opens again when the player returns from another screen, and only once.
        var otherScreen = new Elsewhere.VM();
        game.Views.NavigateTo(otherScreen);
        game.Step();
        game.Views.NavigateBack(otherScreen);
        game.Step();
        Assert.Equal(1, Assert.IsType<ArenaSeasonRewardPopup.VM>(game.Views.GetTop()).LastLeague);
        game.Views.CloseTop();
        Assert.Same(screen, game.Views.GetTop());
        Assert.Null(game.Arena.LeagueFinishInfo);
    }

    /// <summary>
    /// The sync comes before the screen is created, so that it opens with opponents present. The
    /// final step gives the new screen one frame.
    /// </summary>
    ArenaUI.VM Open(IBattleStarter? battles = null, bool isServerReachable = true)
    {
        if (isServerReachable)
            game.WaitForSync();
        var screen = new ArenaUI.VM(
            game.Arena, new(game.Features, battles ?? battleStarter, game.Views), new(game.Arena, game.Features.Avatars, game.Views));
        game.Views.NavigateTo(screen);
        game.Step();
        return screen;
    }

    /// <summary>
    /// An empty screen whose only use is to cover the arena and be left again.
    /// </summary>
    sealed class Elsewhere : View<Elsewhere.VM>
    {
        [VMView<Elsewhere>]
        public sealed class VM : ViewModel;
    }
}
