/*
 * Builds a popup that asks to confirm an evolution out of kit controls, and lays it over the
 * minion screen from MinionDetail.Build. Create stacks the layers from back to front: screen,
 * darkness, popup. Texts, levels and prices are literals, with no game state behind them.
 */
namespace Gallery;

/// <summary>A great moment over the darkened screen, as it was drawn.</summary>
sealed class EvolvePopup() : Entry("Screens")
{
    public override double Ready => 2.6;

    public override Node Create() => new Stack { PinnedTo = Anchors.Fill, Children = [MinionDetail.Build(), new Darkness(), Frame()] };

    /// <summary>
    /// The callback for closing is empty, as the popup only has to be looked at.
    /// </summary>
    static PopupFrame Frame() => new(close: static () => { })
    {
        Title = "Evolve Snuffwick?",
        IsWatched = true,
        Content = new Column(Measures.Gap)
        {
            Children =
            [
                new Row(24) { Children = [Card(Rarity.Epic, "now", "snuffwick"), new Icon("arrow", 88), Card(Rarity.UltraRare, "then", "silhouette")] },
                new DynamicFont(FontStyle.Description) { Text = "More candles, more wax, fewer friends." },
                new Row(24) { Children = [Cost(Currency.EvolutionBlue, "5/5"), Cost(Currency.EvolutionYellow, "3/3"), Cost(Currency.EvolutionRed, "2/2")] },
                new Row(58)
                {
                    Children =
                    [
                        new PillowButton(PillowColor.Red) { Text = "Not yet", Size = new(310, 124) },
                        new PillowButton(PillowColor.Green) { Text = "Evolve", Price = "12k <sprite name=\"gold\">", Width = 310 },
                    ],
                },
            ],
        },
    };

    static Card Card(Rarity rarity, string caption, string portrait)
    {
        var card = new Card(rarity, AvatarFaction.Greenskins) { Level = "12", Caption = caption };
        card.Show(new Image(Sample.Get(portrait)) { Width = 218, PinnedTo = Anchors.Bottom, Position = new(0, -14) });
        return card;
    }

    /// <summary>
    /// The check mark is fixed and doesn't depend on the amount, so callers should pass amounts
    /// that are covered, such as "5/5"; "3/5" would get the mark as well.
    /// </summary>
    static Plate Cost(Currency currency, string amount) => new(8)
    {
        Children = [new Row(4) { Children = [new Icon(currency, 66), new DynamicFont(FontStyle.Digits) { Text = amount, HasOutline = false }, new Icon("check")] }],
    };
}
