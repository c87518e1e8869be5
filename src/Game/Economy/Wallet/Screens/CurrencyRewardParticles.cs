namespace Brindlefog;

/// <summary>Coins that spring up around one thing and fly to another.</summary>
public sealed class CurrencyRewardParticles(Currency currency) : Node
{
    /// <summary>More of them nobody can tell apart.</summary>
    const int MostAtOnce = 50;

    public const float UsualSize = 64;

    /// <summary>For those that cross the whole screen.</summary>
    public const float LargeSize = 92;

    const float Spread = 120;

    public void Emit(Node from, Node to, int count, double duration, float size = UsualSize, Action? arrived = null)
    {
        count = Math.Min(count, MostAtOnce);
        var (start, end) = (from.CanvasCenter, to.CanvasCenter);
        var half = duration / 2;
        var pause = half / Math.Max(1, count) / 2;
        for (var i = 0; i < count; i++)
        {
            // Sunflower seeds lie like this: evenly, and nowhere in rows.
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            var place = start + new Vector2(cosine, sine) * Spread * MathF.Sqrt((i + .5f) / count);
            var tilt = i * 47 % 120 - 60;

            var coin = new Icon(currency, size) { Scale = Vector2.Zero, Rotation = -tilt };
            Add(coin);
            coin.CanvasPosition = start;
            var takeOff = half + pause * (count - 1 + i);
            new Sequence(coin)
                .Insert(pause * i, coin.ScaleTo(1, half))
                .Insert(pause * i, coin.FlyTo(place, half))
                .Insert(pause * i, coin.RotateTo(tilt, half))
                .Insert(takeOff, coin.FlyTo(end, half))
                .Insert(takeOff, coin.RotateTo(0, half))
                .Insert(takeOff + half * .8, coin.ScaleTo(0, half * .2))
                .Then(() =>
                {
                    coin.Destroy();
                    arrived?.Invoke();
                })
                .Start();
        }
    }
}
