namespace Gallery;

/// <summary>A great moment over the darkened screen, as it was drawn.</summary>
sealed class EvolvePopup() : Entry("Screens")
{
    public override double Ready => 2.6;

    public override Node Create() => new Node { Anchors = Anchors.Fill, Children = [MinionDetail.Build(), new Darkness(), Popup()] };

    static PopupFrame Popup()
    {
        var popup = Frame();
        popup.Add(new SpringIn());
        return popup;
    }

    static PopupFrame Frame() => new("", new Column(Measures.Gap)
    {
        new Row(24)
        {
            Card(Rarity.Epic, "now", "snuffwick"),
            new Icon("arrow", 88),
            Card(Rarity.UltraRare, "then", "silhouette"),
        },
        new Label("More candles, more wax, fewer friends.", new TextStyle { Size = 32, Color = Palette.Text }),
        new Row(24) { Cost(Currency.EvolutionBlue, "5/5"), Cost(Currency.EvolutionYellow, "3/3"), Cost(Currency.EvolutionRed, "2/2") },
        new Row(58)
        {
            new PillowButton(PillowColor.Red) { Text = "Not yet", TextSize = 44, Size = new(310, 124) },
            new PillowButton(PillowColor.Green) { Text = "Evolve", TextSize = 42, Price = new("12k", Currency.Gold), Width = 310 },
        },
    }, close: static () => { })
    {
        Title = "Evolve Snuffwick?",
        IsWatched = true,
        Size = new(900, 752),
        Position = new(0, -72),
    };

    static Card Card(Rarity rarity, string caption, string portrait)
    {
        var card = new Card(rarity, AvatarFaction.Greenskins) { Level = "12", Caption = caption };
        card.Show(new Image(Sample.Get(portrait)) { Width = 218, Place = Anchors.Bottom, Position = new(0, -14) });
        return card;
    }

    static Plate Cost(Currency currency, string amount) => new(8)
    {
        Size = new(210, 82),
        Children =
        [
            new Row(4)
            {
                new Icon(currency, 66),
                new Label(amount, new TextStyle { Size = 34, Weight = 800, Color = Palette.Text }),
                new Node { Grow = 1 },
                new Icon("check"),
            },
        ],
    };
}
