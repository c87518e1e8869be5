/*
 * Lays out three columns on one sheet: buttons and badges, controls that hold a value, and
 * surfaces that carry text. Each column is built by its own method from fixed values at the edges
 * of what a control accepts. Nothing reacts to input in a useful way; Use only moves the pointer
 * over the first button, so that one of them is seen hovered.
 */
namespace Gallery;

/// <summary>What the kit sheet doesn't show: every control at its limits, disabled, empty, and with too much text.</summary>
sealed class States() : Entry("Elements")
{
    public override Node Create() => new Node
    {
        PinnedTo = Anchors.Fill,
        Children =
        [
            new NightSky(),
            new Sheet { Children = [new Row(40) { Align = Alignment.Start, Children = [CreateButtons(), CreateControls(), CreateSurfaces()] }] },
        ],
    };

    /// <summary>
    /// The first text button is the one labelled "Hovered", because its column and row come first.
    /// Put another text button before it and the label no longer tells the truth.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.MovePointer(shown.FindDescendants<TextButton>().First());

    /// <summary>
    /// Pairs show the same control in two states: hovered and at rest, too expensive and disabled,
    /// with and without a plus action on the pill. The disabled button also has a price of two
    /// lines, and the blue one is held at a width of 440 so that its text can't fit.
    /// </summary>
    static Column CreateButtons() => new(20)
    {
        Children =
        [
            new Row(20) { Children = [new TextButton(ButtonColor.Green) { Text = "Hovered" }, new TextButton(ButtonColor.Green) { Text = "At rest" }] },
            new Row(20)
            {
                Children =
                [
                    new TextButton(ButtonColor.Green) { Text = "Upgrade", Price = "60k <sprite name=\"gold\">", IsTooExpensive = true },
                    new TextButton(ButtonColor.Green)
                    {
                        Text = "Upgrade", Price = "1.25k <sprite name=\"gold\">\n3 <sprite name=\"evolution_blue\">", IsEnabled = false,
                    },
                ],
            },
            new TextButton(ButtonColor.Blue) { Text = "A text that is far too long", Icon = "play-video", Width = 440 },
            new Row(20)
            {
                Children =
                [
                    new RoundButton(ButtonColor.Red, "close", width: RoundButton.Small), new RoundButton(ButtonColor.Gold, "back"),
                    new RoundButton(ButtonColor.Gold, "back", width: RoundButton.Large), new RoundButton(ButtonColor.Grey, "settings") { IsEnabled = false },
                ],
            },
            new Row(20) { Children = [new CurrencyPill(Currency.Gold, "999.9k", static () => { }), new CurrencyPill(Currency.Trophy, "0")] },
            new Row(20) { Children = [new Chip("epic") { Text = "Epic" }, new Chip("tank") { Text = "Tank" }, new GainTimer { Text = "1h 20m" }] },
            new Row(40) { Children = [new LevelBadge("7"), new LevelBadge("150"), CreateAlert()] },
        ],
    };

    /// <summary>
    /// The sliders stand at both ends of their range, 0 and 1. The fractions of the bars match
    /// their texts: 1 / 50 is .02 and 25 / 50 is .5, so change both together. The last choice box
    /// has the index -1, which points at none of its choices.
    /// </summary>
    static Column CreateControls() => new(20)
    {
        Children =
        [
            new Row(20) { Children = [new ToggleSwitch(true), new ToggleSwitch(), new ToggleSwitch(true) { IsEnabled = false }] },
            new KnobSlider(0) { Width = 480 },
            new KnobSlider(1) { Width = 480 },
            new ProgressBar(0, "0 / 50") { Width = 480 },
            new ProgressBar(.02f, "1 / 50") { Width = 480 },
            new ProgressBar(.5f, "25 / 50") { Width = 480 },
            new TextField { Placeholder = "Type a name", Width = 480 },
            new TextField { Text = "Nobody can change this", Width = 480, IsEnabled = false },
            new ChoiceBox(["A choice whose name is really much too long"], 0) { Width = 480 },
            new ChoiceBox(["One"], -1) { Width = 480, IsEnabled = false },
        ],
    };

    /// <summary>
    /// The first ribbon takes its width from its text, while the second is held at 460. The tooltip
    /// has no title and its tip points down, a fifth of the way along its edge.
    /// </summary>
    static Column CreateSurfaces() => new(44)
    {
        Children =
        [
            new Ribbon { Text = "Short" },
            new Ribbon { Text = "A title with a lot to say", Width = 460 },
            new SpeechBubble { Text = "I was here first, and I shall be here last, if nobody minds.", Width = 460 },
            new Tooltip { Text = "Without a title, and the thing is below.", PointsDown = true, TipPosition = .2f, Width = 400 },
            new Panel { Children = [new Plate(24) { Children = [new Label("A plate on a panel", new() { Size = 30, Color = Palette.Text })] }] },
        ],
    };

    /// <summary>
    /// The alert is switched on by a method and not by a property, so it can't be written inline in
    /// the row above.
    /// </summary>
    static MapAlert CreateAlert()
    {
        var alert = new MapAlert();
        alert.SetStatus(true);
        return alert;
    }
}
