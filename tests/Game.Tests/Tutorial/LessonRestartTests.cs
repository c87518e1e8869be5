/*
 * Interrupts lessons by ending the running game and starting another from what was written to
 * disk, then checks what was kept and what is repeated. One temporary folder, key and account
 * serve all sessions of a test, while Start makes a new SaveGames and a new TutorialGame for each.
 * Restart reads the file before it replaces the game, and the tests continue through the same
 * fields.
 */
using Gallery;

namespace Brindlefog.Tests;

public sealed class LessonRestartTests : IDisposable
{
    const string Account = "7";

    /// <summary>The last lesson of the tutorial. Lessons aren't in the order of their numbers.</summary>
    static readonly TutorialStepIndex lastLesson = new(4, 0);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("brindlefog-");
    readonly SaveFiles files;
    readonly ProfileInformation account;
    TutorialGame game;
    SaveGames saves = null!;

    public LessonRestartTests()
    {
        // A save may still be written when a test ends.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => folder.Delete(recursive: true);
        var data = new DataFolder(folder.FullName);
        var key = new DeviceKey(data);
        (files, account) = (new(data, key), new(data, new Preferences(data), key));
        // Restart reads the file of this same id, so the sessions of a test share one save.
        account.Set(Account, "pin");
        game = Start(new SaveData { Starts = 1, Currency = { Gold = 100, Diamonds = 50 } });
    }

    /// <summary>
    /// Looked up through the field each time. A Tutorial kept in a local variable would belong to a
    /// disposed game after a restart.
    /// </summary>
    Tutorial Tutorial => game.Features.Tutorial;

    public void Dispose() => game.Dispose();

    /// <summary>An interrupted lesson starts again, so the gifts of its first half must not have been saved.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_tutorial_can_be_completed_with_a_restart_in_every_step_and_gives_its_gifts_only_once(bool isClosed)
    {
        // Steps that were already interrupted. A restart repeats the lesson from its beginning, so
        // without this set the loop would stop at the same step again and again.
        var reached = new HashSet<TutorialStepIndex>();
        while (!Tutorial.IsStepComplete(lastLesson))
        {
            game.Player.PlayUntil(() => Tutorial.IsStepComplete(lastLesson) || (Tutorial.CurrentStep is { } step && !reached.Contains(step.Index)));
            // PlayUntil also returns when the last lesson is complete. Then there may be no new
            // step to interrupt, and the loop condition decides.
            if (Tutorial.CurrentStep is not { } next || !reached.Add(next.Index))
                continue;
            game.Stage.Wait(.4);
            Restart(isClosed);
        }
        // The first argument is the required subset: each step of the lessons below 10, except
        // lesson 5, must have been interrupted. Further steps may have been.
        Assert.Superset(Tutorial.Steps.Where(step => step.Index.Step is < 10 and not 5).Select(step => step.Index).ToHashSet(), reached);
        var gifts = game.Features.Avatars.AllAvatars.Where(minion => minion.ShardId is 3 or 18);
        Assert.Equal([(3, 5), (18, 5)], gifts.Select(minion => (minion.ShardId, minion.Shards)));
        Assert.True(Tutorial.IsComplete);
    }

    /// <summary>These lessons aren't repeated, so each of their steps is saved.</summary>
    [Theory]
    [InlineData(13)]
    [InlineData(14)]
    [InlineData(15)]
    public void A_lesson_about_a_building_counts_as_completed_after_it_was_interrupted(int number)
    {
        // The list is made before the loop, because its body disposes of the game that the steps
        // come from.
        foreach (var step in Tutorial.Steps.Where(step => step.Index.Step == number).Select(step => step.Index).ToList())
        {
            // Each step needs the prepared save again, since the previous round has already
            // completed the lesson.
            game.Dispose();
            game = Start(Lesson.Of(number).Save());
            game.Player.PlayUntil(() => Tutorial.CurrentStep?.Index == step);
            Restart(isClosed: false);
            Assert.True(Tutorial.IsStepComplete(step));
            // The lesson about artefacts follows the one about the wheel, also for players who missed that.
            Assert.Equal(number == 13 ? "OpenShop" : null, Tutorial.CurrentStep?.Config.StepClass);
            var wonStages = game.Features.Raids.MainRaid.MaxStageIndex;
            // Winning one more stage shows that the interruption hasn't left the player stuck.
            game.Player.PlayUntil(() => game.Features.Raids.MainRaid.MaxStageIndex > wonStages);
        }
    }

    [Fact]
    public void The_victory_that_started_a_lesson_is_kept_and_the_interrupted_lesson_is_repeated()
    {
        game.Dispose();
        game = Start(Lesson.Of(16).Save());
        var wonStages = game.Features.Raids.MainRaid.MaxStageIndex;
        game.Player.PlayUntil(() => Tutorial.CurrentStep?.Index == new TutorialStepIndex(16, 1));
        Restart(isClosed: false);
        Assert.Equal(wonStages + 1, game.Features.Raids.MainRaid.MaxStageIndex);
        game.Player.PlayUntil(() => Tutorial.IsStepComplete(new(16, 0)));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    [InlineData(12)]
    [InlineData(16)]
    public void A_lesson_that_was_interrupted_in_any_step_starts_again_and_can_be_completed(int number)
    {
        var lesson = Lesson.Of(number);
        game.Dispose();
        game = Start(lesson.Save());
        // Restart takes over only what is on disk. Without this, an interruption before the first
        // save would lead to a new save instead of the one prepared for the lesson.
        saves.ForceSave().Forget();
        lesson.Begin?.Invoke(game);
        var reached = new HashSet<TutorialStepIndex>();
        while (!Tutorial.IsStepComplete(new(number, 0)))
        {
            game.Player.PlayUntil(
                () => Tutorial.IsStepComplete(new(number, 0)) || (Tutorial.CurrentStep is { } step && step.Index.Step == number && !reached.Contains(step.Index)),
                atMost: 120);
            if (Tutorial.CurrentStep is not { } next || !reached.Add(next.Index))
                continue;
            Restart(isClosed: false);
            lesson.Begin?.Invoke(game);
        }
        Assert.Equal(Tutorial.Steps.Where(step => step.Index.Step == number).Select(step => step.Index).ToHashSet(), reached);
    }

    /// <summary>
    /// Replaces the saves field as well, so the caller must dispose of the old game first and store
    /// the returned one.
    /// </summary>
    TutorialGame Start(SaveData save)
    {
        saves = new(files, account, new PalomirBackend(""), new(), "here");
        return new(save, saves: saves);
    }

    void Restart(bool isClosed)
    {
        // A game that is closed asks for a save. Otherwise only a save that was already pending is
        // awaited, as after a crash. PendingSave is read after the request in order to include it.
        if (isClosed)
            saves.RequestSave().Forget();
        var pending = saves.PendingSave;
        game.Stage.Run(pending);
        var saved = game.Stage.Run(files.Read(Account)).Game;
        game.Dispose();
        game = Start(saved ?? new SaveData { Starts = 1, Currency = { Gold = 100, Diamonds = 50 } });
    }
}
