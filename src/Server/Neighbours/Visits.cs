namespace Brindlefog.Server;

/// <summary>
/// When neighbours play: a few times a day, mostly in the evening, each on a plan of their own that is the same whenever
/// somebody asks for it.
/// </summary>
sealed class Visits(TimeZoneInfo zone)
{
    readonly Dictionary<DateOnly, List<(DateTimeOffset Time, int Neighbour)>> days = [];

    /// <summary>After the one time up to the other, in their order.</summary>
    public IEnumerable<(DateTimeOffset Time, int Neighbour)> Between(DateTimeOffset from, DateTimeOffset to)
    {
        for (var day = DayOf(from); day <= DayOf(to); day = day.AddDays(1))
        {
            foreach (var visit in Of(day))
            {
                if (visit.Time > from && visit.Time <= to)
                    yield return visit;
            }
        }
    }

    DateOnly DayOf(DateTimeOffset time) => DateOnly.FromDateTime(TimeZoneInfo.ConvertTime(time, zone).DateTime);

    List<(DateTimeOffset Time, int Neighbour)> Of(DateOnly day)
    {
        if (days.TryGetValue(day, out var known))
            return known;
        if (days.Count > 5)
            days.Clear();

        var midnight = day.ToDateTime(TimeOnly.MinValue);
        var start = new DateTimeOffset(midnight, zone.GetUtcOffset(midnight));
        var visits = new List<(DateTimeOffset Time, int Neighbour)>();
        for (var index = 0; index < Neighbours.Count; index++)
        {
            var random = new Random((day.DayNumber * 1009) + index);
            for (var count = random.Next(1, 5); count > 0; count--)
                visits.Add((start.AddHours(Hour(random)), Neighbours.NumberOf(index)));
        }
        visits.Sort();
        return days[day] = visits;
    }

    /// <summary>Half of them around eight in the evening, the others from seven in the morning on.</summary>
    static double Hour(Random random) => random.Next(2) == 0 ? 17 + (3 * random.NextDouble()) + (3 * random.NextDouble()) : 7 + (14 * random.NextDouble());
}
