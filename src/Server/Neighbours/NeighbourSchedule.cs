namespace Brindlefog.Server;

/// <summary>
/// The times when neighbours play: one to four times a day, mostly in the evening. They are computed from the date, so
/// that they never change.
/// </summary>
sealed class NeighbourSchedule(TimeZoneInfo zone)
{
    const int MaxCachedDays = 6;

    readonly Dictionary<DateOnly, List<(DateTimeOffset Time, int Neighbour)>> cachedDays = [];

    /// <summary>After <paramref name="from"/>, up to and including <paramref name="to"/>, in ascending order.</summary>
    public IEnumerable<(DateTimeOffset Time, int Neighbour)> Between(DateTimeOffset from, DateTimeOffset to)
    {
        for (var day = GetDay(from); day <= GetDay(to); day = day.AddDays(1))
        {
            foreach (var visit in GetVisits(day))
            {
                if (visit.Time > from && visit.Time <= to)
                    yield return visit;
            }
        }
    }

    DateOnly GetDay(DateTimeOffset time) => DateOnly.FromDateTime(TimeZoneInfo.ConvertTime(time, zone).DateTime);

    List<(DateTimeOffset Time, int Neighbour)> GetVisits(DateOnly day)
    {
        if (cachedDays.TryGetValue(day, out var cached))
            return cached;
        if (cachedDays.Count >= MaxCachedDays)
            cachedDays.Clear();

        var midnight = day.ToDateTime(TimeOnly.MinValue);
        var start = new DateTimeOffset(midnight, zone.GetUtcOffset(midnight));
        var visits = new List<(DateTimeOffset Time, int Neighbour)>();
        for (var index = 0; index < Neighbours.GuildAndEventCount; index++)
        {
            var random = new Random((day.DayNumber * 1009) + index);
            for (var count = random.Next(1, 5); count > 0; count--)
                visits.Add((start.AddHours(PickHour(random)), Neighbours.IdOf(index)));
        }
        visits.Sort();
        return cachedDays[day] = visits;
    }

    /// <summary>Half of the visits are around 20:00, the others from 7:00 to 21:00.</summary>
    static double PickHour(Random random) => random.Next(2) == 0 ? 17 + (3 * random.NextDouble()) + (3 * random.NextDouble()) : 7 + (14 * random.NextDouble());
}
