/*
 * Plays the tutorial with a simulated player who follows the circle, once from beginning to end
 * and once for each lesson. The number of a lesson picks the save to start from, and its optional
 * Begin action runs before the player acts.
 */
using Gallery;

namespace Brindlefog.Tests;

public sealed class FirstHourTests
{
    public static TheoryData<int> Lessons => [.. Lesson.All.Select(lesson => lesson.Number)];

    [Fact]
    public void Whoever_does_what_the_circle_shows_has_beaten_Gerkin_within_four_minutes()
    {
        using var game = new GuidedGame(new SaveData { Currency = { Gold = 100, Diamonds = 50 } });
        game.Player.PlayUntil(() => game.Features.Tutorial.IsComplete);
        Assert.Equal(5, game.Features.Raids.MainRaid.MaxStageIndex);
        Assert.InRange(game.Player.Time, 60, 240);
    }

    [Theory]
    [MemberData(nameof(Lessons))]
    public void Each_lesson_comes_up_and_can_be_followed_to_its_end(int number)
    {
        var lesson = Lesson.Of(number);
        using var game = new GuidedGame(lesson.Save());
        lesson.Begin?.Invoke(game);
        // Counted after Begin, so that only what happens during play can fail the comparison at
        // the end.
        var squad = game.Features.Avatars.RaidAvatars.Count();
        game.Player.PlayUntil(() => game.Features.Tutorial.IsStepComplete(new(number, 0)), atMost: 120);
        // The texts are compared in order, so a step that was passed over or came too early fails
        // here.
        Assert.Equal(
            game.Features.Tutorial.Steps.Where(step => step.Index.Step == number).Select(step => step.ToString()),
            game.Player.Steps.Where(step => step.Index.Step == number).Select(step => step.ToString()));
        Assert.True(game.Features.Avatars.RaidAvatars.Count() >= squad, "A lesson has cost somebody his place in the squad");
    }
}
