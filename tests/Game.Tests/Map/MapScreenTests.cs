/*
 * Plays the map screen as a user would, with clicks, keys and waiting time on a simulated stage,
 * and then inspects the views that are shown. xUnit creates an instance for each test, so each one
 * starts with its own session, which the constructor sets playing and Dispose ends. Progress is
 * set directly through the session's features instead of being played. Press, GoBack and WinStage
 * do the navigation and end with a wait, so that a test looks at the screen after the change and
 * not during it.
 */
namespace Brindlefog.Tests;

public sealed class MapScreenTests : IDisposable
{
    readonly TestSession game = new();

    public MapScreenTests() => game.Play();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Searched again at each use, so that a test that calls Reopen doesn't keep a view from before
    /// it. Single fails if there is no map or more than one.
    /// </summary>
    MapUI Map => game.UI.FindDescendants<MapUI>().Single();

    bool IsHome => game.UI.FindDescendants<Views>().Any(views => views.IsTop(game.Session.Map));

    [Fact]
    public void Every_unlocked_building_leads_back_to_the_map_and_quitting_there_asks_first()
    {
        // Far progress unlocks buildings for the loop, which visits only the unlocked ones.
        game.Session.Features.Raids.MainRaid.SkipTo(200);
        game.Stage.Wait(2);
        // ToList fixes the list before the loop opens screens, which could otherwise change what
        // is being enumerated.
        foreach (var house in game.Session.Map.Buildings.Values.Where(house => house.IsUnlocked).ToList())
        {
            Press(house.Building);
            Assert.False(IsHome, $"A click on {house.Building} opened no screen");
            GoBack();
            Assert.True(IsHome, $"The Escape key doesn't lead from {house.Building} to the map");

            // The second visit leaves through the close button, found by its sound, instead of the
            // Escape key.
            Press(house.Building);
            game.Stage.Click(game.UI.FindDescendants<RoundButton>(onlyActive: true).First(button => button.Sound == ButtonSFX.SoundType.Close));
            game.Stage.Wait(1);
            Assert.True(IsHome, $"The back button doesn't lead from {house.Building} to the map");
        }

        // The map is on top now, so Escape asks whether to quit. Answer 0 keeps the game open, and
        // answer 1 stops the stage.
        GoBack();
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_QUIT), game.Popup!.ViewModel.TitleText);
        game.Answer(0);
        game.Stage.Wait(1);
        Assert.Null(game.Popup);
        GoBack();
        game.Answer(1);
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
    }

    [Fact]
    public void A_locked_building_names_its_stage_and_is_open_once_the_player_has_reached_it()
    {
        Press(MapBuilding.Shop);
        var popup = game.UI.FindDescendants<MapLockedBuildingUI>(onlyActive: true).Single();
        Assert.Equal("Opens at stage 5", popup.ViewModel.DescriptionText);
        GoBack();
        Assert.Null(game.Session.Map.SpecialOffer);

        // The stage is reached while another screen covers the map, so the offer and the open shop
        // must appear after the return.
        Press(MapBuilding.MainRaid);
        game.Session.Features.Raids.MainRaid.SkipTo(4);
        GoBack();
        game.Stage.Wait(3);
        Assert.NotNull(game.Session.Map.SpecialOffer);
        Press(MapBuilding.Shop);
        Assert.Equal(View.VisibilityState.Invisible, Map.Visibility);
    }

    [Fact]
    public void The_altar_plays_its_growth_effect_only_while_the_map_is_visible()
    {
        var altar = Map.FindDescendants<MapBuildingButton>().Single(house => house.Building == MapBuilding.Reset);
        // The picture changes just before the map is left. The effect must not exist while the
        // raid screen is open, and must start after the return.
        altar.ViewModel.PictureVariant = 2;
        Press(MapBuilding.MainRaid);
        game.Stage.Wait(3);
        Assert.Empty(altar.FindDescendants<ParticleNode>());
        GoBack();
        game.Stage.Wait(1.2);
        Assert.Single(altar.FindDescendants<ParticleNode>());
    }

    [Fact]
    public void Nothing_on_the_map_can_be_opened_behind_the_animation_of_a_reset()
    {
        game.Stage.Show(new ResetAnimation([], souls: 0));
        // Clicks directly instead of calling Press, which would scroll the map first. The key
        // press then tries the same by keyboard.
        game.Stage.Click(game.UI.FindDescendants<MapBuildingButton>().Single(house => house.Building == MapBuilding.MainRaid).CanvasCenter);
        game.Stage.PressKey(Key.Space);
        game.Stage.Wait(1);
        Assert.True(IsHome);
    }

    /// <summary>With all hints switched off, a player who loses gets no offer at first, and one later.</summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void No_offer_appears_after_defeats_before_the_daily_quests_are_unlocked(int stagesAfterUnlock, bool isOffered)
    {
        var features = game.Session.Features;
        // With -1 the player is one stage short of the level that unlocks the daily quests, and
        // with 0 exactly at it.
        features.Raids.MainRaid.SkipTo(features.MapUnlocks.GetUnlockLevel(MapBuilding.DailyQuest) + stagesAfterUnlock);
        features.Save.Hints.Hints.ForEach(hint => hint.DontShowAgain = true);
        features.Hints.AllowShowHints = true;
        // The number of calls comes from the configuration, so the test follows a changed
        // interval.
        for (var loss = 0; loss < features.Config.Hints.Interval; loss++)
            features.Hints.ShowNextHint();
        game.Stage.Wait(.5);
        Assert.Equal(isOffered, game.UI.FindDescendants<ShopLoserPopupUI>(onlyActive: true).Any());
    }

    [Fact]
    public void The_map_still_shows_its_first_buildings_after_the_window_was_resized()
    {
        var valley = Map.FindDescendants<WorldView>().Single();
        // The sizes range from very wide (3:1) through 4:3 to 16:9. In each, the camera must stand
        // at half the view's width.
        foreach (var (width, height) in new[] { (2400, 800), (800, 600), (1280, 720) })
        {
            game.Stage.Window.Resize(width, height);
            game.Stage.Wait(1);
            Assert.Equal(valley.Size.X / 2, valley.CameraPosition.X, .5f);
        }
    }

    [Fact]
    public void The_map_scrolls_all_the_way_back_to_its_panels_while_it_still_scrolls_to_a_building()
    {
        game.Session.Features.Raids.MainRaid.SkipTo(200);
        var valley = Map.FindDescendants<WorldView>().Single();
        // Tab moves the map on, building by building. The limit of 30 stops a map that doesn't
        // scroll from looping forever, and the assertion after the loop reports it.
        for (var i = 0; i < 30 && valley.CameraPosition.X < valley.Size.X; i++)
        {
            game.Stage.PressKey(Key.Tab);
            game.Stage.Wait(1);
        }
        Assert.True(valley.CameraPosition.X > valley.Size.X);
        // Called without a further wait, so the scroll to the last building may still be running
        // and must not win.
        Map.ScrollToPanels();
        game.Stage.Wait(2);
        Assert.Equal(valley.Size.X / 2, valley.CameraPosition.X, 5f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_win_that_unlocks_a_building_offers_to_open_it_if_the_map_shows_it(bool hasEvents)
    {
        if (!hasEvents)
        {
            // Starts from the shipped configuration and changes one switch. The game has to be
            // reopened to play with the written file.
            var raids = ShippedConfiguration.Read()["raids"]!;
            raids["battleSettings"]!["isEnabled"] = false;
            game.WriteContent("config/raids.json", raids.ToJsonString());
            game.Reopen();
            game.WaitUntilPlaying();
        }
        WinStage(game.Session.Map.MapUnlocks.GetUnlockLevel(MapBuilding.EventRaid));

        // Kept in a variable because the property searches for active popups again, and ShowMe may
        // close this one.
        var notice = Notice;
        Assert.Equal(hasEvents, notice is not null);
        notice?.ViewModel.ShowMe();
        Assert.Equal(hasEvents, game.UI.FindDescendants<EventRaidUI>(onlyActive: true).Any());
    }

    [Fact]
    public void A_win_that_unlocks_a_mine_offers_to_open_it()
    {
        // Comes before the win, because the notice is expected from that win.
        game.Session.Features.Dungeon.IncreaseUnlockProgressForAllBuildings(27);
        WinStage(20);
        // The view model holds the key of the text, not the translated text.
        Assert.Equal(LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_SOULMINE, Notice!.ViewModel.Description);
        Notice.ViewModel.ShowMe();
        Assert.Single(game.UI.FindDescendants<DungeonUI>(onlyActive: true));
    }

    [Fact]
    public void The_map_is_drawn_at_30_frames_per_second_while_there_is_no_input()
    {
        game.Stage.Wait(6);
        Assert.Equal(30, game.Stage.Window.FrameRate);
        game.Stage.MovePointer(new Vector2(900, 500));
        // Checked without a wait: the limit must end with the pointer movement itself.
        Assert.Equal(0, game.Stage.Window.FrameRate);

        // A popup over the map, and later another screen, must keep the limit off even after the
        // same idle time.
        GoBack();
        Assert.NotNull(game.Popup);
        game.Stage.Wait(6);
        Assert.Equal(0, game.Stage.Window.FrameRate);
        game.Answer(0);
        game.Stage.Wait(6);
        Assert.Equal(30, game.Stage.Window.FrameRate);
        Press(MapBuilding.MainRaid);
        game.Stage.Wait(6);
        Assert.Equal(0, game.Stage.Window.FrameRate);
    }

    /// <summary>
    /// Null if no notice is shown. Two at once make SingleOrDefault throw.
    /// </summary>
    UnlockNotificationPopup? Notice => game.UI.FindDescendants<UnlockNotificationPopup>(onlyActive: true).SingleOrDefault();

    void WinStage(int stage)
    {
        // Stops one stage short, so that the battle is for the requested one: WinStage(20) skips
        // to 19.
        game.Session.Features.Raids.MainRaid.SkipTo(stage - 1);
        game.Session.Map.GoToRaids();
        // Skips the offer of boosts.
        game.Session.Features.Ads.StartPreBattlePopupCooldown();
        game.UI.FindDescendants<MainRaidUI>().Single().ViewModel.StartBattle();
        game.Stage.Wait(1);
        game.Stage.PressKey(Key.Space);
        // Hits each enemy until it is dead, so the win doesn't depend on one hit being enough.
        foreach (var enemy in game.UI.FindDescendants<Battlefield>().Single().ViewModel.EnemySquad.Members)
            while (!enemy.IsDead)
                enemy.ReceiveDamage(DamageResult.Guaranteed(1e9f));
        game.Stage.Wait(4);
    }

    /// <summary>Scrolls to the building first. Quests have a panel instead.</summary>
    void Press(MapBuilding building)
    {
        // Searches by the shared view type, which finds both the houses in the valley and the
        // panels.
        var view = Map.FindDescendants<View<MapBuildingButton.VM>>().Single(button => button.ViewModel.Building == building);
        if (view is MapBuildingButton house)
        {
            var valley = Map.FindDescendants<WorldView>().Single();
            // Keeps the camera between 960 and 2440: a house at 300 gives 960, one at 1500 gives
            // 1500, and one at 3000 gives 2440.
            valley.CameraPosition = valley.CameraPosition with { X = Math.Clamp(house.Position.X, 960, 2440) };
            // The canvas position depends on the camera, so the stage takes two steps before the
            // position is read for the click.
            game.Stage.Step(2);
            game.Stage.Click(house.CanvasPosition + new Vector2(0, 40));
        }
        else
        {
            game.Stage.Click(view.CanvasCenter);
        }
        game.Stage.Wait(1);
    }

    void GoBack()
    {
        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
    }
}
