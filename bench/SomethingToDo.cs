using Brindlefog.Balance;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>
/// Simulates somebody with ten minutes a day, somebody with two hours, and somebody who stays away for a week now and then. A stuck
/// player must be able to grow out of it, and no currency may run dry that others can't replace.
/// </summary>
sealed class SomethingToDo : IBenchmark
{
    const int Days = 90;

    public string Text => "longest time without anything worth doing, in minutes, of three simulated players in their first three months";

    public double Limit => 10;

    public double Measure()
    {
        Sample.Speak("en");
        return ProgressReport.Live(ShippedConfiguration.Shared, Days).Result.Max(player => player.LongestPause.Duration) / 60;
    }
}
