/*
 * Tests the screens of the main raid and the event raid: fights, rewards, portals, popups and the
 * remaining time. Most tests open a view model through Open and use a battle starter that ends
 * each fight inside StartBattle, so results can be checked on the next line. Tests that depend on
 * the date build their own features with a local time variable. Progress is set up with SkipTo
 * followed by Reset, which returns to the start but keeps the furthest stage reached, the limit
 * for portals.
 */
namespace Brindlefog.Tests;

public sealed class RaidScreenTests : IDisposable
{
    readonly MainLoop loop = new();
    readonly FakeBattleStarter battleStarter = new();
    readonly TestGame game = new();

    /// <summary>
    /// Gives the player a squad. With an empty raid group, StartBattle opens a popup instead of a
    /// fight.
    /// </summary>
    public RaidScreenTests() => game.Features.GiveStartingItems();

    Raids Raids => game.Features.Raids;

    public void Dispose()
    {
        game.Features.Dispose();
        loop.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_pays_the_displayed_gold_and_a_defeat_pays_a_part_of_it(bool isWon)
    {
        battleStarter.IsWon = isWon;
        game.Ads.RewardBonus.Extend(withFreeAd: true);
        var raid = Open(new MainRaidVM(CreateDependencies()));
        var stage = raid.CurrentRaidStageViewModel;
        // Both are read before the fight, because a victory pays the gold and moves on to the next
        // stage.
        var (gold, expected) = (game.Currencies.Gold, stage.RewardViewModels[0].Value);
        // The active bonus multiplies gold by 1.5 and the cast drops the fraction, so 5 gold would
        // be displayed as 7.
        Assert.Equal((long)(1.5f * Raids.MainRaid.CurrentStage.CurrencyReward.Gold), expected);

        raid.StartBattle();
        // The part for a defeat is taken from the displayed value, so it includes the bonus, and
        // is rounded down once more.
        Assert.Equal((long)(expected * (isWon ? 1 : Raids.CoinMultiplierLostBattle)), game.Currencies.Gold - gold);
        Assert.Equal(
            (isWon ? 1 : 0, 1, !isWon),
            (Raids.MainRaid.CurrentStageIndex, Raids.MainRaid.TotalFightsInThisSession, raid.CurrentBattleResult is DefeatRewardUI.VM));
        Assert.Same(raid.CurrentBattleResult, game.Views.GetTop());

        raid.CurrentBattleResult!.Continue();
        // Continue fights the next stage after a victory and the same one after a defeat.
        // RaidLevel counts from 1, CurrentStageIndex from 0.
        Assert.Equal([1, isWon ? 2 : 1], battleStarter.Fought.Select(fight => fight.RaidLevel));
        raid.CurrentBattleResult.Close();
        Assert.Same(raid, game.Views.GetTop());
    }

    [Fact]
    public void The_displayed_rewards_are_updated_when_a_boost_starts()
    {
        // The player is back at stage 0 but has reached stage 3, so a portal would skip three
        // stages and the portal screen has a reward to show.
        Raids.MainRaid.SkipTo(3);
        Raids.Reset();
        var raid = Open(new MainRaidVM(CreateDependencies()));
        // The bonus starts after the screen was opened, so values computed only on opening would
        // be too low.
        game.Ads.RewardBonus.Extend(withFreeAd: true);
        Assert.Equal((long)(1.5f * Raids.MainRaid.CurrentStage.CurrencyReward.Gold), raid.CurrentRaidStageViewModel.RewardViewModels[0].Value);
        // The gold of the three stages is added first and rounded once. Rounding each stage
        // separately could give a smaller sum.
        Assert.Equal(
            (long)(1.5f * Raids.MainRaid.Stages.Take(3).Sum(stage => stage.CurrencyReward.Gold)), raid.UsePortalViewModel.CurrencyRewardViewModels[0].Value);
    }

    [Fact]
    public void Without_a_squad_no_fight_starts_and_the_player_is_sent_to_the_squad_editor()
    {
        var isEditorOpen = false;
        game.Save.Groups.RaidGroup.RemoveAll();
        Open(new MainRaidVM(CreateDependencies() with { EditSquad = () => isEditorOpen = true })).StartBattle();
        Assert.Empty(battleStarter.Fought);
        // The message offers the way to the squad editor on its first button. The callback only
        // sets a flag.
        Assert.IsType<PopupUI.VM>(game.Views.GetTop()).ButtonViewModels[0].Click(null!);
        Assert.True(isEditorOpen);
    }

    [Fact]
    public void Unlocks_are_announced_only_after_the_first_victory_in_a_stage()
    {
        List<int> levels = [];
        var raid = Open(new MainRaidVM(CreateDependencies() with
        {
            FindUnlock = level =>
            {
                levels.Add(level);
                return new("", "", () => { });
            },
        }));
        raid.StartBattle();
        Assert.NotNull(raid.CurrentBattleResult!.UnlockNotificationVM);
        // Leads back to the first stage, which is won a second time. FindUnlock must not even be
        // asked then, so the list holds level 1 only once.
        Raids.Reset();
        raid.StartBattle();
        Assert.Null(raid.CurrentBattleResult!.UnlockNotificationVM);
        Assert.Equal([1], levels);
    }

    /// <summary>What prevents the next fight in an event raid.</summary>
    [Theory]
    [InlineData("nothing", 2, null)]
    [InlineData("a reset before the fight", 2, null)]
    [InlineData("a reset during the fight", 1, LC.RAID_POPUP_RAID_RESET_TITLE)]
    [InlineData("a reset after the fight", 1, LC.RAID_POPUP_RAID_RESET_TITLE)]
    [InlineData("the end of the raid", 1, LC.RAID_POPUP_RAID_OVER_TITLE)]
    public void Continue_starts_the_next_fight_unless_the_event_raid_was_reset_meanwhile_or_is_finished(string interruption, int expectedFights, string? popup)
    {
        var raid = Open(new EventRaidVM(CreateDependencies(), game.Features.EventRaidLeaderboard));
        // Moves past the first stage, so that a reset really changes the current stage.
        Raids.EventRaid.CurrentStage.Complete();
        // This reset happens before the fight, so the fight already belongs to the new run and
        // Continue may go on.
        if (interruption == "a reset before the fight")
            Raids.EventRaid.Reset();
        if (interruption == "a reset during the fight")
            battleStarter.Meanwhile = Raids.EventRaid.Reset;
        if (interruption == "the end of the raid")
            Raids.EventRaid.SkipTo(Raids.EventRaid.StageCount - 1);

        raid.StartBattle();
        // The second fight must not reset the raid again.
        battleStarter.Meanwhile = null;
        if (interruption == "a reset after the fight")
            Raids.EventRaid.Reset();
        raid.CurrentBattleResult!.Continue();
        Assert.Equal(expectedFights, battleStarter.Fought.Count);
        // Without a popup the cast gives null, which matches the cases that expect none.
        Assert.Equal(popup is null ? null : Localizer.L(popup), (game.Views.GetTop() as PopupUI.VM)?.TitleText);

        // The button next to the road starts a fight despite the message.
        if (popup == LC.RAID_POPUP_RAID_RESET_TITLE)
        {
            game.Views.CloseTop();
            // Continue refuses because its result belongs to the earlier run. Starting from the
            // raid screen is a new decision and works at once.
            raid.StartBattle();
            Assert.Equal(2, battleStarter.Fought.Count);
        }
    }

    /// <param name="stage">The current stage.</param>
    /// <param name="maxStage">The furthest stage ever reached.</param>
    /// <param name="isFree">Whether the portal is paid with an advertisement.</param>
    /// <param name="expectedStage">The stage after the portal was used.</param>
    [Theory]
    [InlineData(0, 25, false, 10)]
    [InlineData(0, 25, true, 3)]
    [InlineData(24, 25, false, 25)]
    [InlineData(24, 25, true, 25)]
    [InlineData(25, 25, false, 25)]
    public void A_portal_skips_only_stages_that_were_reached_before_and_pays_their_rewards(int stage, int maxStage, bool isFree, int expectedStage)
    {
        // Gives the factor 1.5 that the expected gold below uses.
        game.GoldBoost = 50;
        var road = Raids.MainRaid;
        // The three steps leave the furthest stage at maxStage and the current one at the given
        // stage.
        road.SkipTo(maxStage);
        road.Reset();
        road.SkipTo(stage);
        game.Currencies.Portals = 5;
        var raid = Open(new MainRaidVM(CreateDependencies()));
        Assert.Equal(stage < maxStage, raid.IsPortalButtonVisible);
        raid.ShowUsePortalView();
        // ToList fixes the stages before the portal is used. A paid portal skips up to 10 and a
        // free one up to 3, but from stage 24 with 25 as the furthest both skip only one.
        var (gold, skippedStages) = (game.Currencies.Gold, road.Stages.Skip(stage).Take(expectedStage - stage).ToList());
        var shards = game.Avatars.AllAvatars.Sum(minion => minion.Shards);

        if (isFree)
        {
            game.Ads.ExtendAdsFreeExpirationDate(-1);
            raid.UsePortalViewModel.WatchAdButtonVM.WatchAd();
        }
        else
        {
            // Counted before use, because the portal moves the player and the displayed rewards
            // may change with him.
            var kinds = raid.UsePortalViewModel.ShardRewardViewModels.Count;
            raid.UsePortalViewModel.UsePortal();
            Assert.Equal(kinds, game.Save.Rewards.ShardRewards.Count);
        }
        // The portal only queues its rewards. Gold, portals and shards reach the player when these
        // are taken.
        RewardsTests.TakeAll(game);

        var portals = skippedStages.Sum(skipped => skipped.CurrencyReward.Portals);
        Assert.Equal(expectedStage, road.CurrentStageIndex);
        // A paid portal costs one, but skipped stages can pay portals too. Nothing is spent if the
        // player is already at the furthest stage.
        Assert.Equal(5 + portals - (isFree || stage == maxStage ? 0 : 1), game.Currencies.Portals);
        Assert.Equal((long)(1.5 * skippedStages.Sum(skipped => skipped.CurrencyReward.Gold)), game.Currencies.Gold - gold);
        // Each skipped stage with a shard pack must add one shard. The pattern rejects both a
        // missing and an empty pack.
        Assert.Equal(
            skippedStages.Count(skipped => skipped.GetShardPackReward(maxStage) is { IsEmpty: false }),
            game.Avatars.AllAvatars.Sum(minion => minion.Shards) - shards);
        // The free use is consumed only if the portal really skipped something.
        Assert.Equal(isFree && stage < maxStage ? 0 : 1, game.Ads.FreePortalUses);
        Assert.Same(raid, game.Views.GetTop());
    }

    [Fact]
    public void A_victory_extends_the_range_of_portals_even_if_the_raid_was_reset_during_the_fight()
    {
        Raids.MainRaid.SkipTo(5);
        // Victory in the sixth stage arrives when the raid is already back at stage 0. It must
        // still raise the furthest stage to 6, which the portal then reaches because it is within
        // its range of 10.
        battleStarter.Meanwhile = Raids.Reset;
        var raid = Open(new MainRaidVM(CreateDependencies()));
        raid.StartBattle();
        raid.UsePortalViewModel.UsePortal();
        Assert.Equal(6, Raids.MainRaid.CurrentStageIndex);
    }

    /// <summary>The stages of an event pay nothing else.</summary>
    [Fact]
    public void A_portal_in_an_event_raid_pays_the_trophies_of_the_skipped_stages()
    {
        var now = GameTime.ReleaseDate.AddDays(300);
        using var features = new Features(
            ShippedConfiguration.Shared, new SaveData { Currency = { Portals = 5 } }, FeatureDependencies.Offline(game.Views) with { Now = () => now });
        var raid = Open(new EventRaidVM(new(features, battleStarter, game.Views), features.EventRaidLeaderboard));
        features.Raids.EventRaid.SkipTo(5);
        features.Raids.EventRaid.Reset();
        var expected = features.Raids.EventRaid.Stages.Take(5).Sum(stage => stage.CurrencyReward.Trophies);
        raid.UsePortalViewModel.UsePortal();
        // The trophies of all five stages must come as one reward, not as five.
        Assert.Equal(expected, Assert.Single(features.Save.Rewards.CurrencyRewards).Trophies);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_portal_screen_closes_when_its_event_ends_and_portals_do_not_work_in_a_finished_raid(bool isBuyingMore)
    {
        // The features read this variable through a lambda, so assigning it later moves their
        // time.
        var now = GameTime.ReleaseDate.AddDays(300);
        var save = new SaveData { Currency = { Portals = 5 } };
        using var features = new Features(ShippedConfiguration.Shared, save, FeatureDependencies.Offline(game.Views) with { Now = () => now });
        var raid = Open(new EventRaidVM(new(features, battleStarter, game.Views), features.EventRaidLeaderboard));
        features.Raids.EventRaid.SkipTo(5);
        features.Raids.EventRaid.Reset();
        raid.ShowUsePortalView();
        // Kept in a variable to try the portal of the old event after the new one has begun.
        var oldPortal = raid.UsePortalViewModel;
        Assert.Same(oldPortal, game.Views.GetTop());

        var shop = new FakeViews.Shop();
        if (isBuyingMore)
            game.Views.NavigateTo(shop);
        // Three days later the event has ended. The update lets the raids notice it and close the
        // portal screen, even if the shop covers it.
        now = now.AddDays(3);
        features.Update(0);
        Assert.Equal(isBuyingMore, game.Views.IsTop(shop));
        // If no shop was opened, the raid must simply stay on top. With the shop, going back must
        // not reveal the outdated portal screen.
        game.Views.NavigateBack(shop);
        Assert.Same(raid, game.Views.GetTop());
        oldPortal.UsePortal();
        Assert.Equal(5, save.Currency.Portals);

        // Gives the new event a stage that can be skipped, so the button is visible before the
        // raid is finished and its disappearance means something.
        features.Raids.EventRaid.SkipTo(1);
        features.Raids.EventRaid.Reset();
        Assert.True(raid.IsPortalButtonVisible);
        while (!features.Raids.EventRaid.IsFinished)
            features.Raids.EventRaid.CurrentStage.Complete();
        Assert.False(raid.IsPortalButtonVisible);
        raid.UsePortalViewModel.UsePortal();
        Assert.Equal(5, save.Currency.Portals);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_finished_raid_no_fight_starts_and_a_popup_says_that_the_raid_is_over(bool isEvent)
    {
        var raid = isEvent ? Open(new EventRaidVM(CreateDependencies(), game.Features.EventRaidLeaderboard)) : (RaidVM)Open(new MainRaidVM(CreateDependencies()));
        while (!raid.Raid.IsFinished)
        {
            // Integer division rounds the percentage down: one of three stages would show 33.
            Assert.Equal(Localizer.LocalizeFormatted(LC.RAID_PROGRESS_SO_FAR, 100 * raid.Raid.MaxStageIndex / raid.Raid.StageCount), raid.ProgressText);
            raid.Raid.CurrentStage.Complete();
        }
        raid.StartBattle();
        Assert.Empty(battleStarter.Fought);
        // Removes the popup of StartBattle, so that the last check can only find the one opened by
        // the click at the end of the road.
        game.Views.CloseTop();
        raid.OnRoadEndClicked();
        Assert.Equal(Localizer.L(LC.RAID_POPUP_RAID_OVER_TITLE), Assert.IsType<PopupUI.VM>(game.Views.GetTop()).TitleText);
    }

    [Fact]
    public void Damage_events_add_up_to_at_least_the_health_of_the_defeated_enemies()
    {
        // Read before the fight, because the victory replaces the current stage and its enemies.
        var (sum, enemies) = (0f, Raids.MainRaid.CurrentStage.EnemySquad.MaxSquadHealth);
        Raids.OnPlayerCausedDamage += damage => sum += damage;
        // Fights a battle without graphics instead of the instant fake, as only that causes
        // damage.
        var raid = Open(new MainRaidVM(CreateDependencies() with { Battles = new HeadlessBattleStarter(game.SquadGenerator.Ground) }));
        raid.StartBattle();
        Assert.IsType<VictoryRewardUI.VM>(raid.CurrentBattleResult);
        // Some enemies heal themselves.
        Assert.InRange(sum, enemies, 2 * enemies);
    }

    /// <summary>In windows that are wider than 21:9, the sky continues as a mirror image.</summary>
    [Fact]
    public void There_is_no_dark_line_between_the_sky_and_its_mirror_images()
    {
        // At 3:1, the window is wider than 21:9. A height of 1000 gives a middle part about 2333
        // wide, which leaves 333 on each side, so the seams lie near 333 and 2666.
        using var stage = new TestStage(3000, 1000);
        stage.Show(Gallery.Entry.FindAll().Single(entry => entry.Name == "main-raid").Create());
        using var picture = stage.TakeScreenshot();
        using var pixels = picture.PeekPixels();
        int GreenAt(int x) => pixels.GetPixelColor(x, 200).Green;
        // Compares each seam with the pixel three to its left and allows a difference of 5 for the
        // gradient of the sky.
        Assert.All([333, 2666], seam => Assert.InRange(GreenAt(seam), GreenAt(seam - 3) - 5, GreenAt(seam - 3) + 5));
    }

    /// <summary>The raids update the remaining time in every frame, whatever screen is open.</summary>
    [Fact]
    public void Hidden_raid_screens_allocate_no_memory_while_time_passes()
    {
        var now = GameTime.ReleaseDate.AddDays(300);
        using var features = new Features(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(game.Views) with { Now = () => now });
        var main = new MainRaidVM(new(features, battleStarter, game.Views));
        var events = new EventRaidVM(new(features, battleStarter, game.Views), features.EventRaidLeaderboard);
        // The first hour isn't measured: it lets one-time allocations happen, such as those of
        // first calls and caches.
        PassAnHour();
        Assert.Equal(0, Allocations.Measure(PassAnHour));
        events.Dispose();
        main.Dispose();

        // Updates the raids once per simulated second. The captured time moves along, so the
        // remaining time really changes.
        void PassAnHour()
        {
            for (var second = 0; second < 3600; second++)
            {
                now = now.AddSeconds(1);
                features.Raids.Update(1);
            }
        }
    }

    RaidDependencies CreateDependencies() => new(game.Features, battleStarter, game.Views);

    /// <summary>
    /// Puts the raid on top and resumes it, then returns it with its own type, so that tests can
    /// use members of the main or the event raid.
    /// </summary>
    T Open<T>(T raid) where T : RaidVM
    {
        game.Views.NavigateTo(raid);
        raid.Resume();
        return raid;
    }
}
