/*
 * Drives the advertisement logic with a clock and a main loop that the tests move by hand, and
 * with an advertisement service that does as it is told. The service reports on another thread, so
 * outcomes are checked after Advance, which runs posted actions around an update of Ads. Buttons
 * from CreateButton write "reward" or "error" to the shared results list, and Press adds the title
 * of a message that follows. The manual clock and the seconds passed to Advance are separate: one
 * moves expiry times, the other the intervals between requests.
 */
namespace Brindlefog.Tests;

public class AdsTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the loop exists by the time the game
    /// is built.
    /// </summary>
    readonly MainLoop loop = new();
    readonly ManualClock clock = new();
    readonly List<string> results = [];
    TestGame game;

    public AdsTests() => game = new(clock: clock);

    public enum Case { Watched, ClosedEarly, NeverLoads, IsStale, DoesNotOpen, FreeTime }

    /// <summary>
    /// Reads the field on each access, because Restart replaces the game and a stored reference
    /// would still lead to the disposed one.
    /// </summary>
    Ads Ads => game.Ads;

    public void Dispose()
    {
        game.Features.Dispose();
        loop.Dispose();
    }

    /// <param name="rewardOnError">Whether the configuration also gives the reward for an advertisement that fails.</param>
    /// <param name="expected">The title of the message, if there is one, and what the button reports.</param>
    [Theory]
    [InlineData(Case.Watched, false, "reward")]
    [InlineData(Case.ClosedEarly, true, "")]
    [InlineData(Case.NeverLoads, true, "No Ads Today, error")]
    [InlineData(Case.IsStale, false, "No Picture, error")]
    [InlineData(Case.IsStale, true, "No Picture, reward")]
    [InlineData(Case.DoesNotOpen, false, "No Picture, error")]
    [InlineData(Case.DoesNotOpen, true, "No Picture, reward")]
    [InlineData(Case.FreeTime, false, "reward")]
    public void The_ad_button_gives_one_reward_or_an_error_and_nothing_if_the_ad_is_closed_early(Case scenario, bool rewardOnError, string expected)
    {
        // Has to come first: it replaces the game through which the service below is reached.
        Restart(config => config["ads"]!["rewardOnError"] = rewardOnError);
        // Four scenarios turn off one switch each: NeverLoads, IsStale, DoesNotOpen and
        // ClosedEarly. Watched and FreeTime leave all four on.
        var films = game.AdService;
        (films.Loads, films.IsFresh, films.Opens, films.IsWatched) =
            (scenario != Case.NeverLoads, scenario != Case.IsStale, scenario != Case.DoesNotOpen, scenario != Case.ClosedEarly);
        // The hour of free time is measured by the manual clock, which Advance does not move, so
        // it still lasts at the second press.
        if (scenario == Case.FreeTime)
            Ads.ExtendAdsFreeExpirationDate(3600);
        Advance(600);

        Press(CreateButton());
        // In "No Picture, error" the title stands first, because Press records it before it clicks
        // the button of the message, and the outcome is reported only after that click.
        Assert.Equal(expected, string.Join(", ", results));
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
        // An advertisement closed early still counts as watched although it brings no reward. A
        // reward during free time is not counted.
        Assert.Equal(scenario is Case.Watched or Case.ClosedEarly ? 1 : 0, game.Save.Ads.WatchedAds);

        // The next advertisement is loaded in time, whatever happened to this one.
        (films.Loads, films.IsFresh, films.Opens, films.IsWatched) = (true, true, true, true);
        // 600 seconds exceed the longest pause between requests, 300 seconds, so a new
        // advertisement is there even after NeverLoads.
        Advance(600);
        results.Clear();
        Press(CreateButton());
        Assert.Equal(["reward"], results);
    }

    [Fact]
    public void The_first_ad_is_shown_only_after_the_player_has_agreed_to_ads()
    {
        game.AdService.Loads = true;
        Advance(600);
        var button = CreateButton();
        button.WatchAd();
        var question = Assert.IsType<ActivateAdsUI.VM>(game.Views.GetTop());
        // Closing the question counts as neither reward nor error, and the next click has to ask
        // again.
        question.Close();
        Advance(1);
        Assert.Empty(results);
        button.WatchAd();
        // Agreeing is enough to continue to the advertisement: the reward arrives without another
        // click on the button.
        Assert.IsType<ActivateAdsUI.VM>(game.Views.GetTop()).Activate();
        Advance(1);
        Assert.Equal(["reward"], results);
    }

    [Fact]
    public void Failed_ad_requests_are_repeated_at_growing_intervals_of_up_to_five_minutes()
    {
        // Triggers the first request, so that the count below starts after it and second 0 is the
        // moment of the first failure.
        Advance(0);
        var (count, last, intervals) = (game.AdService.LoadCount, 0, new List<int>());
        for (var second = 1; second <= 1200; second++)
        {
            Advance(1);
            if (game.AdService.LoadCount == count)
                continue;
            intervals.Add(second - last);
            (count, last) = (game.AdService.LoadCount, second);
        }
        // The pause doubles from 5 seconds, and 2 * 160 = 320 is cut to 300. The eight intervals
        // add up to 915 seconds; a ninth would end at 1215, after the 1200 simulated ones.
        Assert.Equal([5, 10, 20, 40, 80, 160, 300, 300], intervals);
    }

    /// <param name="seconds">Seconds after which the film is closed.</param>
    [Theory]
    [InlineData(3, "")]
    [InlineData(30, "reward on Map")]
    public void The_reward_for_an_ad_film_is_given_only_after_the_film_was_watched_and_has_closed(double seconds, string expected)
    {
        var views = new FakeViews();
        var service = new FilmService(ShippedConfiguration.Shared.Films, views);
        // Records which view is on top at the moment of the reward. "reward on Map" therefore
        // proves that the film had already left the screen.
        service.Load(null, new("0"), (ad, _) => service.Show(ad!, () => results.Add($"reward on {views.GetTop()!.GetType().Name}")));
        var film = Assert.IsType<FilmUI.VM>(views.GetTop());
        // Time is fed in steps of a tenth of a second, about 30 of them for the film that is left
        // early and 300 for the one that is watched.
        for (var passed = 0.0; passed < seconds; passed += .1)
            film.Watch(.1);
        film.Close();
        // A second close must not bring a second reward.
        film.Close();
        Assert.Equal(expected, string.Join(", ", results));
        Assert.IsType<FakeViews.Map>(views.GetTop());
    }

    [Fact]
    public void No_ad_film_is_repeated_before_all_others_were_shown()
    {
        var films = ShippedConfiguration.Shared.Films;
        var service = new FilmService(films, new FakeViews());
        var shown = new List<string>();
        // Two full rounds, so that the change from one round to the next is covered too.
        for (var i = 0; i < 2 * films.Films.Count; i++)
        {
            service.Load(null, new("0"), (_, _) => { });
            shown.Add(service.LoadedFilm!.Name);
        }
        Assert.Equal(films.Films.Count, shown.Take(films.Films.Count).Distinct().Count());
        // Pairs each film with its successor. This includes the last of the first round and the
        // first of the second, which a new random order could make equal.
        Assert.DoesNotContain(shown.Zip(shown.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void Extending_a_boost_adds_to_its_remaining_time_and_its_free_ad_returns_when_it_expires()
    {
        var boost = Ads.HpBonus;
        Assert.Equal((false, true, 0f, 1f), (boost.IsActive, boost.CanUseFreeAdToExtend, boost.ActiveBonusFactor, Ads.AccelerateBonus.ActiveBonusFactor));
        boost.Extend(withFreeAd: true);
        boost.ExtendALittleBit();
        // The free advertisement gives 4 hours and the small extension half an hour. They add up
        // to 4.5 hours, and the free advertisement is used up.
        Assert.Equal((4.5, false, 1.1f), (boost.RemainingDuration.TotalHours, boost.CanUseFreeAdToExtend, Ads.AdStatBoni.DamageReductionBonus));
        clock.Advance(TimeSpan.FromHours(5));
        // Zero seconds pass for Ads itself; expiry follows from the clock, which is now half an
        // hour past the end of the boost.
        Ads.Update(0);
        Assert.Equal((false, true, 1f), (boost.IsActive, boost.CanUseFreeAdToExtend, Ads.AdStatBoni.DamageReductionBonus));
        boost.ExtendALittleBit();
        // The small extension leaves the free advertisement available, so only Extend with
        // withFreeAd uses it up.
        Assert.Equal((.5, true), (boost.RemainingDuration.TotalHours, boost.CanUseFreeAdToExtend));
    }

    [Fact]
    public void Boosts_and_free_portals_work_normally_after_a_clock_that_was_a_year_ahead_is_corrected()
    {
        clock.Advance(TimeSpan.FromDays(365));
        Ads.HpBonus.Extend(withFreeAd: true);
        Ads.ExtendAdsFreeExpirationDate(3600);
        Ads.Update(0);
        // Uses up the free portals under the wrong date, so the save holds none that are left.
        while (Ads.HasFreePortalUse)
            Ads.UseFreePortal();
        var save = game.Save.Clone();

        // A fresh clock starts a year before the times in the save. Taken literally, these would
        // leave the boost and the free time running for a year longer than the 4 hours and 1 hour
        // expected below.
        var correctClock = new ManualClock();
        var correctedAds = new TestGame(save, clock: correctClock).Ads;
        Assert.Equal((4, 1), (correctedAds.HpBonus.RemainingDuration.TotalHours, correctedAds.RemainingAdsFreeDuration.TotalHours));
        correctClock.Advance(TimeSpan.FromHours(4.1));
        // Repeated updates at the same moment must give the same state as one.
        correctedAds.Update(0);
        correctedAds.Update(0);
        correctedAds.Update(0);
        Assert.Equal(
            (false, true, false, 3),
            (correctedAds.HpBonus.IsActive, correctedAds.HpBonus.CanUseFreeAdToExtend, correctedAds.IsAdsFreeActive, correctedAds.FreePortalUses));
    }

    [Fact]
    public void Boosts_and_ad_free_time_are_kept_if_the_clock_is_some_hours_behind_for_a_moment()
    {
        Ads.HpBonus.Extend(withFreeAd: true);
        Ads.ExtendAdsFreeExpirationDate(3600);
        // Five hours is more than either remaining time. The update at the earlier moment must
        // neither cut nor lengthen them, as the totals show once the clock is right again.
        clock.Advance(TimeSpan.FromHours(-5));
        Ads.Update(0);
        clock.Advance(TimeSpan.FromHours(5));
        Ads.Update(0);
        Assert.Equal((4, 1), (Ads.HpBonus.RemainingDuration.TotalHours, Ads.RemainingAdsFreeDuration.TotalHours));
    }

    [Fact]
    public void A_new_game_starts_without_ad_free_time() => Assert.False(Ads.IsAdsFreeActive);

    [Fact]
    public void Boosts_and_ad_free_time_are_offered_only_after_the_quest_board_is_unlocked()
    {
        game.AdService.Loads = true;
        Advance(600);
        var unlockStage = game.Config.Map.UnlockLevelDailyQuest;
        // Tests both sides of the limit: the stage just before the unlock offers nothing yet, the
        // unlock stage itself does.
        foreach (var stage in new[] { 0, unlockStage - 1, unlockStage })
        {
            game.Features.Raids.MainRaid.SkipTo(stage);
            // Adds a full popup interval of watched advertisements at each stage, so that the lock
            // is what holds the popup back.
            Ads.IncreaseWatchedAds(game.Config.Ads.ShowAdFreePopupInterval);
            Ads.Update(1);
            var isUnlocked = stage == unlockStage;
            Assert.Equal((isUnlocked, isUnlocked), (Ads.ShouldShowPreBattlePopup, game.Views.GetTop() is PopupUI.VM));
        }
    }

    [Fact]
    public void The_popup_about_ad_free_time_waits_until_the_fight_is_over()
    {
        UnlockQuestBoard();
        var fight = new FakeViews.Fight();
        game.Views.NavigateTo(fight);
        Ads.IncreaseWatchedAds(9);
        // Both increases happen during the fight, yet they lead to a single popup: after it is
        // closed, the next update leaves the map on top.
        Ads.IncreaseWatchedAds(12);
        Ads.Update(1);
        Assert.Same(fight, game.Views.GetTop());
        game.Views.NavigateBack(fight);
        Ads.Update(1);
        Assert.IsType<PopupUI.VM>(game.Views.GetTop()).Close();
        Ads.Update(1);
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
    }

    [Fact]
    public void A_declined_boost_offer_is_not_repeated_in_the_next_five_fights()
    {
        UnlockQuestBoard();
        game.AdService.Loads = true;
        Advance(600);
        var (fights, offers) = (0, new List<int>());
        for (var start = 0; start < 30; start++)
        {
            // Stands for the start of a fight. Without an offer it only lowers the cooldown; after
            // the offer at start 0, starts 1 to 5 do so and start 6 offers again.
            if (!Ads.ShouldShowPreBattlePopup)
            {
                Ads.DecreasePreBattlePopupCooldown();
                continue;
            }
            offers.Add(start);
            var offer = new AdsOfferPreBattlePopupUI.VM(Ads, game.Currencies, game.Views, () => fights++);
            game.Views.NavigateTo(offer);
            offer.Close();
            // Closing twice must start the fight once, which is why the number of fights equals
            // the number of offers.
            offer.Close();
        }
        Assert.Equal([0, 6, 12, 18, 24], offers);
        Assert.Equal(offers.Count, fights);
    }

    void UnlockQuestBoard() => game.Features.Raids.MainRaid.SkipTo(game.Config.Map.UnlockLevelDailyQuest);

    void Restart(Action<System.Text.Json.Nodes.JsonObject> change)
    {
        game.Features.Dispose();
        game = new(config: ShippedConfiguration.Load(change), clock: clock);
        // Agrees to advertisements at once, as the question for consent would otherwise take the
        // place of the first one.
        Ads.Activate();
    }

    WatchAdButton.VM CreateButton() => WatchAdButton.VM.WithoutFallback(
        Ads, game.Currencies, game.Views, "Watch", "Take it", () => results.Add("reward"), () => results.Add("error"));

    /// <summary>Clicks, and again if that shows an advertisement, which must not bring a second reward. Then records and closes the message.</summary>
    void Press(WatchAdButton.VM button)
    {
        button.WatchAd();
        // Still in this mode after the first click means that the button is waiting for its
        // advertisement.
        if (button.CurrentMode == WatchAdButton.VM.Mode.AdActive)
            button.WatchAd();
        Advance(1);
        if (game.Views.GetTop() is PopupUI.VM message)
        {
            results.Add(message.TitleText);
            message.ButtonViewModels[0].Click(null!);
        }
        button.Dispose();
    }

    /// <summary>
    /// The first pass completes what earlier steps have posted, so that the update sees it. The
    /// second completes what the update itself has caused.
    /// </summary>
    void Advance(double seconds)
    {
        loop.RunPosted();
        Ads.Update(seconds);
        loop.RunPosted();
    }
}
