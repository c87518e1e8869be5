/*
 * Checks that the cheat menu stays hidden in a normal session and that its buttons do their work
 * in a developer session. Both tests drive a TestSession through its user interface. The lesson
 * buttons come last in the menu, one for each tutorial name, so the other buttons are clicked in
 * one go and each lesson is then started on its own by StartLesson, which opens the menu again and
 * cleans up afterwards.
 */
namespace Brindlefog.Tests;

public sealed class CheatTests : IDisposable
{
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_cheat_menu_is_not_available_to_players()
    {
        game.Play();
        Assert.Empty(game.UI.FindDescendants<DevBuildOnly>());
        // Hiding the button is not enough: the command behind it must not open the menu either.
        game.UI.ViewModel.Game.OpenCheatMenu();
        game.Stage.Wait(1);
        Assert.Empty(game.UI.FindDescendants<CheatsView>());
    }

    [Fact]
    public void Every_button_in_the_cheat_menu_works_in_the_running_game()
    {
        game.IsForDevelopers = true;
        // Also draws the frames, so that an exception while drawing fails the test.
        game.Stage.DrawsFrames = true;
        game.Play();
        var features = game.Session.Features;
        features.Currencies.Add(features.Guilds.CreationCost);
        game.Stage.Run(features.Guilds.CreateGuild("Spoons", new("Cake counts.", new(1, 2, 3, 4, 5, 0))));
        var buttons = OpenMenu();
        // Taken after the guild is paid for and right before the clicks, so the differences below
        // come from the buttons.
        var (gold, stage, time) = (features.Currencies.Gold, features.Raids.MainRaid.CurrentStageIndex, game.Initializer.GameTime.Now);
        foreach (var button in buttons.SkipLast(Lessons.Count))
        {
            game.Stage.Click(button);
            Assert.Empty(game.Stage.Failures);
        }
        Assert.Equal(100, features.Currencies.Gold - gold, 0.0);
        // One button adds 100 stages and another takes 10 back, a net gain of 90.
        Assert.Equal(stage + 100 - 10, features.Raids.MainRaid.CurrentStageIndex);
        // The clicks themselves take some game time, hence the extra hour.
        Assert.InRange(game.Initializer.GameTime.Now - time, TimeSpan.FromHours(100), TimeSpan.FromHours(101));
        Assert.Empty(features.AvatarGenerator.ReceivableShards.Except(features.Avatars.AllAvatars.Select(avatar => avatar.ShardId)));
        Assert.All(features.Dungeon.Buildings, building => Assert.True(building.IsUnlocked));
        Assert.True(features.DailyQuests.AreAllQuestsCompleted);
        Assert.False(features.Ads.IsAdsFreeForever);
        Assert.Empty(features.Save.Achievements.OwnedPasses);

        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
        Assert.Equal(["UnlockedTraps", "OpenSpinWheel", "OpenReplicator", "OpenTavern"], Lessons.Select((_, number) => StartLesson(number)));
    }

    static IReadOnlyList<string> Lessons => [.. CheatsViewModel.GetTutorialNames()];

    List<TextButton> OpenMenu()
    {
        game.Stage.Click(game.UI.FindDescendants<DevBuildOnly>().Single().Parent!);
        game.Stage.Wait(1);
        return [.. game.UI.FindDescendants<CheatsView>().Single().FindDescendants<TextButton>()];
    }

    /// <returns>The first step that the player is shown.</returns>
    string StartLesson(int lesson)
    {
        var (session, views) = (game.Session, game.UI.FindDescendants<Views>().First());
        // Counts from the end: with four lessons, lesson 0 is ^4 and lesson 3 is ^1.
        game.Stage.Click(OpenMenu()[^(Lessons.Count - lesson)]);
        var tutorial = new TutorialUI.VM(new(session.Features, session.Map, views), views);
        game.Stage.Wait(1);
        Assert.Empty(game.Stage.Failures);
        Assert.NotEqual(View.VisibilityState.Visible, game.UI.FindDescendants<CheatsView>().Single().Visibility);
        var first = session.Features.Tutorial.CurrentStep!.Config.StepClass;
        // The next lesson starts from the map with no tutorial running, so this one is cleared,
        // its view model disposed and the map shown again.
        session.Features.Tutorial.Clear();
        tutorial.Dispose();
        session.Map.GoToMap();
        game.Stage.Wait(1);
        return first;
    }
}
