/*
 * Tests achievements that advance in steps, each with its own goal and reward: counting, claiming,
 * passes, the alert for new ones, the order on their screen and reports to platforms. Progress is
 * set through Increase or Set under an achievement's id, then claimed either on Achievements
 * itself or through a card of the screen's view model. A card caches what it shows, so Resume has
 * to run after a pass is unlocked behind its back.
 */
namespace Brindlefog.Tests;

public sealed class AchievementTests : IDisposable
{
    const string Damage = "achievement_damage", Spirits = "achievement_train_minions_soul";

    /// <summary>
    /// Field initialisers run in the order in which they are written, so the loop exists before the
    /// game is built.
    /// </summary>
    readonly MainLoop loop = new();
    TestGame game = new();

    Achievements Achievements => game.Features.Achievements;

    public void Dispose() => loop.Dispose();

    [Fact]
    public void Achievement_progress_stops_at_its_goal_and_each_reward_is_paid_once_even_after_a_restart()
    {
        int[] required = [.. Enumerable.Range(0, 3).Select(step => Achievements[Damage, step]!.Required)];
        Achievements.Increase(Damage, required[0] + 1);
        // The increases together exceed the range of int. Each step must stop at its own goal
        // instead of wrapping around to a negative value.
        Achievements.Increase(Damage, int.MaxValue - 5);
        Achievements.Increase(Damage, int.MaxValue);
        Assert.Equal(required, Enumerable.Range(0, 3).Select(step => Achievements[Damage, step]!.Value));

        // Set replaces the progress and may lower it: the first two steps stay complete, the third
        // is only partly done.
        Achievements.Set(Damage, required[1]);
        Assert.Equal([1, 1, (float)required[1] / required[2]], Enumerable.Range(0, 3).Select(step => Achievements[Damage, step]!.Progress));
        Assert.False(Achievements[Damage, 2]!.TryClaim());
        // Two steps are complete, so two claims with restarts in between must end with exactly two
        // rewards, and the third step becomes the active one.
        for (var restart = 0; restart < 2; restart++)
        {
            Achievements.Claim(Damage);
            game = game.Restart();
        }
        Assert.Equal((2, 2), (Achievements.CompletedCount, game.Save.Rewards.CurrencyRewards.Count));
        Assert.Equal(Achievements[Damage, 2], Achievements.Active[0]);
    }

    [Fact]
    public void An_achievement_that_needs_a_pass_leads_to_the_shop_and_can_be_claimed_once_the_pass_is_owned()
    {
        Achievements.Set(Spirits, Achievements[Spirits, 0]!.Required);
        var screen = new AchievementsUI.VM(Achievements, game.Currencies, game.Views);
        var card = screen.AchievementViewModels[0];
        Assert.Equal((Spirits, PassType.SOUL), (card.Id, card.NeededPassType));
        // Without the pass, this opens a question instead of paying; its second button leads to
        // the shop.
        card.TryClaim();
        var question = Assert.IsType<PopupUI.VM>(game.Views.GetTop());
        question.ButtonViewModels[1].Click(null!);
        Assert.Same(game.Shop, game.Views.GetTop());
        Assert.Equal(0, Achievements.CompletedCount);

        // Unlocks the pass directly in the save, so the card learns of it only through Resume.
        game.Save.Achievements.UnlockPass(PassType.SOUL);
        screen.Resume();
        Assert.Equal(PassType.NONE, card.NeededPassType);
        card.TryClaim();
        Assert.Equal((1, 1, $"1/{Achievements.TotalCount}"), (card.Step, Achievements.CompletedCount, screen.ProgressText));
    }

    [Fact]
    public void The_alert_for_new_achievements_is_cleared_when_the_player_opens_their_screen()
    {
        var calls = new List<bool>();
        Achievements.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Achievements.HasNewClaimableAchievement))
                calls.Add(Achievements.HasNewClaimableAchievement);
        };
        Achievements.Set(Damage, int.MaxValue);
        new AchievementsUI.VM(Achievements, game.Currencies, game.Views).Resume();
        Achievements.Claim(Damage);
        // One change to true when the goals are reached and one to false when the screen opens.
        // The claim afterwards must not report anything, and a restart must not bring the alert
        // back.
        Assert.Equal([true, false], calls);
        Assert.False(game.Restart().Features.Achievements.HasNewClaimableAchievement);
    }

    /// <summary>Nothing may move away from where the player is about to click.</summary>
    [Fact]
    public void Achievements_keep_their_positions_while_their_screen_is_open()
    {
        var screen = new AchievementsUI.VM(Achievements, game.Currencies, game.Views);
        screen.Resume();
        var cards = screen.AchievementViewModels;
        // The last card has the furthest to move when sorted, and one without a pass can be
        // claimed without a question.
        var card = cards.Last(card => card.PassType == PassType.NONE);
        Achievements.Set(card.Id, int.MaxValue);
        card.TryClaim();
        Assert.Same(cards, screen.AchievementViewModels);
        Assert.Equal(1, card.Step);
        screen.Resume();
        Assert.Same(cards, screen.AchievementViewModels);
        screen.Sort();
        // Further steps are still claimable, so an explicit sort brings the card to the front.
        Assert.Same(card, screen.AchievementViewModels[0]);
    }

    [Fact]
    public void Platforms_receive_the_total_progress_across_all_steps_of_an_achievement()
    {
        var platform = new Platform();
        var features = new Features(game.Config, new(), FeatureDependencies.Offline(game.Views) with { PlatformAchievements = [platform] });
        features.Avatars.GainSpecificShard(3, 40);
        // Goes past 40 to show that the reported total keeps growing, to 42, and that the change
        // is sent separately.
        features.Avatars.GainSpecificShard(3, 2);
        Assert.Equal(
            [
                "achievement_collect_minions 40 of 40", "achievement_collect_minions_portal 40 of 40",
                "achievement_collect_minions 2 of 42", "achievement_collect_minions_portal 2 of 42",
            ],
            platform.Updates.Where(update => update.Contains("collect_minions", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Records each report as text, such as "achievement_collect_minions 2 of 42" for a change of 2
    /// and a total of 42, so that order and content can be compared at once.
    /// </summary>
    sealed class Platform : IPlatformAchievementHandler
    {
        public List<string> Updates { get; } = [];

        public void UpdateAchievement(string id, int delta, int total) => Updates.Add($"{id} {delta} of {total}");
    }
}
