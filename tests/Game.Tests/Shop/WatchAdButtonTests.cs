/*
 * Presses the ad buttons of a sample game on a test stage and checks which screen is on top
 * afterwards. Open brings up the screen for a place; the theory then closes one film early and
 * watches a second one to its end, and compares the top screen with the names in Places. The other
 * test uses Open for the victory screen and checks that its particles don't start again. Nothing
 * moves by itself: features and stage advance only in the steps that a test makes.
 */
using Gallery;

namespace Brindlefog.Tests;

/// <summary>After a film the player is where the button was, or where the reward leads.</summary>
public class WatchAdButtonTests
{
    /// <summary>
    /// The first text must be a case of Open, and the others are names as GetTopName returns them.
    /// The third may list several names, because it is searched for the name of the screen.
    /// </summary>
    public static TheoryData<string, string, string> Places => new()
    {
        { "boosts", "AdsBonusUI", "AdsBonusUI" },
        { "portal", "UsePortalView", "MainRaidVM, ChestRewardVM" },
        { "offer", "AdsOfferPreBattlePopupUI", "Battlefield" },
        { "result", "VictoryRewardUI", "VictoryRewardUI" },
        { "trophies", "VictoryRewardUI", "VictoryRewardUI" },
        { "present", "EvolutionStoneRewardVM", "EvolutionStoneRewardVM" },
        { "wheel", "DailySpinUI", "ChestRewardVM" },
        { "boss", "BossBattleResultUI", "BossBattleResultUI" },
    };

    /// <param name="place">Where the button is.</param>
    /// <param name="closed">The screen after a film that was closed early.</param>
    /// <param name="watched">The screen after a film that was watched to the end, or several that are possible.</param>
    [Theory]
    [MemberData(nameof(Places))]
    public void After_an_ad_film_the_player_returns_to_the_previous_screen_or_continues_to_the_reward(string place, string closed, string watched)
    {
        using var stage = new TestStage(320, 180) { KeepsFailures = true, DrawsFrames = false };
        // For the boss, Open reads the guild's BossFight without checking for null, so the server
        // has to provide one.
        var shell = new SampleShell(server: new() { HoursToBoss = -5 });
        var features = shell.Features;
        features.Ads.Activate();
        var home = shell.Home();
        stage.Show(shell.Show(home));
        Open(place, shell, home);
        Advance(1.5);
        // This reward has to be opened with a click before its ad button can be pressed. The
        // position is in canvas units; as window pixels it would lie outside the 320 by 180 stage.
        if (place == "present")
        {
            stage.Click(new Vector2(960, 500));
            Advance(2);
        }

        Press();
        stage.PressKey(Key.Escape);
        Advance(.5);
        Assert.Equal(closed, GetTopName());

        // Pressing again also shows that a film closed early doesn't use up the offer.
        Press();
        // Sets the progress on the view model, so that the test needn't step through the whole
        // film.
        Assert.IsType<FilmUI.VM>(shell.Views.GetTop()).Watch(60);
        Advance(.1);
        // When the film is over, a click anywhere closes it.
        stage.Click(new Vector2(960, 540));
        Advance(1);
        // The name of the top screen is the part and the expected text is the whole, so
        // "MainRaidVM, ChestRewardVM" accepts either screen.
        Assert.Contains(GetTopName(), watched);

        // Takes the last active ad button, because screens underneath may have one as well. The
        // film must be on top a second later.
        void Press()
        {
            stage.Click(shell.Views.FindDescendants<WatchAdButton>(onlyActive: true).Last().FindDescendants<TextButton>().Single());
            Advance(1);
            Assert.IsType<FilmUI.VM>(shell.Views.GetTop());
        }

        // Features and stage have to move together, since waiting on the stage doesn't update the
        // features. The small steps let both react to each other: .1 seconds are two steps, 1.5
        // about thirty.
        void Advance(double seconds)
        {
            for (var time = 0.0; time < seconds; time += .05)
            {
                features.Update(.05);
                stage.Wait(.05);
            }
        }

        // Most view models are called VM and nested in their view, so the name of the outer class
        // tells them apart. A class that isn't nested, such as MainRaidVM, gives its own name.
        string GetTopName()
        {
            var type = shell.Views.GetTop()!.GetType();
            return type.DeclaringType?.Name ?? type.Name;
        }
    }

    [Fact]
    public void The_victory_animation_is_not_repeated_when_a_popup_above_it_closes()
    {
        using var stage = new TestStage(320, 180) { KeepsFailures = true, DrawsFrames = false };
        var shell = new SampleShell();
        var home = shell.Home();
        stage.Show(shell.Show(home));
        Open("result", shell, home);
        stage.Wait(1);
        var result = shell.Views.FindDescendants<VictoryRewardUI>().Single();
        // Particles must be seen first, or their absence later would prove nothing.
        Assert.NotEmpty(result.FindDescendants<ParticleNode>());
        // Long enough for the animation to end by itself.
        stage.Wait(12);
        Assert.Empty(result.FindDescendants<ParticleNode>());

        shell.Views.ShowPopup(new PopupUI.VM("No more ads?", "", [], showCloseBtn: true));
        stage.Wait(1);
        shell.Views.CloseTop();
        stage.Wait(1);
        // The same node is checked again after the popup has gone; a repeated animation would have
        // filled it with new particles.
        Assert.Empty(result.FindDescendants<ParticleNode>());
    }

    /// <summary>
    /// Expects the home screen to be shown already. An unknown place matches no case and leaves the
    /// player there.
    /// </summary>
    static void Open(string place, SampleShell shell, MapUI.VM home)
    {
        var features = shell.Features;
        var battles = new InteractiveBattleStarter(features.SquadGenerator.Ground, shell.Views, new(new("", isAudible: false)), home.CurrencyBar);
        var raids = new RaidDependencies(features, battles, shell.Views);
        var raid = new MainRaidVM(raids);
        switch (place)
        {
            case "boosts":
                home.Boosts.ShowBonusUI();
                break;
            case "portal":
                shell.Views.NavigateTo(raid);
                raid.ShowUsePortalView();
                break;
            case "offer":
                shell.Views.NavigateTo(raid);
                // With ads active, the raid shows its offer popup first; the battlefield follows
                // only after the film.
                raid.StartBattle();
                break;
            case "result":
            case "trophies":
                shell.Views.NavigateTo(raid);
                // The arena and events pay nothing else.
                var rewards = place == "trophies"
                    ? BattleRewards.ForPvPVictory(features.Config.Arena.Rewards.Leagues[0].MatchRewards.RewardConfig, 10, 2)
                    : new() { Gold = 10, AdditionalRewardFactor = 2, AdditionalReward = new() { Gold = 10 } };
                var result = new VictoryRewardUI.VM("Stage 98", rewards, features.Avatars, null, null, canContinue: true);
                // The result gets its ad offer before it is shown, so the screen opens with the
                // button.
                result.OfferAdReward(features.Ads, features.Currencies, features.Rewards, shell.Views);
                shell.Views.NavigateTo(result);
                break;
            case "wheel":
                shell.Views.NavigateTo(new DailySpinUI.VM(features.DailySpins, features.Currencies, features.Ads, shell.Views));
                break;
            case "boss":
                var bosses = new BossGenerator(features.Config.Bosses, features.AvatarGenerator, features.SquadGenerator);
                var enemies = bosses.GenerateSquad(features.Config.Bosses.Bosses[1], features.Guilds.MyGuild!.BossFight!.FightNr);
                // This battle is never shown or fought here; the result screen only needs its
                // BattleResult.
                var fight = new Battlefield.VM(
                    new BattleSettings(features.Avatars.RaidSquad, enemies, features.Traps, Backgrounds.GLACIER, 60),
                    features.SquadGenerator.Ground, shell.Views);
                shell.Views.NavigateTo(new BossBattleResultUI.VM(
                    fight.Battle.BattleResult, features.Ads, features.Currencies, features.Guilds, shell.Views, () => { }));
                break;
            case "present":
                // Only queues the reward. Its screen comes up while the caller advances the time,
                // so there is no navigation here.
                features.Rewards.Enqueue(new RewardEvolutionStoneConfig(EvolutionStoneType.All, 2));
                break;
        }
    }
}
