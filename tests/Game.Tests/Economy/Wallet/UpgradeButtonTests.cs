/*
 * Checks what a held upgrade button spends, with the wallet of a TestGame and a local level that
 * the upgrade callback raises. The price callback reads the same level, so each purchase sets the
 * next price. One test calls Click on the view model, the other holds the button on a stage and
 * measures time and cost.
 */
namespace Brindlefog.Tests;

public class UpgradeButtonTests
{
    /// <summary>Souls are for evolutions, so holding a button that costs gold must not spend them.</summary>
    [Fact]
    public void Holding_the_button_stops_when_the_next_price_is_in_another_currency()
    {
        var currencies = new TestGame().Currencies;
        (currencies.Gold, currencies.Souls) = (1000, 1000);
        var level = 0;
        var button = new UpgradeButton.VM(
            upgraded: currencies, currencies, () => new(level == 3 ? Currency.Soul : Currency.Gold, 10),
            isAllowed: () => true, isMaxReached: () => level == 5, upgrade: () => level++);

        // Click tells whether a hold may go on. The third click still buys for gold but returns
        // false, because level 3 costs souls. The fourth pays 10 souls, the fifth gold, and the
        // sixth finds level 5 reached.
        Assert.Equal([true, true, false, false, false, false], Enumerable.Range(0, 6).Select(_ => button.Click()));
        Assert.Equal((5, 960, 990), (level, currencies.Gold, currencies.Souls));
    }

    /// <summary>Each level costs a tenth more than the one before, so at a constant pace the last moment would cost most.</summary>
    [Theory]
    [InlineData(100_000)]
    [InlineData(30_000_000)]
    public void Releasing_a_held_button_slightly_late_costs_the_player_little_more(long balance)
    {
        using var stage = new TestStage();
        var currencies = new TestGame().Currencies;
        currencies.Gold = balance;
        var level = 0;
        var button = stage.Show(new UpgradeButton());
        button.Setup(new(
            upgraded: currencies, currencies, () => new(Currency.Gold, (long)(100 * Math.Pow(1.1, level))),
            isAllowed: () => true, isMaxReached: () => false, upgrade: () => level++)
        {
            IsHoldable = true,
        });

        stage.Press(button);
        var start = stage.Loop.Time;
        stage.WaitUntil(() => currencies.Gold < .8 * balance);
        // The first n prices add up to about 1000 × (1.1^n − 1), so a fifth of 100,000 takes about
        // 32 upgrades and a fifth of 30,000,000 about 92.
        Assert.InRange(stage.Loop.Time - start, 1, 6);
        var intended = balance - currencies.Gold;
        stage.Wait(.3);
        stage.Release();
        Assert.InRange(balance - currencies.Gold, intended, 1.5 * intended);
    }
}
