/*
 * Draws the detail screen of a minion from kit controls and fixed texts, without a shell or game
 * data. Build assembles the tree: a night sky, and over it a column with the top bar and a row
 * that holds the portrait card and the tabs. It returns a new tree for each call, so EvolvePopup
 * can place one under its popup.
 */
namespace Gallery;

/// <summary>The detail screen of one minion as it was drawn, built from nothing but the kit.</summary>
sealed class MinionDetail() : Entry("Screens")
{
    public override double Ready => 2.6;

    public override Node Create() => Build();

    public static Stack Build() => new()
    {
        PinnedTo = Anchors.Fill,
        Children =
        [
            new NightSky(),
            new Column
            {
                Padding = new(0, 0, 0, 32),
                Children =
                [
                    new TopBar("", static () => { }, new(Currency.Gold, "48.2k"), new(Currency.Diamond, "340"), new(Currency.Soul, "88")) { Title = "Minions" },
                    new Row(40) { Grow = 1, Align = Alignment.Stretch, Padding = new(40, 0), Children = [Card(), Tabs()] },
                ],
            },
        ],
    };

    static PortraitCard Card()
    {
        var card = new PortraitCard(Rarity.Epic, AvatarFaction.Greenskins) { Title = "Snuffwick", Level = "12" };
        card.LevelWord.Text = "Power";
        card.Show(new Image(Sample.Get("snuffwick")) { Size = new(574, 520) });
        // The bar's fraction, its label and the sentence below are separate literals that must
        // agree: 34 / 50 = .68, and 50 - 34 = 16 are still missing.
        card.Details.Children =
        [
            new Row(10) { Children = [new Chip("epic") { Text = "Epic" }, new Chip("greenskins") { Text = "Greenskins" }, new Chip("melee") { Text = "Melee" }] },
            new Row(6) { Children = [new Icon("shard", 92), new ProgressBar(.68f, "34 / 50") { Grow = 1 }] },
            new DynamicFont(FontStyle.DescriptionLight) { Text = "16 more and he grows a second chin" },
        ];
        return card;
    }

    /// <summary>
    /// The first tab gets the stat rows; the other two have empty contents, enough for their
    /// headers to be drawn.
    /// </summary>
    static TabHostUI Tabs()
    {
        var stats = new Column(18)
        {
            Children =
            [
                Row("health", 0xff5f2540, LC.AVATARS_STATS_HP, "how long he lasts", "1,240", "1,310", "1.25k"),
                Row("attack", 0xff46477a, LC.AVATARS_STATS_ATTACK, "how hard he bites", "186", "198", "1.25k"),
                Row("speed", 0xff1b4058, LC.AVATARS_STATS_SPEED, "how fast he leaves", "74", "78", "900"),
                Row("special", 0xff46217a, LC.AVATARS_STATS_SPECIAL, "how bright he burns", "320", "365", "60k", isTooDear: true),
            ],
        };
        return new((new() { Text = "Stats" }, stats), (new() { Text = "Artefacts", HasAlert = true }, new()), (new() { Text = "Specials" }, new())) { Grow = 1 };
    }

    static StatRow Row(string icon, uint color, string nameKey, string hint, string value, string next, string price, bool isTooDear = false)
    {
        // The caller decides about isTooDear; nothing compares the price with the 48.2k gold in
        // the top bar. That's why the row for 60k has to set it itself.
        var upgrade = new PillowButton(PillowColor.Green) { Text = "Upgrade", Price = $"{price} <sprite name=\"gold\">", IsTooDear = isTooDear, Width = 250 };
        return new StatRow(icon, new(color), nameKey, button: upgrade) { Hint = hint, Value = value, NextValue = next };
    }
}
