/*
 * Completes, reserves and force-completes the steps of a small made-up configuration by direct
 * calls to Tutorial. The constructor gives it the same TutorialData and SaveGames that the tests
 * inspect, and then runs it. Whether saving is held back is judged by whether a requested save
 * changes the timestamp.
 */
namespace Brindlefog.Tests;

/// <summary>Tests the order of lessons and when they are saved, without screens.</summary>
public sealed class TutorialTests : IDisposable
{
    /// <summary>
    /// Lesson 0 has two steps, so the end of a step and the end of a lesson can be told apart.
    /// </summary>
    static readonly TutorialStepIndex first = new(0, 0), second = new(0, 1), next = new(1, 0), optional = new(7, 0);

    readonly MainLoop loop = new();
    readonly TestGame game = new();
    readonly SaveGames saves = FeatureDependencies.Offline(new FakeViews()).Saves;
    readonly TutorialData data = new();
    readonly Tutorial tutorial;

    public TutorialTests()
    {
        var record = new SaveData();
        // IsSaving and the tests read SaveData, so a record must be in use before the tutorial
        // runs.
        saves.Use(record);
        tutorial = new(
            new()
            {
                Steps =
                [
                    new() { Index = first, NextIndex = second },
                    new() { Index = second, NextIndex = next, ShouldSave = true },
                    new() { Index = next },
                    new() { Index = optional, Optional = true },
                ],
            },
            data, game.Features.Raids.MainRaid, game.Features.Hints, game.Ads, saves, showTutorial: true);
        tutorial.Run();
    }

    public void Dispose()
    {
        game.Features.Dispose();
        loop.Dispose();
    }

    [Fact]
    public void A_completed_lesson_is_recorded_and_saved_before_the_next_one_starts()
    {
        // Remembers the timestamp as it was when the next lesson became current. It stays at
        // MinValue, and fails below, if that never happens.
        var saved = DateTime.MinValue;
        tutorial.PropertyChanged += (_, _) => saved = tutorial.CurrentStep?.Index == next ? saves.SaveData!.SaveTimestamp : saved;
        tutorial.Complete(tutorial[first]!);
        // The first step ends without a record, since the lesson goes on. The second one then
        // moves Step to 1 and records lesson 0.
        Assert.Equal((0, 0), (data.Step, data.StepsCompleted.Count));
        Assert.False(IsSaving());

        tutorial.Complete(tutorial[second]!);
        Assert.Equal((1, 0), (data.Step, Assert.Single(data.StepsCompleted)));
        Assert.True(saved > DateTime.UnixEpoch);
    }

    [Fact]
    public void Automatic_saving_resumes_after_the_last_lesson()
    {
        tutorial.Complete(tutorial[first]!);
        tutorial.Complete(tutorial[second]!);
        tutorial.Complete(tutorial[next]!);
        // The optional step is still open but doesn't start by itself.
        Assert.Null(tutorial.CurrentStep);
        Assert.True(IsSaving());
    }

    [Fact]
    public void A_lesson_is_not_interrupted_when_another_one_is_reserved_or_force_completed()
    {
        Assert.False(tutorial.TryReserve(tutorial[optional]!));
        tutorial.ForceCompleteTutorial(optional);
        Assert.Equal((first, 0), (tutorial.CurrentStep?.Index, data.Step));

        // Starts afresh without completed lessons and without a current step, so that the optional
        // one can be reserved.
        data.StepsCompleted.Clear();
        tutorial.Clear();
        Assert.True(tutorial.TryReserve(tutorial[optional]!));
        Assert.False(tutorial.TryReserve(tutorial[next]!));
        Assert.False(IsSaving());
        tutorial.ForceCompleteTutorial(optional);
        Assert.True(IsSaving());
    }

    /// <summary>Whether a requested save is written.</summary>
    bool IsSaving()
    {
        // Compared right after the request without awaiting it, so only what RequestSave does
        // before it returns is seen.
        var previous = saves.SaveData!.SaveTimestamp;
        saves.RequestSave().Forget();
        return saves.SaveData.SaveTimestamp != previous;
    }
}
