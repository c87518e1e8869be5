namespace Brindlefog;

/// <summary>
/// Calculates when events begin and end, in unix seconds. It uses UTC, so they are at the same time all over the world.
/// </summary>
public sealed class WeeklyCalendar(WeeklyQuestsConfig config, WeeklyQuestData data)
{
    const double Day = 86400;

    /// <summary>When the current event or pause began.</summary>
    public double StartTime { get; private set; }

    public double FinishedTime => StartTime + Length;

    public bool IsEventActive => StartTime == data.LastEventStart;

    double Length => config.TimeInSeconds;

    /// <summary>Switches to the event or pause of this time. A new event resets the progress.</summary>
    public void Update(double now)
    {
        if (data.LastEventStart < 0)
        {
            BeginEvent(Midnight(now) + config.StartTimeOfDay, questOffset: 0);
        }
        // The system clock was ahead when the last event began.
        else if (data.LastEventStart >= Midnight(now) + Day)
        {
            data.FollowsSchedule = false;
            BeginEvent(Midnight(now) + config.StartTimeOfDay, questOffset: 1);
        }
        else if (now - data.LastEventStart < Length)
        {
            StartTime = data.LastEventStart;
        }
        else
        {
            StartTime = GetStart(now);
            // The first event can begin on any weekday. Count as if it had begun on the right one.
            if (!data.FollowsSchedule)
                (data.LastEventStart, data.FollowsSchedule) = (GetStart(data.LastEventStart), true);
            // Events and pauses are equally long and alternate.
            var periods = (long)((StartTime - data.LastEventStart) / Length);
            if (periods % 2 == 0)
                BeginEvent(StartTime, (int)(periods / 2 % config.Quests.Count));
        }
    }

    /// <param name="questOffset">How many quests to move on in the list.</param>
    void BeginEvent(double start, int questOffset)
    {
        StartTime = data.LastEventStart = start;
        data.LastEventIndex = (data.LastEventIndex + questOffset) % config.Quests.Count;
        data.AmountCollected = 0;
        data.CollectedRewards = [];
    }

    /// <summary>The last time before this one at which an event or pause can begin.</summary>
    double GetStart(double time)
    {
        var date = DateTime.UnixEpoch.AddSeconds(time - config.StartTimeOfDay);
        return Midnight(time - config.StartTimeOfDay) - ((int)date.DayOfWeek - config.StartDayOfWeek + 7) % 7 * Day + config.StartTimeOfDay;
    }

    static double Midnight(double time) => Math.Floor(time / Day) * Day;
}
