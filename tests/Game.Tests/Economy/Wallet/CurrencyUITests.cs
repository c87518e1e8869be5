namespace Brindlefog.Tests;

public sealed class CurrencyUITests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Gained_gold_is_counted_up_and_the_currency_bar_does_not_block_the_screen_below()
    {
        var world = new TestGame();
        world.Currencies.Gold = 500;
        var clicks = 0;
        var screen = new TextButton(ButtonColor.Green, clicked: () => clicks++) { PinnedTo = Anchors.Left, Text = "Collect" };
        var (bar, counter) = (new CurrencyUI { PinnedTo = Anchors.Fill }, new CurrencyItemUI(Currency.Gold) { PinnedTo = Anchors.Center });
        stage.Show(new Node { PinnedTo = Anchors.Fill, Children = [screen, counter, bar] });
        var model = new CurrencyUI.VM(world.Currencies);
        bar.Setup(model);
        counter.Setup(model.GoldViewModel);
        Assert.Equal("500", counter.CurrencyText);

        world.Currencies.Add(Currency.Gold, 1000);
        var calm = Count(counter);
        counter.AnimateCurrencyIncrease(screen, 3);
        Assert.Equal(calm + 3, Count(counter));
        stage.Wait(.5);
        Assert.NotEqual("1,500", counter.CurrencyText);
        stage.Wait(1.1);
        Assert.Equal(("1,500", calm), (counter.CurrencyText, Count(counter)));
        stage.Click(screen);
        Assert.Equal(1, clicks);
    }

    static int Count(Node node) => 1 + node.Children.Sum(Count);
}
