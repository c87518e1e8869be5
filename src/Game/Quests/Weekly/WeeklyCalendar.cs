namespace Brindlefog;

/// <summary>When events begin and end, all in unix seconds. It goes by universal time, so it is the same everywhere.</summary>
public sealed class WeeklyCalendar(WeeklyQuestsConfig config, WeeklyQuestData data)
{
    const double Day = 86400;

    /// <summary>When the event or the pause began that goes on now.</summary>
    public double StartTime { get; private set; }

    public double FinishedTime => StartTime + Length;

    public bool IsEventActive => StartTime == data.LastEventActive;

    double Length => config.TimeInSeconds;

    /// <summary>Turns to the event or to the pause of this time. A new event begins from nothing.</summary>
    public void Turn(double now)
    {
        if (data.LastEventActive < 0)
        {
            BeginEvent(Midnight(now) + config.StartTimeOfDay, 0);
        }
        // The clock stood ahead when it began.
        else if (data.LastEventActive >= Midnight(now) + Day)
        {
            data.HasRealLoopStarted = false;
            BeginEvent(Midnight(now) + config.StartTimeOfDay, 1);
        }
        else if (now - data.LastEventActive < Length)
        {
            StartTime = data.LastEventActive;
        }
        else
        {
            StartTime = FindStart(now);
            if (!data.HasRealLoopStarted)
                (data.LastEventActive, data.HasRealLoopStarted) = (FindStart(data.LastEventActive), true);
            var periods = (long)((StartTime - data.LastEventActive) / Length);
            if (periods % 2 == 0)
                BeginEvent(StartTime, (int)(periods / 2 % config.Quests.Count));
        }
    }

    void BeginEvent(double start, int questsFurther)
    {
        StartTime = data.LastEventActive = start;
        data.LastEventIndex = (data.LastEventIndex + questsFurther) % config.Quests.Count;
        data.AmountCollected = 0;
        data.RewardCollected = [];
    }

    /// <summary>The last time before this one at which an event could begin.</summary>
    double FindStart(double time)
    {
        var begun = DateTime.UnixEpoch.AddSeconds(time - config.StartTimeOfDay);
        return Midnight(time - config.StartTimeOfDay) - ((int)begun.DayOfWeek - config.StartDayOfWeek + 7) % 7 * Day + config.StartTimeOfDay;
    }

    static double Midnight(double time) => Math.Floor(time / Day) * Day;
}
