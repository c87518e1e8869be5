/*
 * Lets the obedient player complete the tutorial as a whole and lesson by lesson, and compares the
 * steps he saw with the configured ones. Two more tests stop in the middle of a lesson to check
 * what is drawn in front of what. TutorialStepTests takes its list of lessons from here.
 */
using Gallery;

namespace Brindlefog.Tests;

public sealed class TutorialWalkthroughTests
{
    public static TheoryData<int> Lessons => [.. Lesson.All.Select(lesson => lesson.Number)];

    [Fact]
    public void Following_the_tutorial_defeats_Gerkin_within_four_minutes()
    {
        using var game = new TutorialGame(new SaveData { Currency = { Gold = 100, Diamonds = 50 } });
        game.Player.PlayUntil(() => game.Features.Tutorial.IsComplete);
        Assert.Equal(5, game.Features.Raids.MainRaid.MaxStageIndex);
        // Seconds of the game, not of the test run. The lower bound fails if large parts of the
        // tutorial are skipped.
        Assert.InRange(game.Player.Time, 60, 240);
    }

    [Theory]
    [MemberData(nameof(Lessons))]
    public void Each_lesson_starts_and_can_be_completed_by_following_its_steps(int number)
    {
        var lesson = Lesson.Of(number);
        using var game = new TutorialGame(lesson.Save());
        lesson.Begin?.Invoke(game);
        var squad = game.Features.Avatars.RaidAvatars.Count();
        game.Player.PlayUntil(() => game.Features.Tutorial.IsStepComplete(new(number, 0)), atMost: 120);
        Assert.Equal(
            game.Features.Tutorial.Steps.Where(step => step.Index.Step == number).Select(step => step.ToString()),
            game.Player.Steps.Where(step => step.Index.Step == number).Select(step => step.ToString()));
        Assert.True(game.Features.Avatars.RaidAvatars.Count() >= squad, $"Lesson {number} has removed a minion from the squad");
    }

    /// <param name="number">Lesson 0 drags a card, and lesson 1 a minion on the battlefield.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_card_or_minion_that_is_dragged_during_a_lesson_is_drawn_in_front_of_the_tutorial(int number)
    {
        using var game = new TutorialGame(Lesson.Of(number).Save());
        // The number is checked too, because a drag of another lesson could come up first.
        game.Player.PlayUntil(() => game.Player.Shown is { IsDrag: true, Goal: not null } shown && shown.ViewModel.Step.Index.Step == number);
        var lesson = game.Player.Shown!;
        // The middle of the way: from (400, 900) to (800, 500), for example, it is (600, 700).
        var halfway = (lesson.Target!.Value + lesson.Goal!.Value) / 2;
        // The drag isn't released, so the card or minion is still held when the nodes are
        // compared.
        game.Stage.Drag(lesson.Target.Value, halfway);
        game.Stage.Wait(.2);
        var foremost = game.Stage.Root.FindDescendants<Node>(onlyActive: true).MaxBy(node => node.ZIndex)!;
        Assert.True(foremost.ZIndex > lesson.ZIndex);
        // The highest node could be anything. Only its place under the pointer shows that it is
        // the dragged one.
        Assert.InRange(Vector2.Distance(foremost.CanvasPosition, halfway), 0, 5);
    }

    /// <summary>The question whether a minion leaves its squad needs a real answer, also in a narrow window.</summary>
    [Fact]
    public void Tonka_and_his_speech_bubble_cover_neither_answer_in_the_tavern_dialog()
    {
        using var game = new TutorialGame(Lesson.Of(15).Save(), 1024, 768);
        game.Player.PlayUntil(() =>
            game.Stage.Root.FindDescendants<TavernRemoveFromSquadDialog>(onlyActive: true).Any() && game.Player.Shown is { Target: not null });
        game.Stage.Wait(1);
        var speech = game.Player.Shown!.FindDescendants<SpeechBubble>(onlyActive: true).Single();
        // Relies on the body being the first child of the node that also holds the bubble.
        var body = speech.Parent!.Children[0];
        // The centre of each answer must be free, since that is where a click on it would go.
        foreach (var answer in game.Stage.Root.FindDescendants<TavernRemoveFromSquadDialog>().Single().FindDescendants<TextButton>())
            foreach (var cover in (Node[])[speech, body])
                Assert.False(cover.Contains(answer.CanvasCenter));
    }
}
