/*
 * Puts the controls of the game on one sheet at fixed coordinates, so that their looks can be
 * compared in a single picture. Create calls one method per group, and each fills its own area:
 * buttons and tabs on the left, inputs and bars in the middle, the popup and the minion controls
 * on the right. Use then brings two controls into states that need interaction. The handlers here
 * do nothing, since only the looks matter.
 */
namespace Gallery;

/// <summary>Every control in its usual states.</summary>
sealed class KitSheet() : Entry("Elements")
{
    /// <summary>
    /// Replaces the default delay of a picture, unless --after is given.
    /// </summary>
    public override double ScreenshotDelay => 2.6;

    /// <summary>
    /// The background precedes the sheet, because it fills the whole window and would otherwise
    /// cover the controls.
    /// </summary>
    public override Node Create()
    {
        var sheet = new Sheet();
        Buttons(sheet);
        Tabs(sheet);
        Controls(sheet);
        Popup(sheet);
        Minions(sheet);
        return new Node { PinnedTo = Anchors.Fill, Children = [new Background(), sheet] };
    }

    /// <summary>
    /// Needs a choice box and a text field in the shown node, as First throws without them.
    /// Controls adds one of each.
    /// </summary>
    public override void Use(TestStage stage, Node shown)
    {
        shown.FindDescendants<ChoiceBox>().First().Open();
        shown.FindDescendants<TextField>().First().Focus();
    }

    /// <summary>
    /// One row per colour and one column per state. The columns are 220 apart, and each heading is
    /// at the middle of its buttons: 36 + 200 / 2 = 136.
    /// </summary>
    static void Buttons(Sheet sheet)
    {
        sheet.Write(136, 46, "normal");
        sheet.Write(356, 46, "pressed");
        sheet.Write(576, 46, "disabled");
        (ButtonColor, string)[] buttons =
        [
            (ButtonColor.Green, "Fight!"), (ButtonColor.Red, "Run!"), (ButtonColor.Gold, "Claim"), (ButtonColor.Blue, "Help"), (ButtonColor.Grey, "Later"),
        ];
        for (var i = 0; i < buttons.Length; i++)
        {
            var (color, text) = buttons[i];
            // The five rows start at 62, 162 and so on up to 462, which leaves room for the wide
            // buttons at 566.
            var top = 62 + 100 * i;
            sheet.Put(36, top, new TextButton(color) { Text = text, Width = 200 });
            sheet.Put(256, top, new TextButton(color) { Text = text, Width = 200, LooksPressed = true });
            sheet.Put(476, top, new TextButton(color) { Text = text, Width = 200, IsEnabled = false });
        }
        // Two buttons of 310 with a gap of 20 end at 676, like the third column above them.
        sheet.Put(36, 566, new TextButton(ButtonColor.Blue) { Text = "Watch", Icon = "play-video", Width = 310 });
        sheet.Put(366, 566, new TextButton(ButtonColor.Green) { Text = "Upgrade", Price = "1.25k <sprite name=\"gold\">", Width = 310 });

        // Round buttons are 138 apart, whichever way they are created.
        sheet.Put(36, 706, RoundButton.Close());
        sheet.Put(174, 706, RoundButton.Back(width: RoundButton.Medium));
        sheet.Put(312, 706, new RoundButton(ButtonColor.Grey, "settings"));
        sheet.Put(450, 706, new RoundButton(ButtonColor.Blue, "info"));
        sheet.Put(588, 706, new RoundButton(ButtonColor.Green, "plus"));
    }

    static void Tabs(Sheet sheet)
    {
        var page = new DynamicFont(FontStyle.DescriptionLight) { Text = "The open tab and its panel are one piece." };
        // Only the first tab has a page with text. The third one shows the mark of an alert.
        var tabs = new TabHostUI(
            (new() { Text = "Stats" }, page), (new() { Text = "Artefacts" }, new()), (new() { Text = "Specials", HasAlert = true }, new()));
        tabs.Size = new(640, 214);
        sheet.Put(36, 834, tabs);
    }

    static void Controls(Sheet sheet)
    {
        // Given to three of the pills. The one for tickets is created without a handler, to cover
        // that case, too.
        static void DoNothing()
        {
        }

        sheet.Put(716, 36, new CurrencyPill(Currency.Gold, "1.25k", DoNothing));
        sheet.Put(982, 36, new CurrencyPill(Currency.Diamond, "340", DoNothing));
        sheet.Put(716, 124, new CurrencyPill(Currency.Soul, "88", DoNothing));
        sheet.Put(982, 124, new CurrencyPill(Currency.Ticket, "3/5"));
        // Not centred, so x is the left edge of the text, unlike the headings of the buttons.
        sheet.Write(722, 270, "Music", 30, Palette.Text, centered: false);
        sheet.Put(826, 226, new ToggleSwitch(true));
        sheet.Write(990, 270, "Noise", 30, Palette.Text, centered: false);
        sheet.Put(1098, 226, new ToggleSwitch());
        sheet.Put(716, 332, new KnobSlider(.62f) { Width = 520 });
        // The bar doesn't derive its fill from the text, so both must agree: 34 / 50 = 0.68.
        sheet.Put(716, 438, new ProgressBar(.68f, "34 / 50") { Width = 520 });
        sheet.Put(716, 516, new ProgressBar(1, "Ready!") { Width = 520 });
        sheet.Put(716, 616, new TextField { Text = "Snuffwick", Width = 520 });
        sheet.Put(716, 740, new ChoiceBox(["All factions", "Greenskins", "Undead"], 1) { Width = 520 });
    }

    static void Popup(Sheet sheet)
    {
        // Put returns the node it was given, so the popup can be changed after it is on the sheet.
        var popup = sheet.Put(1284, 50, new PopupFrame("", new Column(44)
        {
            Children =
            [
                new Label("He has slept a hundred years\nand never set an alarm.", new()
                {
                    Size = 30, Color = Palette.Text, Horizontal = Engine.HorizontalAlignment.Center,
                }),
                new Row(Metrics.Gap)
                {
                    Children =
                    [
                        new TextButton(ButtonColor.Red) { Text = "Let him", Size = new(224, 92) },
                        new TextButton(ButtonColor.Green) { Text = "Wake!", Size = new(224, 92) },
                    ],
                },
            ],
        }, close: static () => { })
        { Size = new(600, 372) });
        // Replaces the empty title from the constructor.
        popup.Title = "Wake him up?";
        popup.IsSmall = true;
    }

    static void Minions(Sheet sheet)
    {
        // Comes first, as the controls below lie on top of it. It reaches from 1284 to 1884 and
        // from 500 to 1040.
        sheet.Put(1284, 500, new Panel { Size = new(600, 540) });
        // Centred on the panel, 1284 + (600 - 360) / 2 = 1404, and starting 38 units above its top
        // edge.
        sheet.Put(1404, 462, new Ribbon { Text = "Minions", Width = 360 });
        var card = sheet.Put(1336, 650, new Card(Rarity.Rare, AvatarFaction.Undead) { Level = "7", Caption = "12 / 20" });
        // The icon of the faction takes the place of a minion's figure.
        card.Show(new Icon("undead", 128) { PinnedTo = Anchors.Bottom, Position = new(0, 4) });
        sheet.Put(1570, 606, new SpeechBubble { Text = "Go away.", Width = 276 });
        sheet.Put(1672, 740, new Icon(Currency.Soul, 72));
        sheet.Put(1570, 836, new Tooltip { Title = "Soul", Text = "Wakes one\nof the undead.", Width = 276 });
    }

    /// <summary>
    /// A plain ground in one colour, so that edges and shadows of the controls are easy to judge.
    /// </summary>
    sealed class Background : FullWindowNode
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Ground));
    }
}
