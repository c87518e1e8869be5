/*
 * Follows gained gold on a test stage from the moment it flies to the counter until the new
 * balance is shown, and checks that clicks pass through the bar meanwhile.
 */
namespace Brindlefog.Tests;

public sealed class CurrencyUITests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Gained_gold_flies_into_the_bar_and_is_counted_up_while_the_screen_below_accepts_clicks()
    {
        var game = new TestGame();
        game.Currencies.Gold = 500;
        var clicks = 0;
        var (screen, bar) = (new Node { PinnedTo = Anchors.Fill }, new CurrencyUI { PinnedTo = Anchors.Fill });
        screen.Pointer.Click += _ => clicks++;
        // The bar is the later child and covers the whole screen, so it would swallow the clicks
        // if it accepted them.
        stage.Show(new Node { PinnedTo = Anchors.Fill, Children = [screen, bar] });
        bar.Setup(new(game.Currencies));
        var counter = bar.FindDescendants<CurrencyItemUI>().First();
        Assert.Equal("500", counter.CurrencyText);

        // Flying coins are nodes below the counter, so the count shows when they exist and whether
        // they are removed.
        var countAtRest = CountNodes(counter);
        Assert.True(bar.Receive(Currency.Gold, screen, 1000));
        game.Currencies.Add(Currency.Gold, 1000);
        stage.Wait(.2);
        Assert.True(CountNodes(counter) > countAtRest);
        // At the coins, and at the bar.
        stage.Click(screen);
        stage.Click(counter.CanvasCenter);
        // The balance is already 1500, but the text waits for the coins to arrive.
        Assert.Equal((2, "500"), (clicks, counter.CurrencyText));
        stage.Wait(CurrencyItemUI.ReceivingTime);
        Assert.Equal(("1,500", countAtRest), (counter.CurrencyText, CountNodes(counter)));
    }

    static int CountNodes(Node node) => 1 + node.Children.Sum(CountNodes);
}
