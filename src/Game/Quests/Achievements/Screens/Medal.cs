namespace Brindlefog;

/// <summary>The picture of a chain in its rim, on a ribbon from which it swings.</summary>
sealed class Medal : Node
{
    static readonly Vector2 whole = new(180, 242);

    readonly Image rim = new() { PinnedTo = Anchors.Fill };
    readonly Image enamel = new Image { Size = new(128) }.At(26, 84);

    public Medal()
    {
        Size = whole;
        ShownAt = .98f;
        Pivot = new(.5f, 1);
        LetsPointerThrough = true;
        Children = [rim, enamel];
    }

    /// <param name="chain">Names its picture.</param>
    /// <param name="metal">Of the rim.</param>
    /// <param name="isWon">Turns once and comes back in the new metal.</param>
    public void Show(string chain, string metal, bool isWon)
    {
        enamel.Picture = Pictures.Get("medal/" + chain);
        var next = Pictures.Get("medal/rim-" + metal);
        if (!isWon)
        {
            rim.Picture = next;
            return;
        }
        new Sequence(this)
            .Append(this.TurnTo(90, .18, Ease.InQuad))
            .Call(() => (rim.Picture, Turn) = (next, -90))
            .Append(this.TurnTo(0, .3, Ease.OutBack))
            .Start();
    }
}
