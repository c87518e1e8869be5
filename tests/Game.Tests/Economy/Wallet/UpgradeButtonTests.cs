namespace Brindlefog.Tests;

public class UpgradeButtonTests
{
    /// <summary>Souls are for evolutions, and whoever holds a button for gold doesn't mean them.</summary>
    [Fact]
    public void Held_it_goes_on_until_the_price_is_in_another_currency()
    {
        var wallet = new World().Currencies;
        (wallet.Gold, wallet.Souls) = (1000, 1000);
        var level = 0;
        var button = new UpgradeButton.VM(
            wallet, wallet, () => new(level == 3 ? Currency.Soul : Currency.Gold, 10), isAllowed: () => true, isMaxReached: () => level == 5, upgrade: () => level++);

        Assert.Equal([true, true, false, false, false, false], Enumerable.Range(0, 6).Select(_ => button.Click()));
        Assert.Equal((5, 960, 990), (level, wallet.Gold, wallet.Souls));
    }
}
