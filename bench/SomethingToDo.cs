using Brindlefog.Balance;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>
/// Simulates players with ten minutes a day, with two hours, and with every fourth week off. Players who are stuck on a stage must have
/// something that makes them stronger, and must not lack a currency that others can't replace.
/// </summary>
sealed class SomethingToDo : IBenchmark
{
    const int Days = 90;

    public string Text => "longest time without anything worth doing, in minutes, of three simulated players in their first three months";

    public double Limit => 10;

    public double Measure()
    {
        Sample.LoadTexts("en");
        return ProgressReport.Live(ShippedConfiguration.Shared, Days).Result.Max(player => player.LongestPause.Duration) / 60;
    }
}
