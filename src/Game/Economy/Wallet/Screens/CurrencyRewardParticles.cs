namespace Brindlefog;

/// <summary>Coins that spring up around one thing and fly to another.</summary>
public sealed class CurrencyRewardParticles(Currency currency) : Node
{
    /// <summary>More of them nobody can tell apart.</summary>
    const int MostAtOnce = 50;

    public const float UsualSize = 64;

    /// <summary>For those that cross the whole screen.</summary>
    public const float LargeSize = 92;

    const float Spread = 150;

    /// <summary>Seconds that one of them needs to spring up, and to fly.</summary>
    const double Spring = .2, Flight = .35;

    /// <summary>Seconds until the first one is there.</summary>
    public const double FirstArrival = Spring + Flight;

    /// <param name="from">Where they spring up.</param>
    /// <param name="to">Where they go, one after the other.</param>
    /// <param name="count">As many as can be told apart.</param>
    /// <param name="lastArrival">Seconds until all of them are there.</param>
    /// <param name="size">Of each.</param>
    /// <param name="arrived">Called for each.</param>
    public void Emit(Node from, Node to, int count, double lastArrival, float size = UsualSize, Action? arrived = null)
    {
        count = Math.Min(count, MostAtOnce);
        var (start, end) = (from.CanvasCenter, to.CanvasCenter);
        var pause = (lastArrival - FirstArrival) / Math.Max(1, count - 1);
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * Random.Shared.NextSingle());
            var place = start + new Vector2(cosine, sine) * Spread * MathF.Sqrt(Random.Shared.NextSingle());
            var tilt = Random.Shared.Next(-60, 60);

            var coin = new Icon(currency, size) { Scale = Vector2.Zero, Rotation = -tilt };
            Add(coin);
            coin.CanvasPosition = start;
            var takeOff = Spring + pause * i;
            new Sequence(coin)
                .Insert(0, coin.ScaleTo(1, Spring))
                .Insert(0, coin.FlyTo(place, Spring))
                .Insert(0, coin.RotateTo(tilt, Spring))
                .Insert(takeOff, coin.FlyTo(end, Flight, Ease.InCubic))
                .Insert(takeOff, coin.RotateTo(0, Flight))
                .Insert(takeOff + Flight * .8, coin.ScaleTo(0, Flight * .2))
                .Then(() =>
                {
                    coin.Destroy();
                    arrived?.Invoke();
                })
                .Start();
        }
    }
}
