/*
 * Exercises the basic controls of the kit, such as buttons, bars, drop-downs and tooltips, on a
 * simulated stage. xUnit creates a new instance of the class for each test case, so every case has
 * its own stage, and Dispose ends it afterwards. A typical test shows a control, sends input
 * through the stage, lets time pass with Wait or Step, and then reads positions, colours or
 * counters. The Y axis points upwards, so a smaller Y means lower on the screen.
 */
namespace Brindlefog.Tests;

public sealed class KitTests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_pressed_button_moves_down_with_its_label_until_it_is_released()
    {
        var button = stage.Show(new TextButton(ButtonColor.Green) { Text = "Fight!" });
        var previousY = button.Label.CanvasPosition.Y;
        stage.Press(button);
        stage.Wait(.3);
        Assert.Equal(previousY - Metrics.Lip, button.Label.CanvasPosition.Y, .01f);
        stage.Release();
        stage.Wait(.5);
        Assert.Equal(previousY, button.Label.CanvasPosition.Y, .01f);
    }

    [Fact]
    public void A_button_grows_with_its_text_unless_its_width_is_fixed_then_the_text_shrinks()
    {
        var button = stage.Show(new TextButton(ButtonColor.Green) { Text = "Go" });
        var narrow = button.Size.X;
        button.Text = "A much longer invitation";
        Assert.True(button.Size.X > 2 * narrow);
        button.Width = 200;
        // The fixed width leaves the label 200 minus the padding on both sides, with one unit of
        // tolerance. The single line below proves that the text was shrunk and not wrapped.
        Assert.True(button.Label.Size.X <= 200 - 2 * Metrics.ButtonPadding + 1);
        Assert.Single(button.Label.Layout.Lines);
    }

    [Fact]
    public void A_button_with_an_unaffordable_price_looks_disabled_but_can_be_clicked()
    {
        var clicks = 0;
        var button = stage.Show(new TextButton(ButtonColor.Green, "", () => clicks++) { Price = "60k", IsTooExpensive = true });
        // Samples a point 40 to the right of and 30 above the lower left corner, where the plain
        // face is visible.
        var corner = button.LocalToCanvas(button.Bounds.Min + new Vector2(40, 30));
        Assert.Equal(ButtonColor.Green.DisabledFace, stage.ColorAt(corner));
        stage.Click(button);
        // The first click has counted despite the price. Only IsEnabled blocks the second one, so
        // the counter has to stay at 1.
        button.IsEnabled = false;
        stage.Click(button);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData("20 <sprite name=\"diamond\">", 1)]
    [InlineData("", 2)]
    public void A_double_click_counts_once_on_a_button_with_a_price_and_twice_without(string price, int expected)
    {
        var clicks = 0;
        var button = stage.Show(new TextButton(ButtonColor.Green, clicked: () => clicks++) { Text = "New notes", Price = price });
        // Sends two presses at the same point with click counts 1 and 2 and no pause, as a double
        // click does. With a price only the first may count, because the second could buy again by
        // accident.
        for (var clickCount = 1; clickCount <= 2; clickCount++)
        {
            stage.Press(button.CanvasCenter, clickCount);
            stage.Release();
        }
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void The_second_half_of_a_slow_double_click_does_not_buy_what_the_first_half_has_uncovered()
    {
        var purchases = 0;
        var buy = stage.Show(new TextButton(ButtonColor.Green, clicked: () => purchases++) { Price = "20" });
        // Shown later at the same place, so it covers the buy button until its own click hides it.
        var close = stage.Show(new TextButton(ButtonColor.Red) { Text = "Close" });
        close.Clicked = () => close.Active = false;
        // The first click hits the close button. The second comes .6 seconds later, finds the buy
        // button uncovered and must be ignored. The third comes another second later and buys, so
        // exactly one purchase is expected.
        foreach (var pause in (double[])[.6, 1, 0])
        {
            stage.Click(buy.CanvasCenter);
            stage.Wait(pause);
        }
        Assert.Equal(1, purchases);
    }

    /// <summary>
    /// A balance of 150 for a cost of 100 is capped in both the fraction and the text. A negative
    /// balance keeps its sign in the text while the fraction stops at 0, and a cost of 0 gives a
    /// full bar.
    /// </summary>
    [Theory]
    [InlineData(30, 120, .25f, "30/120")]
    [InlineData(150, 100, 1f, "100/100")]
    [InlineData(-5, 100, 0f, "-5/100")]
    [InlineData(5, 0, 1f, "0/0")]
    public void A_bar_for_diamonds_never_shows_more_than_the_price(int balance, int cost, float fraction, string text)
    {
        var bar = new DiamondFillBar();
        bar.SetAmount(balance, cost);
        Assert.Equal((fraction, text), (bar.Fraction, bar.Text));
    }

    [Theory]
    [InlineData("7", "")]
    [InlineData("123456789 a second", "123456789 a second")]
    public void Values_are_scaled_down_to_fit_into_a_narrow_row(string value, string next)
    {
        var row = stage.Show(new StatRow("chest", Palette.Night) { Size = new(700, 150), Value = value, NextValue = next });
        stage.Wait(.1);
        // The upper limit proves that the values were shrunk, the lower one that they did not
        // vanish.
        Assert.InRange(row.Counter.Parent!.Scale.X, .1f, .7f);
    }

    [Fact]
    public void Controls_that_do_not_change_are_not_redrawn()
    {
        stage.Window.Resize(480, 270);
        stage.Show(new PopupFrame("", new Column(Metrics.Gap)
        {
            Children =
            [
                new TextButton(ButtonColor.Green) { Text = "Yes" },
                new ToggleSwitch(true),
                new KnobSlider(.5f),
                new ProgressBar(.5f),
                new TextField(),
                new ChoiceBox(["a", "b"]),
                new Card(Rarity.Epic, AvatarFaction.Undead) { Level = "3" },
                new SpeechBubble { Text = "Hm." },
                new Tooltip { Text = "Hm." },
            ],
        }, close: static () => { }));
        // Three seconds let the opening animations come to rest. After that, a control that still
        // asked for redraws would raise the frame count within the next second.
        stage.Wait(3);
        var frameCount = stage.Window.ShownFrames;
        stage.Wait(1);
        Assert.Equal(frameCount, stage.Window.ShownFrames);
    }

    [Fact]
    public void A_tooltip_with_a_very_short_text_is_wide_enough_for_its_tip()
    {
        var tooltip = stage.Show(new Tooltip { Text = "5" });
        stage.Wait(1);
        // The point lies 4 units above the middle of the upper edge, which only the tip can cover.
        Assert.Equal(Palette.Rim, stage.ColorAt(tooltip.LocalToCanvas(new(tooltip.Bounds.Center.X, tooltip.Bounds.Max.Y + 4))));
    }

    [Fact]
    public void Alerts_pulse_periodically_but_not_at_the_same_time()
    {
        MapAlert[] alerts = [new() { Phase = .25 }, new() { Phase = .75 }];
        stage.Show(new Row(20) { Children = alerts });
        Assert.All(alerts, alert => Assert.False(alert.Children.Single().IsVisibleInTree));
        // The repeated call checks that setting the same status again neither restarts nor doubles
        // the pulse.
        foreach (var alert in alerts)
        {
            alert.SetStatus(true);
            alert.SetStatus(true);
        }
        var (wereLarge, pulses) = (new bool[2], new int[2]);
        for (var end = stage.Loop.Time + 12; stage.Loop.Time < end; stage.Step())
        {
            var areLarge = Array.ConvertAll(alerts, alert => alert.Children.Single().Scale.X > 1.1f);
            Assert.NotEqual([true, true], areLarge);
            // Counts only the step in which an alert becomes large. The sequence small, large,
            // large, small therefore adds one pulse, however many steps the alert stays large.
            for (var i = 0; i < alerts.Length; i++)
                pulses[i] += areLarge[i] && !wereLarge[i] ? 1 : 0;
            wereLarge = areLarge;
        }
        Assert.Equal([3, 3], pulses);
        alerts[0].SetStatus(false);
        Assert.False(alerts[0].Children.Single().IsVisibleInTree);
    }

    /// <summary>
    /// A height of 200 puts the box at Y 50, with space below it. A height of -300 puts it at -450,
    /// near the lower edge, so the list has to open upwards.
    /// </summary>
    [Theory]
    [InlineData(200, true)]
    [InlineData(-300, false)]
    public void A_drop_down_opens_its_list_above_or_below_where_there_is_space(float height, bool opensBelow)
    {
        var selected = -1;
        var box = stage.Show(new ChoiceBox(["All", "Greenskins", "Undead"], 0, index => selected = index) { Width = 500, Position = new(0, height - 150) });
        stage.Click(box);
        var last = box.FindDescendants<Label>().Last(label => label.Text == "Undead");
        Assert.Equal(opensBelow, last.CanvasPosition.Y < box.CanvasPosition.Y);
        // Clicking the entry has to do three things: report index 2 to the callback, change the
        // selected option and close the list.
        stage.Click(last.CanvasPosition);
        Assert.Equal((2, "Undead", false), (selected, box.SelectedOption, box.IsOpen));
    }
}
