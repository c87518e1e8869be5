namespace Gallery;

/// <summary>The first reward is collected, the second can be, and the third isn't far away.</summary>
sealed class WeeklyStage() : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create() => Open(2.7f, taken: 1);

    /// <param name="steps">Number of completed steps, with the progress of the next one as a fraction.</param>
    /// <param name="taken">Number of rewards collected.</param>
    /// <param name="isOver">Whether it was last week's event.</param>
    public static Node Open(float steps, int taken, bool isOver = false)
    {
        var save = new SampleShell(isWhole: true).Features.Save;
        var today = DateTime.UtcNow.Date;
        var begin = isOver ? today.AddDays(-7 - ((int)today.DayOfWeek + 6) % 7).AddHours(2) : today.AddDays(-3);
        (save.WeeklyQuests.LastEventStart, save.WeeklyQuests.FollowsSchedule) = (GameTime.ToUnixTime(begin), true);
        var shell = new SampleShell(isWhole: true, save);
        var model = shell.Features.WeeklyQuests;
        var (completed, progress) = ((int)steps, steps % 1);
        var previousTarget = completed > 0 ? model.TargetOf(completed - 1) : 0;
        save.WeeklyQuests.AmountCollected = previousTarget
            + (progress > 0 ? (int)(progress * (model.TargetOf(completed) - previousTarget)) : 0);
        save.WeeklyQuests.CollectedRewards = [.. Enumerable.Range(0, taken)];
        var home = shell.Home();
        var stage = shell.Show(home);
        home.GoToWeeklyQuests();
        return stage;
    }
}

sealed class WeeklyStageNew() : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create() => WeeklyStage.Open(0, 0);
}

/// <summary>Everything is done, and only the minion hasn't been collected yet.</summary>
sealed class WeeklyStageWon() : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create() => WeeklyStage.Open(5, 4);
}

/// <summary>Everything is collected.</summary>
sealed class WeeklyStageDone() : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create() => WeeklyStage.Open(5, 5);
}

sealed class WeeklyWaiting() : Entry("Screens")
{
    public override Node Create() => WeeklyStage.Open(0, 0, isOver: true);
}

/// <summary>The event is over, and two rewards weren't collected.</summary>
sealed class WeeklyStageOver() : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create() => WeeklyStage.Open(4.1f, 2, isOver: true);
}
