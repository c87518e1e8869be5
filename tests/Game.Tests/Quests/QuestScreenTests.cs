/*
 * Operates the quest and wheel screens on a test stage and checks what they do to the game behind
 * them. The constructor connects real `Features` with the views on the stage and with
 * `RewardDialogs`, starting from 3 spins and 100 diamonds. A test brings up a screen with `Open`,
 * finds buttons by their translated text, clicks them and lets time pass with `Wait`. `Wait` moves
 * the game and the stage but not `clock`, so calendar time passes only through `clock.Advance`.
 */
namespace Brindlefog.Tests;

/// <summary>Quest board, weekly stage and wheel, used only with the mouse.</summary>
public sealed class QuestScreenTests : IDisposable
{
    /// <summary>
    /// Frames are off by default; the test of the narrow window turns them on.
    /// </summary>
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly ManualClock clock = new();
    readonly Views views;
    readonly Features features;
    readonly RewardDialogs dialogs;

    public QuestScreenTests()
    {
        views = stage.Show(new Views());
        var save = new SaveData { Currency = { Spins = 3, Diamonds = 100 } };
        features = new(ShippedConfiguration.Shared, save, FeatureDependencies.Offline(views) with { Now = () => clock.Now });
        dialogs = new(features, views);
    }

    /// <summary>
    /// Goes from the user to the used: the dialogs hold the features and views, and the features
    /// hold the views.
    /// </summary>
    public void Dispose()
    {
        dialogs.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void Each_daily_quest_and_the_reward_for_the_whole_list_are_collected_with_one_click()
    {
        // Tracks exactly the goal of each quest, so all of them are ready to collect when the
        // board opens.
        foreach (var quest in features.DailyQuests.ActiveQuests)
            features.DailyQuests.Track(quest.DailyQuestType, quest.Goal);
        Open(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
        // Seven clicks with one reward each, the last kind being the reward for the whole list. It
        // must then be marked as taken for the first day of the streak.
        Assert.Equal(7, CollectAll(LC.DAILYQUEST_BUTTON_COLLECT));
        Assert.Equal(DailyQuestRewardState.Taken, features.DailyQuests.StateOfDay(0));
    }

    [Fact]
    public void Each_step_of_a_weekly_quest_is_collected_with_one_click()
    {
        // The amount exceeds the target of every step, so each step offers its button.
        features.WeeklyQuests.Track(StatisticType.KiledMinion, int.MaxValue);
        Open(new WeeklyQuestsUI.VM(features.WeeklyQuests, features.Avatars, views));
        Assert.Equal(WeeklyQuests.Steps, CollectAll(LC.WEEKLYQUEST_BUTTON_COLLECT));
    }

    [Fact]
    public void The_reward_of_a_daily_quest_appears_only_after_an_animation()
    {
        var quest = features.DailyQuests.ActiveQuests[0];
        features.DailyQuests.Track(quest.DailyQuestType, quest.Goal);
        var board = Open(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
        stage.Click(Button(LC.DAILYQUEST_BUTTON_COLLECT).CanvasCenter);
        // After 0.3 seconds the board is still on top, and after 0.9 in total something covers it.
        // A change to the length of the animation has to keep it between these two.
        Wait(.3);
        Assert.True(views.IsTop(board));
        Wait(.6);
        Assert.False(views.IsTop(board));
    }

    /// <summary>There is none in a player's first week, which can end while the screen is open.</summary>
    [Fact]
    public void A_narrow_window_shows_the_theme_of_the_day_as_soon_as_there_is_one()
    {
        stage.DrawsFrames = true;
        stage.Window.Resize(1024, 768);
        Open(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
        // Eight days end the first week while the screen stays open. The text must then appear
        // without reopening it, and exactly once.
        clock.Advance(TimeSpan.FromDays(8));
        Wait(.1);
        var theme = Localizer.L(LC.DAILYQUEST_THEMEDAY_COLLECT_DESCRIPTION);
        Assert.Single(stage.Root.FindDescendants<DynamicFont>(onlyActive: true), text => text.Text == theme);
    }

    [Fact]
    public void The_weekly_quest_screen_closes_when_its_event_ends()
    {
        var board = Open(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
        // The weekly screen lies over the board. When it closes by itself after the end of the
        // event, the board is on top again.
        Open(new WeeklyQuestsUI.VM(features.WeeklyQuests, features.Avatars, views));
        clock.Advance(TimeSpan.FromDays(8));
        Wait(.2);
        Assert.True(views.IsTop(board));
    }

    [Fact]
    public void A_spin_is_paid_once_and_its_screen_cannot_be_closed_while_the_wheel_turns()
    {
        var screen = Open(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, views));
        var wheel = stage.Root.FindDescendants<SpinWheelManager>().Single();
        stage.Click(Button(LC.DAILYSPINS_BUTTON_SPIN).CanvasCenter);
        Wait(1);
        // Tries two ways out, the key and a direct call. Both must leave the screen on top, and
        // the reward must not show up before the wheel stops.
        stage.PressKey(Key.Escape);
        views.CloseTop();
        Wait(.1);
        Assert.Equal((true, true, false), (views.IsTop(screen), wheel.IsWheelSpinning, features.Rewards.AnyNextRewards));
        // The second click stops the wheel.
        stage.Click(wheel.CanvasCenter);
        Wait(5);
        // One of 3 spins is gone and one is counted as used, although the wheel was clicked twice.
        // The reward is ready now, and the screen is no longer on top.
        Assert.Equal((2, 1, true), (features.Currencies.Spins, features.DailySpins.SpinsUsed, features.Rewards.AnyNextRewards));
        Assert.False(views.IsTop(screen));
    }

    [Fact]
    public void A_player_without_spins_is_pointed_to_the_free_spin_instead_of_paying()
    {
        // No spins are left but the free one can be claimed. The click must use nothing and open
        // the popup that explains this.
        features.Currencies.Spins = 0;
        Open(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, views));
        stage.Click(Button(LC.DAILYSPINS_BUTTON_SPIN).CanvasCenter);
        Wait(.1);
        Assert.Equal((0, 0, true), (features.Currencies.Spins, features.DailySpins.SpinsUsed, features.DailySpins.CanCollectFreeSpin));
        Assert.Equal(Localizer.L(LC.DAILYSPINS_POPUP_FREE_SPIN_DESCRIPTION), Assert.IsType<PopupUI.VM>(views.GetTop()).PopupText);
    }

    /// <summary>The currencies above the wheel lead to the shop, even while it turns.</summary>
    [Fact]
    public void Leaving_the_screen_of_a_turning_wheel_ends_the_spin_and_keeps_its_reward()
    {
        var screen = Open(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, views));
        // Starts the spin on the view model and waits one second, so the wheel is still turning
        // when another screen opens.
        screen.TrySpin(1);
        Wait(1);
        Open(new DailyQuestsUI.VM(features.DailyQuests, features.Avatars, views));
        // Searches inactive elements as well, because the wheel no longer belongs to the top
        // screen. It must have stopped, with its reward already available.
        var wheel = stage.Root.FindDescendants<SpinWheelManager>().Single();
        Assert.Equal((false, false, true), (screen.IsSpinning, wheel.IsWheelSpinning, features.Rewards.AnyNextRewards));
    }

    /// <summary>
    /// Waits half a second so that the screen is in place before the first click, and returns it
    /// for later checks.
    /// </summary>
    T Open<T>(T screen) where T : ViewModel
    {
        views.NavigateTo(screen);
        Wait(.5);
        return screen;
    }

    /// <summary>
    /// Considers only active buttons and takes the first match. It throws if there is none, which
    /// fails the test at the click.
    /// </summary>
    TextButton Button(string key) => stage.Root.FindDescendants<TextButton>(onlyActive: true).First(button => button.Text == Localizer.L(key));

    /// <summary>Collects everything with this button, and discards the rewards.</summary>
    int CollectAll(string key)
    {
        for (var count = 0; ; count++)
        {
            // The limit ends the loop if a button never disappears. The method then returns 21,
            // which matches no expected count.
            if (!stage.Root.FindDescendants<TextButton>(onlyActive: true).Any(button => button.Text == Localizer.L(key)) || count > 20)
                return count;
            stage.Click(Button(key).CanvasCenter);
            var rewards = features.Save.Rewards;
            // One click must give exactly one reward. The lists are emptied afterwards so that the
            // next click is counted from zero.
            Assert.Equal(1, rewards.CurrencyRewards.Count + rewards.ShardRewards.Count + rewards.ArtefactRewards.Count + rewards.EvolutionStoneRewards.Count);
            rewards.CurrencyRewards.Clear();
            rewards.ShardRewards.Clear();
            rewards.ArtefactRewards.Clear();
            rewards.EvolutionStoneRewards.Clear();
            Wait(.1);
        }
    }

    /// <summary>
    /// Advances in steps of 0.05 seconds, first the game and then the stage, so that the views see
    /// the updated state in each step.
    /// </summary>
    void Wait(double seconds)
    {
        for (var time = 0.0; time < seconds; time += .05)
        {
            features.Update(.05);
            stage.Wait(.05);
        }
    }
}
