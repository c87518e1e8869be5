/*
 * Plays through the profile, ranking, arena and guild screens with clicks and keys in a running
 * session. The constructor starts the game and moves the raid far ahead, and each test then enters
 * a screen from the map. Server answers arrive while the game runs, so the tests poll with
 * WaitUntil before they click or compare. GetScreen finds the active screen, Entries and the
 * properties built on it read the loaded rows of its list, and Leave closes a screen and checks
 * that it is gone.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>Uses the screens about players and rankings with the mouse, among the server's neighbours.</summary>
public sealed class SocialScreensTests : IDisposable
{
    readonly TestSession game = new();

    public SocialScreensTests()
    {
        game.Play();
        // Buildings on the map open at certain stages, so the raid must be well past them before a
        // test enters one.
        game.Session.Features.Raids.MainRaid.SkipTo(200);
        game.Stage.Wait(2);
    }

    Features Features => game.Session.Features;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_name_and_a_frame_chosen_on_the_profile_screen_are_published()
    {
        var profile = Features.PlayerProfile;
        game.Session.Map.GoToProfile();
        game.Stage.Wait(1);
        // Steps forward and then back, for example from index 5 to 6 and to 5 again. At either end
        // of the list one of the steps has no target and is skipped, but the other still tests a
        // click.
        foreach (var step in (int[])[1, -1])
        {
            // The second wheel holds the first names. It is looked up again because its index has
            // changed since the last click.
            var names = GetScreen<PlayerProfileUI>().FindDescendants<WheelPicker>().ElementAt(1);
            var target = names.Index + step;
            if (target < 0 || target >= names.Entries.Count)
                continue;
            game.Stage.Click(names.Entries[target].CanvasCenter);
            game.Stage.Wait(3);
            Assert.Equal(profile.PossibleFirstNames[target], profile.SelectedProfileFirstName);
        }

        game.Click<PlayerProfileUI>(LC.PROFILE_SETTINGS_FRAME_TITLE);
        var before = profile.SelectedProfileFrame;
        var frames = GetScreen<ProfileFrameUI>().FindDescendants<Button>(onlyActive: true).Where(cell => cell.FindDescendants<PlayerPicture>().Any()).ToList();
        // The first one may be the current frame.
        foreach (var frame in frames)
            if (profile.SelectedProfileFrame == before)
                game.Stage.Click(frame);
        Assert.NotEqual(before, profile.SelectedProfileFrame);

        Leave<ProfileFrameUI>();
        Leave<PlayerProfileUI>();
        // The test never saves by itself, so publishing has to follow from using and leaving the
        // screens. The server is asked repeatedly until both values match.
        game.WaitUntil(() => game.Stage.Run(profile.GetPublicProfileDataForUser(profile.ID!)) is { } seen
            && (seen.Name, seen.ProfileFrame) == (profile.PublicProfile.Name, profile.SelectedProfileFrame));
    }

    [Fact]
    public void The_arena_ranking_shows_other_leagues_and_the_end_of_the_season_brings_a_prize()
    {
        var arena = Features.Arena;
        // The win gives the player an entry, and the wait below ensures that the server has ranked
        // it before the screen opens.
        arena.FinishBattle(playerIsWinner: true, 5000, killCount: 3, usedTrapCount: 0);
        game.WaitUntil(() => arena.OwnEntry is { Rank: 1 });
        game.Session.Map.Buildings[MapBuilding.Arena_Leaderboard].GoToBuilding();
        var ranking = GetScreen<ArenaLeaderboardUI>().ViewModel;
        game.WaitUntil(() => FirstEntry is { IsOwnEntry: true });

        // Clicks the step of the next league, and then a player on it.
        game.Stage.Click(new Vector2(242, 80));
        Assert.Equal(1, ranking.ViewedLeague);
        // Rows can appear before their profiles are loaded, and the name is needed for the
        // comparison below.
        game.WaitUntil(() => FirstEntry is { IsOwnEntry: false, Profile: not null });
        game.Stage.Click(Entries<ArenaLeaderboardUI, LeaderboardEntryUI, LeaderboardEntryUI.VM>().First());
        game.WaitUntil(() => game.UI.FindDescendants<PlayerOverviewDisplay>(onlyActive: true).Any());
        Assert.Equal(FirstEntry!.Profile!.Name, GetScreen<PlayerOverviewDisplay>().ViewModel.PublicProfile!.Name);
        Leave<PlayerOverviewDisplay>();
        game.Click<ArenaLeaderboardUI>(LC.ARENA_REWARD);
        Leave<RankedEventRewardListDialog>();

        // The server fails and recovers.
        game.ForcedStatuses["GET /ranked-leaderboards*"] = 500;
        ranking.Reload();
        game.WaitUntil(() => ranking.DataProvider.IsEmpty);
        game.ForcedStatuses.Clear();
        // Nothing here reloads the ranking. The list has to recover by itself as the game's clock
        // advances, one second with each check.
        game.WaitUntil(() =>
        {
            game.Clock.Advance(TimeSpan.FromSeconds(1));
            return FirstEntry is not null;
        });

        game.Clock.Advance(ArenaTestSession.Season);
        game.WaitUntil(() => game.UI.FindDescendants<ArenaSeasonRewardPopup>(onlyActive: true).Any());
        // Must be read before the prize is taken, because taking it clears LeagueFinishInfo.
        var prize = arena.LeagueFinishInfo!.Reward!.RewardConfig.CurrencyBoni[0].TotalAmount;
        game.Click<ArenaSeasonRewardPopup>(LC.POPUP_BUTTON_TAKE);
        Assert.Null(arena.LeagueFinishInfo);
        Assert.Contains(Features.Rewards.Chest.Money, bundle => bundle.Diamonds == prize);
    }

    /// <summary>The first click on a row that is pinned to the edge scrolls the list. The best player's row is at the edge anyway.</summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(1_000_000, 1)]
    public void Players_can_open_their_own_details_from_the_event_ranking(float score, int clicks)
    {
        // With a score of 1 the own row is pinned, so one click scrolls and the second opens the
        // details. With 1,000,000 the player leads, and one click is enough.
        Features.EventRaidLeaderboard.AddScore(score);
        game.Session.Map.Buildings[MapBuilding.EventRaid_Leaderboard].GoToBuilding();
        var ranking = GetScreen<EventRaidLeaderboardUI>();
        var list = ranking.FindDescendants<DynamicScrollList<LeaderboardEntryUI, LeaderboardEntryUI.VM>>().Single();
        for (var i = 0; i < clicks; i++)
        {
            // The row is searched again for each click, since scrolling can replace the pinned row
            // with the one in the list.
            game.WaitUntil(() => FindOwnRow() is not null);
            game.Stage.Click(FindOwnRow()!);
        }
        game.WaitUntil(() => game.UI.FindDescendants<PlayerOverviewDisplay>(onlyActive: true).Any());

        // After a change of the player's rank, another player is at the new index until the ranking is loaded again.
        LeaderboardEntryUI? FindOwnRow() =>
            (list.StickyEntry ?? list.GetEntryAt(ranking.ViewModel.StickyIndex)) is { ViewModel.IsOwnEntry: true } row ? row : null;
    }

    [Fact]
    public void No_other_button_works_between_paying_for_an_arena_fight_and_its_start()
    {
        // Puts the avatars into the arena group, each at the place of its index, so that there is
        // a team to fight with.
        foreach (var (place, minion) in Features.Avatars.AllAvatars.Index())
            Features.Avatars.PvPGroup.AddEntry(minion, place);
        game.Session.Map.Buildings[MapBuilding.Arena].GoToBuilding();
        var arena = GetScreen<ArenaUI>();
        game.WaitUntil(() => arena.ViewModel.HasOpponents);
        game.Stage.Wait(1);
        var shop = game.UI.FindDescendants<CurrencyPill>(onlyActive: true).First();
        // The positions are collected before the fight is requested, so the clicks land where the
        // buttons were even if these have been hidden since.
        List<Vector2> elsewhere = [.. arena.FindDescendants<TextButton>(onlyActive: true).Select(button => button.CanvasCenter), shop.CanvasCenter];
        arena.ViewModel.Fight();
        foreach (var place in elsewhere)
            game.Stage.Click(place);
        // A click that got through would have left the arena or ended the matchmaking.
        Assert.Equal((true, View.VisibilityState.Visible), (arena.ViewModel.IsMatchmaking, arena.Visibility));
        game.WaitUntil(() => game.UI.FindDescendants<Battlefield>(onlyActive: true).Any());
    }

    [Fact]
    public void Joining_a_guild_from_the_guild_ranking_updates_its_entries()
    {
        game.Session.Map.Buildings[MapBuilding.Guild_Leaderboard].GoToBuilding();
        var ranking = GetScreen<GuildLeaderboardUI>();
        game.WaitUntil(() => ranking.ViewModel.Winners.Count == 3 && GuildEntries.Any(entry => entry.ViewModel.ShowJoinButton));
        var entry = GuildEntries.First(entry => entry.ViewModel.ShowJoinButton);
        // Remembered before joining, so that the changed member count can be recognized later.
        var (name, members) = (entry.ViewModel.NameText, entry.ViewModel.MemberCountText);
        game.Stage.Click(entry);
        game.Click<GuildDetailPopupUI>(LC.GUILD_JOIN);
        game.WaitUntil(() => Features.Guilds.MyGuild?.Name == name);
        // Membership and the ranking are updated separately, so the row needs a wait of its own.
        game.WaitUntil(() => GuildEntries.Any(entry => entry.ViewModel.NameText == name && entry.ViewModel.MemberCountText != members));
        // A member of a guild can't join another one, so no row may still offer a button.
        Assert.DoesNotContain(GuildEntries, entry => entry.FindDescendants<TextButton>().Any(button => button.IsVisible));
        Leave<GuildLeaderboardUI>();
    }

    [Fact]
    public void The_form_for_a_new_guild_keeps_its_input_while_the_player_visits_the_shop()
    {
        // Too few diamonds for a guild, which is why pressing the create button leads to the shop.
        Features.Currencies.Diamonds = 3;
        game.Session.Map.Buildings[MapBuilding.Guild].GoToBuilding();
        game.WaitUntil(() => game.UI.FindDescendants<GuildOverviewUI>(onlyActive: true).Any());
        game.Click<GuildOverviewUI>(LC.GUILD_CREATE_TITLE);
        game.Stage.Click(GetScreen<CreateGuildUI>().FindDescendants<TextField>().First());
        game.Stage.Type("Slow Spoons");
        var emblem = Emblem;
        game.Click<CreateGuildUI>(LC.GUILD_CREATE);
        game.WaitUntil(() => game.UI.FindDescendants<ShopUI>(onlyActive: true).Any());
        Leave<ShopUI>();
        // The field turns the typed space into an underscore, so "Slow Spoons" is kept as
        // "Slow_Spoons".
        Assert.Equal(("Slow_Spoons", emblem), (GetScreen<CreateGuildUI>().FindDescendants<TextField>().First().Text, Emblem));

        // The next guild starts with an empty form.
        Leave<CreateGuildUI>();
        game.Click<GuildOverviewUI>(LC.GUILD_CREATE_TITLE);
        Assert.Equal("", GetScreen<CreateGuildUI>().FindDescendants<TextField>().First().Text);
    }

    GuildEmblem Emblem => GetScreen<CreateGuildUI>().FindDescendants<GuildEmblemEditorUI>().Single().ViewModel.Emblem;

    LeaderboardEntryUI.VM? FirstEntry => Entries<ArenaLeaderboardUI, LeaderboardEntryUI, LeaderboardEntryUI.VM>().FirstOrDefault()?.ViewModel;

    IEnumerable<GuildEntryUI> GuildEntries => Entries<GuildLeaderboardUI, GuildEntryUI, GuildEntryUI.VM>();

    /// <summary>The loaded and visible rows of a long list.</summary>
    IEnumerable<TRow> Entries<TScreen, TRow, T>() where TScreen : View where TRow : Node, IDynamicScrollListEntry<T>
    {
        var list = GetScreen<TScreen>().FindDescendants<DynamicScrollList<TRow, T>>().Single();
        // Rows that aren't loaded come back as null, and OfType leaves them out.
        return Enumerable.Range(0, list.Count).Select(list.GetEntryAt).OfType<TRow>();
    }

    /// <summary>
    /// If several screens of the type are active, the last one in the tree is taken.
    /// </summary>
    T GetScreen<T>() where T : View => game.UI.FindDescendants<T>(onlyActive: true).Last();

    /// <summary>Presses Escape.</summary>
    void Leave<T>() where T : View
    {
        // The screen is fetched before the key is pressed, because afterwards it may no longer be
        // found. A destroyed screen counts as invisible.
        var screen = GetScreen<T>();
        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
        Assert.NotEqual(View.VisibilityState.Visible, screen.IsDestroyed ? View.VisibilityState.Invisible : screen.Visibility);
    }
}
