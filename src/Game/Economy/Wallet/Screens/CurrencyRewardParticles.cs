namespace Brindlefog;

/// <summary>Coins that pop up around one node and fly to another.</summary>
public sealed class CurrencyRewardParticles(Currency currency) : Node
{
    /// <summary>More coins can't be told apart.</summary>
    const int MaxCoins = 50;

    public const float DefaultSize = 64;

    /// <summary>For coins that cross the whole screen.</summary>
    public const float LargeSize = 92;

    /// <summary>The largest distance at which a coin pops up.</summary>
    const float Spread = 150;

    /// <summary>Seconds that one coin takes to pop up, and to fly.</summary>
    const double Spring = .2, Flight = .35;

    /// <summary>Seconds until the first coin arrives.</summary>
    public const double FirstArrival = Spring + Flight;

    /// <param name="count">Limited to <see cref="MaxCoins"/>.</param>
    /// <param name="lastArrival">Seconds until the last coin arrives.</param>
    /// <param name="arrived">Called for each coin.</param>
    public void Emit(Node from, Node to, int count, double lastArrival, float size = DefaultSize, Action? arrived = null)
    {
        count = Math.Min(count, MaxCoins);
        var (start, end) = (from.CanvasCenter, to.CanvasCenter);
        var pause = (lastArrival - FirstArrival) / Math.Max(1, count - 1);
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * Random.Shared.NextSingle());
            var springPosition = start + new Vector2(cosine, sine) * Spread * MathF.Sqrt(Random.Shared.NextSingle());
            var tilt = Random.Shared.Next(-60, 60);

            var coin = new Icon(currency, size) { Scale = Vector2.Zero, Rotation = -tilt };
            Add(coin);
            coin.CanvasPosition = start;
            var takeOff = Spring + pause * i;
            new Sequence(coin)
                .Insert(0, coin.ScaleTo(1, Spring))
                .Insert(0, coin.FlyTo(springPosition, Spring))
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
