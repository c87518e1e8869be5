/*
 * Plays through days and weeks of daily and weekly quests, with the game open, closed or restarted
 * and the clock right or wrong. Most tests move `clock`, call `Update` so that the quests notice
 * the new time, then complete and claim through `CompleteAll` and `ClaimAll`. `CountNewRewards`
 * empties the reward lists of the save, so each count covers only what came since the one before.
 * `Daily` and `Weekly` read the current `game` and stay valid after a restart replaces it.
 */
using System.Globalization;

namespace Brindlefog.Tests;

/// <summary>A month of quests with a clock that the test moves. It begins on a Wednesday morning.</summary>
public class QuestCalendarTests
{
    readonly ManualClock clock = new(ParseTime("2026-07-01T09:00"));
    TestGame game;

    public QuestCalendarTests() => game = new(clock: clock);

    DailyQuests Daily => game.Features.DailyQuests;

    WeeklyQuests Weekly => game.Features.WeeklyQuests;

    /// <summary>The hours in which the game runs. The player comes at noon.</summary>
    public static TheoryData<string, Func<DateTime, bool>> Habits => new()
    {
        { "never closed", _ => true },
        { "only at noon", now => now.Hour == 12 },
        { "closed over midnight", now => now.Hour is > 5 and < 20 },
        { "closed over the beginning of every week", now => now is not { DayOfWeek: DayOfWeek.Monday, Hour: < 4 } },
        { "closed in every second hour", now => now.Hour % 2 == 0 },
    };

    /// <summary>
    /// Each habit includes noon, so the player can play every day and the results must be the same
    /// for all habits. The name of the habit only serves the failure message.
    /// </summary>
    [Theory]
    [MemberData(nameof(Habits))]
    public void Quests_and_rewards_are_neither_repeated_nor_lost_whenever_the_game_is_closed(string habit, Func<DateTime, bool> isOpen)
    {
        var (tiers, events) = (new List<int>(), new List<string>());
        var rewardCount = 0;
        // The clock moves in the loop header, so that hours skipped with `continue` pass as well.
        // From 1 July 09:00 to the end of the month there are 31 noons.
        for (var wasOpen = true; clock.Now < ParseTime("2026-08-01T00:00"); clock.Advance(TimeSpan.FromHours(1)))
        {
            if (!isOpen(clock.Now))
            {
                wasOpen = false;
                continue;
            }
            // The restart waits until the first open hour, so the game has to catch up with the
            // whole closed time at once.
            if (!wasOpen)
                game = game.Restart();
            wasOpen = true;
            Update();
            if (clock.Now.Hour != 12)
                continue;

            // Read before today's quests are completed, so it shows the streak of the days before:
            // 0 on the first day, 6 on the seventh, and 0 again on the eighth.
            tiers.Add(Daily.CompletionRewardTier);
            CompleteAll();
            Update();
            ClaimAll();
            // Claiming a second time must add nothing to the count.
            ClaimAll();
            rewardCount += CountNewRewards();
            events.Add(Weekly.State == WeeklyQuestState.QuestActive ? $"{Weekly.CurrentQuestType}" : "-");
        }

        Assert.Equal([.. Enumerable.Range(0, 31).Select(day => day % 7)], tiers);
        // The first event runs from Wednesday 1 July to the 7th. Later ones begin on Mondays: the
        // 13th after five days of pause, and the 27th after seven, of which five days belong to
        // this month.
        Assert.Equal(
            [.. Days("KILL_MINIONS", 7), .. Days("-", 5), .. Days("TRAIN_AVATARS", 7), .. Days("-", 7), .. Days("GET_AVATAR_SHARDS", 5)], events);
        // Each day yields 7 rewards and each of the three events 5, which makes 217 + 15 = 232.
        // Fewer means that a reward was lost, more that one was repeated.
        Assert.True(rewardCount == 31 * 7 + 3 * 5, $"{habit}: {rewardCount} rewards");

        static IEnumerable<string> Days(string type, int count) => Enumerable.Repeat(type, count);
    }

    /// <summary>
    /// The streak is 3 after three completed days. The fourth day passes without a claim, so the
    /// tier is back at 0 on the fifth.
    /// </summary>
    [Fact]
    public void Missing_a_day_restarts_the_streak_even_if_the_game_was_never_closed()
    {
        for (var day = 0; day < 3; day++)
        {
            CompleteAll();
            ClaimAll();
            AdvanceDays(1);
        }
        Assert.Equal(3, Daily.CompletionRewardTier);
        AdvanceDays(1);
        Assert.Equal(0, Daily.CompletionRewardTier);
    }

    /// <summary>Start of the quest day and minimum length of the first one in seconds, the first visit, and the end of that day.</summary>
    [Theory]
    [InlineData(0, 3600, "2026-07-01T23:50", "2026-07-02T00:50")]
    [InlineData(0, 3600, "2026-07-01T10:00", "2026-07-02T00:00")]
    [InlineData(3600, 0, "2026-07-01T00:30", "2026-07-01T01:00")]
    [InlineData(0, 0, "2026-07-01T23:59:30", "2026-07-02T00:00")]
    public void The_first_quest_day_ends_on_time_however_often_the_game_is_restarted(int start, int minimumDuration, string begin, string end)
    {
        // This test needs its own clock, because the first visit decides when the first quest day
        // ends. A visit at 23:50 with a minimum of 3600 seconds moves the end from midnight to
        // 00:50, while a visit at 10:00 is long enough before midnight to change nothing.
        var firstDayClock = new ManualClock(ParseTime(begin));
        game = new(config: ShippedConfiguration.Load(config =>
            (config["dailyQuests"]!["startTimeOfDay"], config["dailyQuests"]!["minStartDayDuration"]) = (start, minimumDuration)), clock: firstDayClock);
        var first = GetQuestIds();
        // Each round skips half of the remaining time, so restarts come closer and closer to the
        // end. From 30 seconds it goes to 15, then by 8 to 7, where the loop stops. Rounding up
        // keeps whole seconds, which the comparison with the timer needs.
        for (var remaining = (ParseTime(end) - firstDayClock.Now).TotalSeconds; remaining > 10; remaining = (ParseTime(end) - firstDayClock.Now).TotalSeconds)
        {
            Assert.Equal((int)remaining, Daily.EventTimer.TimeUntilFinished);
            firstDayClock.Advance(TimeSpan.FromSeconds(Math.Ceiling(remaining / 2)));
            game = game.Restart();
            Update();
            Assert.Equal(first, GetQuestIds());
        }
        // Lands exactly on the end, where the new quests must already be there.
        firstDayClock.Advance(ParseTime(end) - firstDayClock.Now);
        Update();
        Assert.NotEqual(first, GetQuestIds());
        // The second day ends at the regular hour even if the first was extended: from 00:50 to
        // midnight there are 83400 seconds, hence the lower bound.
        Assert.InRange(Daily.EventTimer.TimeUntilFinished, 80000, 86400);
    }

    [Fact]
    public void After_a_weekly_event_its_rewards_can_be_claimed_but_further_progress_does_not_count()
    {
        // Exactly the target of step 1, so steps 0 and 1 are reached and the later ones are not.
        Weekly.Track(StatisticType.KiledMinion, Weekly.TargetOf(1));
        AdvanceDays(7);
        Assert.Equal((WeeklyQuestState.QuestInactiveButRewardsAvailable, true), (Weekly.State, Weekly.HasRewardsAvailable));
        // The unclaimed rewards and the type of the finished quest must also survive in the save.
        game = game.Restart();
        Assert.Equal((WeeklyQuestState.QuestInactiveButRewardsAvailable, WeeklyQuestType.KILL_MINIONS), (Weekly.State, Weekly.CurrentQuestType));
        // Nothing counts between two events, neither for the last nor for the next.
        Weekly.Track(StatisticType.KiledMinion, 100_000);
        // Only the first claim of step 0 and the claim of step 1 pay. Step 0 is tried twice, and
        // steps 2 and 4 were not reached. With the last reward taken, the state becomes
        // `QuestInactive`.
        foreach (var step in new[] { 0, 0, 1, 2, 4 })
            Weekly.TakeReward(step);
        Assert.Equal((2, WeeklyQuestState.QuestInactive), (CountNewRewards(), Weekly.State));

        // Twelve days after the start it is Monday 13 July, when the next event begins. Its amount
        // must be 0 in spite of the progress tracked during the pause.
        AdvanceDays(5);
        Assert.Equal((WeeklyQuestState.QuestActive, WeeklyQuestType.TRAIN_AVATARS, 0), (Weekly.State, Weekly.CurrentQuestType, Weekly.CurrentAmount));
        Weekly.Track(StatisticType.UpgradeMinion, int.MaxValue);
        // Two such amounts exceed the range of an int if they are simply added. The progress has
        // to stop at the target of the last step instead.
        Weekly.Track(StatisticType.UpgradeMinion, int.MaxValue);
        Assert.Equal(Weekly.TargetOf(4), Weekly.CurrentAmount);
    }

    /// <summary>Weeks away after the first event, and the quest that runs then.</summary>
    [Theory]
    [InlineData(1, "-")]
    [InlineData(2, "TRAIN_AVATARS")]
    [InlineData(5, "-")]
    [InlineData(6, "TAVERN_MISSIONS")]
    [InlineData(10, "KILL_MINIONS")]
    public void Weekly_quests_rotate_even_while_the_game_is_closed(int weeks, string quest)
    {
        // One jump without any update on the way, so the quest must follow from the date alone. In
        // these cases odd numbers of weeks end in a pause and even ones in an event, and after 10
        // weeks the first quest is back.
        clock.Advance(TimeSpan.FromDays(7 * weeks));
        game = game.Restart();
        Assert.Equal(quest, Weekly.State == WeeklyQuestState.QuestActive ? $"{Weekly.CurrentQuestType}" : "-");
    }

    /// <summary>A player's first week ends at the hour of his first visit.</summary>
    [Fact]
    public void The_theme_and_the_first_week_rewards_do_not_change_during_a_quest_day()
    {
        for (var day = 0; day < 10; day++)
        {
            // The only update of the day. The hours below pass without one, so a value that is
            // computed from the current time would show up as a change. The first week ends at
            // 09:00 on the eighth day, in the middle of a quest day.
            game.Features.Update(0);
            var (isFirstWeek, theme, today) = (Daily.IsFirstWeek, Daily.CurrentThemeDay, clock.Now.Date);
            for (; clock.Now.Date == today; clock.Advance(TimeSpan.FromHours(1)))
                Assert.Equal((isFirstWeek, theme), (Daily.IsFirstWeek, Daily.CurrentThemeDay));
        }
        Assert.False(Daily.IsFirstWeek);
    }

    /// <summary>Just before midnight the clock is ahead by this many seconds for a moment.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(3, true)]
    [InlineData(365 * 86400, false)]
    [InlineData(365 * 86400, true)]
    public void A_clock_that_was_ahead_for_a_moment_does_not_break_the_daily_streak(int seconds, bool isClosed)
    {
        // Three completed days lead to 4 July, whose quests are then completed too, before the
        // clock goes wrong.
        for (var day = 0; day < 3; day++)
        {
            CompleteAll();
            ClaimAll();
            AdvanceDays(1);
        }
        CompleteAll();
        ClaimAll();
        clock.Advance(ParseTime("2026-07-04T23:59:58") - clock.Now);
        // With 3 seconds the clock shows 00:00:01 of the next day, and then 23:59:58 again. The
        // game has seen a new day that has not begun yet.
        Jump(seconds);
        Jump(-seconds);
        // Now midnight comes for real. The tier must be 4 for the four completed days, neither
        // reset nor raised twice.
        clock.Advance(TimeSpan.FromSeconds(2));
        Update();
        Assert.Equal(4, Daily.CompletionRewardTier);
        CompleteAll();
        ClaimAll();
        // One more day shows that the streak can still grow after the correction.
        AdvanceDays(1);
        Assert.Equal(5, Daily.CompletionRewardTier);

        // Moves the clock and lets the quests see it. In the closed case a restart comes in
        // between, so the state also passes through the save.
        void Jump(int seconds)
        {
            clock.Advance(TimeSpan.FromSeconds(seconds));
            if (isClosed)
                game = game.Restart();
            Update();
        }
    }

    /// <summary>The clock is a year ahead and is corrected, with the game running or closed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Daily_and_weekly_quests_continue_after_a_clock_that_was_a_year_ahead_is_corrected(bool isClosed)
    {
        var year = TimeSpan.FromDays(365);
        var shift = year;
        // The function reads the variable `shift` on each call, so setting it to zero below
        // corrects the clock of the running game.
        var features = new Features(game.Config, new(), FeatureDependencies.Offline(game.Views) with { Now = () => clock.Now + shift });
        shift = TimeSpan.Zero;
        // The closed case loads a copy of what was saved under the wrong clock, and knows only the
        // right time.
        if (isClosed)
            features = new(game.Config, features.Save.Clone(), FeatureDependencies.Offline(game.Views) with { Now = () => clock.Now });
        features.Update(0);
        // A timer that still counted from the wrong date would show about a year. Both must fit
        // into one day and one week.
        Assert.InRange(features.DailyQuests.EventTimer.TimeUntilFinished, 1, 86400);
        Assert.InRange(features.WeeklyQuests.EventTimer.TimeUntilFinished, 1, 7 * 86400);
        Assert.Equal(WeeklyQuestState.QuestActive, features.WeeklyQuests.State);
        clock.Advance(TimeSpan.FromDays(8));
        features.Update(0);
        Assert.False(features.DailyQuests.IsFirstWeek);
    }

    [Fact]
    public void Only_completed_quests_are_paid_and_each_reward_is_paid_once()
    {
        // Nothing is completed yet, so neither claim may pay.
        Daily.ClaimQuestReward(0);
        Daily.ClaimCompletionReward();
        Assert.Equal(0, CountNewRewards());
        CompleteAll();
        // Completed quests are not enough for the completion reward; they have to be claimed
        // first.
        Daily.ClaimCompletionReward();
        Assert.Equal(0, CountNewRewards());
        for (var index = 0; index < 4; index++)
            Daily.ClaimQuestReward(index);
        Daily.ClaimCompletionReward();
        Daily.ClaimCompletionReward();
        // Seven claims since the last count yield five rewards: four quests and one completion.
        // The second completion claim and this repeated quest add nothing.
        Daily.ClaimQuestReward(3);
        Assert.Equal(5, CountNewRewards());
        // `CompleteAll` tracks far more than any goal, yet the progress stops at the goal.
        Assert.All(Daily.ActiveQuests, quest => Assert.Equal(quest.Goal, quest.Progress));
    }

    /// <summary>Quests belong to the day's theme, unless too few are left.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(200)]
    public void Daily_quests_fit_the_theme_of_the_day_and_the_stage_that_the_player_has_reached(int stage)
    {
        game.Features.Raids.MainRaid.SkipTo(stage);
        // The quests that the reached stage allows. Those with a higher required stage must not be
        // drawn, even when the theme has too few.
        var available = game.Config.DailyQuests.DailyQuestPool.Where(quest => quest.RequiredMaxMainRaidLevel <= stage).ToList();
        // Leaves the first week behind, so that each day checked has a theme.
        AdvanceDays(8);
        for (var day = 0; day < 30; day++, AdvanceDays(1))
        {
            var fitting = available.Where(quest => quest.Fits(Daily.CurrentThemeDay)).Select(quest => quest.Id).ToList();
            // The first quest of the day is left out of the comparison with the theme.
            var drawn = Daily.ActiveQuests.Skip(1).Select(quest => quest.Data.Id).ToList();
            // If the theme has enough quests, all drawn ones must belong to it. If it has only
            // three, exactly these three must be among them and others fill the list.
            Assert.Equal((DailyQuests.QuestsPerDay - 1, Math.Min(DailyQuests.QuestsPerDay - 1, fitting.Count)), (drawn.Count, drawn.Intersect(fitting).Count()));
            Assert.Subset(available.Select(quest => quest.Id).ToHashSet(), drawn.ToHashSet());
        }
    }

    /// <summary>
    /// Each entry damages the saved list in one way: a quest missing, a quest null, the flags for
    /// taken rewards gone, or the completion reward missing.
    /// </summary>
    public static TheoryData<Action<DailyQuestsData>> DamagedSaves => new()
    {
        data => data.ActiveQuests.RemoveAt(2),
        data => data.ActiveQuests[1] = null!,
        data => data.RewardsTaken.Clear(),
        data => data.ActiveQuestReward = null,
    };

    [Theory]
    [MemberData(nameof(DamagedSaves))]
    public void A_damaged_list_of_daily_quests_is_replaced_by_a_new_one(Action<DailyQuestsData> damage)
    {
        // The damage is done to the save, and the restart loads it. A full set of 7 daily rewards
        // then shows that the new list is complete and can be claimed.
        damage(game.Save.DailyQuests);
        game = game.Restart();
        CompleteAll();
        ClaimAll();
        Assert.Equal(7 + WeeklyQuests.Steps, CountNewRewards());
    }

    /// <summary>
    /// The added Z and the adjustment give UTC, so the results do not depend on the time zone of
    /// the machine.
    /// </summary>
    static DateTime ParseTime(string text) => DateTime.Parse(text + "Z", CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);

    /// <summary>
    /// Makes one jump with a single update at its end. For more than one day, the quests do not see
    /// the days in between.
    /// </summary>
    void AdvanceDays(int days)
    {
        clock.Advance(TimeSpan.FromDays(days));
        Update();
    }

    void Update()
    {
        Daily.Update();
        Weekly.Update();
    }

    /// <summary>
    /// The ids in their order, so a reordered list also counts as different.
    /// </summary>
    string GetQuestIds() => string.Join(' ', Daily.ActiveQuests.Select(quest => quest.Data.Id));

    void CompleteAll()
    {
        // The amount exceeds every goal, so one call completes each quest.
        foreach (var quest in Daily.ActiveQuests)
            Daily.Track(quest.DailyQuestType, int.MaxValue);
        // Tracks all statistics, so that it completes the running weekly quest whichever type it
        // has. During a pause this has no effect.
        foreach (var statistic in Enum.GetValues<StatisticType>())
            Weekly.Track(statistic, int.MaxValue);
    }

    /// <summary>
    /// Tries every reward, whether it is available or not. The quests come first, because the
    /// completion reward is not paid before they are claimed.
    /// </summary>
    void ClaimAll()
    {
        for (var index = 0; index < DailyQuests.QuestsPerDay; index++)
            Daily.ClaimQuestReward(index);
        Daily.ClaimCompletionReward();
        for (var step = 0; step < WeeklyQuests.Steps; step++)
            Weekly.TakeReward(step);
    }

    /// <summary>The number of rewards since the last call.</summary>
    int CountNewRewards()
    {
        var rewards = game.Save.Rewards;
        var count = rewards.CurrencyRewards.Count + rewards.ShardRewards.Count + rewards.ArtefactRewards.Count + rewards.EvolutionStoneRewards.Count;
        // The rewards are dropped here and do not reach the player's currencies.
        rewards.CurrencyRewards.Clear();
        rewards.ShardRewards.Clear();
        rewards.ArtefactRewards.Clear();
        rewards.EvolutionStoneRewards.Clear();
        return count;
    }
}
