using SkiaSharp;

namespace Gallery;

/// <summary>The detail screen of one minion as it was drawn, built from nothing but the kit.</summary>
sealed class MinionDetail() : Entry("Screens")
{
    public override double Ready => 2.6;

    public override Node Create() => Build();

    public static Node Build() => new Node { Anchors = Anchors.Fill, Children = [new NightSky(), TopBar(), Card(), Tabs()] };

    static TopBar TopBar() => new("", static () => { },
        new(Currency.Gold, "48.2k", static () => { }),
        new(Currency.Diamond, "340", static () => { }),
        new(Currency.Soul, "88", static () => { }),
        new(Currency.EvolutionBlue, "12", static () => { }))
    {
        Title = "Minions",
    };

    static PortraitCard Card()
    {
        var card = new PortraitCard(Rarity.Epic, AvatarFaction.Greenskins) { Title = "Snuffwick", Level = "12", Place = Anchors.TopLeft, Position = new(40, -148) };
        card.LevelWord.Text = "Level";
        // The sample has its ground with it.
        var snuffwick = new Image(Sample.Get("snuffwick")) { Size = new(574, 520) };
        card.Show(snuffwick);
        snuffwick.Position = default;
        card.Details.Children =
        [
            new Row(10)
            {
                new Chip("epic", "", RarityColor.Get(Rarity.Epic).Text) { Text = "Epic" },
                new Chip("greenskins", "", FactionColor.Get(AvatarFaction.Greenskins).Text) { Text = "Greenskins" },
                new Chip("melee", "", new SKColor(0xffffb3b0)) { Text = "Melee" },
            },
            new Row(6) { new Icon("shard", 92), new ProgressBar(.68f, "34 / 50") { Size = new(452, 60), TextSize = 34 } },
            new Label("16 more and he grows a second chin", new() { Size = 28, Color = Palette.SecondaryText }),
        ];
        return card;
    }

    static TabPanel Tabs()
    {
        var rows = new Column(18)
        {
            Align = Alignment.Stretch,
            Children =
            [
                Row("health", 0xff5f2540, "Health", "how long he lasts", "1,240", "1,310", "1.25k"),
                Row("attack", 0xff46477a, "Attack", "how hard he bites", "186", "198", "1.25k"),
                Row("speed", 0xff1b4058, "Speed", "how fast he leaves", "74", "78", "900"),
                Row("special", 0xff46217a, "Special", "how bright he burns", "320", "365", "60k", isTooDear: true),
            ],
        };
        var tabs = new TabPanel(rows);
        tabs.Fill(left: 700, right: 40, top: 136, bottom: 32);
        tabs.Tabs.Children =
        [
            new TabButton(isOpen: true) { Text = "Stats", TextSize = 40 },
            new TabButton { Text = "Artefacts", TextSize = 40, HasAlert = true },
            new TabButton { Text = "Specials", TextSize = 40 },
        ];
        return tabs;
    }

    static StatRow Row(string icon, uint color, string name, string hint, string value, string next, string price, bool isTooDear = false)
    {
        var upgrade = new PillowButton(PillowColor.Green) { Text = "Upgrade", Price = new(price, Currency.Gold, isTooDear), Width = 250 };
        var row = new StatRow(icon, new SKColor(color), button: upgrade) { Value = value, NextValue = next };
        row.Label.Text = name;
        row.HintLabel.Text = hint;
        return row;
    }
}
