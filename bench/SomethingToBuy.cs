using Brindlefog.Balance;

namespace Brindlefog.Bench;

/// <summary>Whoever is stuck at a stage must be able to grow out of it: no currency may run dry that others can't replace.</summary>
sealed class SomethingToBuy : IPromise
{
    /// <summary>Some months of an hour now and then.</summary>
    const double HoursOfPlay = 60;

    public string Text => "within sixty hours of raids, players wait so many minutes for something to buy";

    public double Limit => 15;

    public double Measure() => Enumerable.Range(1, 4).AsParallel().Max(seed =>
    {
        var player = new Player(ShippedConfiguration.Whole, seed);
        player.PlayUntil(HoursOfPlay * 3600);
        return player.LongestWait / 60;
    });
}
