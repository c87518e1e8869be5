/*
 * Lines up stickers, an old price above the new one, a progress bar with a preview from .4 to .7,
 * and a currency bonus in one centred row on the night sky.
 */
namespace Gallery;

/// <summary>Marks that draw attention to an offer, and its former price.</summary>
sealed class Offers() : Entry("Elements")
{
    public override Node Create()
    {
        // The bonus gets its data through a method, which an object initializer can't call, so it
        // is prepared before the row.
        var bonus = new CurrencyBonusUI();
        bonus.Setup(new(new RewardCurrencyConfig(Currency.Diamond, 100, 20)));
        var row = new Row(60)
        {
            PinnedTo = Anchors.Fill,
            Justify = Alignment.Center,
            Children =
            [
                new Sticker(LC.REWARDS_NEW),
                new Sticker(size: 118) { Text = "-30%" },
                new Column(4) { Width = 260, Children = [new OldPrice("1,200"), new DynamicFont(FontStyle.Digits) { Text = "840" }] },
                new ProgressBar(.4f, "+3") { Width = 320, PreviewFraction = .7f },
                bonus,
            ],
        };
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), row] };
    }
}
