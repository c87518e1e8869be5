namespace Brindlefog;

/// <summary>
/// Shows reminders while the window is minimised, at least five minutes apart. The program has to keep running, because a desktop has no
/// service that would show them later.
/// </summary>
/// <param name="sources">Earlier ones take precedence: the reminders of later ones are postponed.</param>
/// <param name="show">Shows a title and a text outside the window. Called on any thread.</param>
/// <param name="clock">This computer's clock.</param>
public sealed class Notifications(IReadOnlyList<IReminderSource> sources, Action<string, string> show, TimeProvider clock) : IDisposable
{
    /// <summary>Seconds.</summary>
    const double MinDistance = 300;

    static readonly TimeSpan checkInterval = TimeSpan.FromSeconds(10);

    readonly Lock gate = new();
    readonly List<(DateTimeOffset Time, Reminder Reminder)> scheduled = [];
    readonly List<double> delays = [];
    ITimer? timer;

    /// <summary>Schedules the reminders of all features. Call this when the player leaves.</summary>
    /// <param name="absence">How long the features have already been paused.</param>
    public void Send(TimeSpan absence = default)
    {
        lock (gate)
        {
            foreach (var reminder in sources.SelectMany(source => source.GetReminders()).Where(reminder => reminder.Delay > absence.TotalSeconds))
                Schedule(reminder with { Delay = reminder.Delay - absence.TotalSeconds });
            timer ??= clock.CreateTimer(_ => ShowDue(), null, checkInterval, checkInterval);
        }
    }

    /// <summary>Cancels all reminders. Call this when the player is back.</summary>
    public void Cancel()
    {
        lock (gate)
        {
            scheduled.Clear();
            delays.Clear();
            timer?.Dispose();
            timer = null;
        }
    }

    public void Dispose() => Cancel();

    /// <summary>Several reminders are due at once only if the computer was asleep. Then only the latest is still of interest.</summary>
    void ShowDue()
    {
        Reminder? latest;
        lock (gate)
        {
            var now = clock.GetUtcNow();
            latest = scheduled.Where(entry => entry.Time <= now).OrderBy(entry => entry.Time).LastOrDefault().Reminder;
            scheduled.RemoveAll(entry => entry.Time <= now);
        }
        if (latest is not null)
            show(latest.Title, latest.Text);
    }

    void Schedule(Reminder reminder)
    {
        var delay = reminder.Delay;
        while (delays.Exists(other => Math.Abs(other - delay) < MinDistance))
            delay += MinDistance;
        delays.Add(delay);
        var time = clock.GetUtcNow().AddSeconds(delay);
        scheduled.Add((time, reminder));
        Log.Info($"Reminder \"{reminder.Title}\" at {time.ToLocalTime():g}");
    }
}
