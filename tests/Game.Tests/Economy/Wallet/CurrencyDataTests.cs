/*
 * Checks the arithmetic and lookups of a set of currency amounts: sums and products stop at the
 * limits of long, and trophies count in some questions but not in others.
 */
namespace Brindlefog.Tests;

public class CurrencyDataTests
{
    [Fact]
    public void Currency_amounts_are_clamped_instead_of_overflowing()
    {
        var rich = new CurrencyData(Currency.Gold, long.MaxValue - 1);
        Assert.Equal(long.MaxValue, (rich + rich).Gold);
        // Multiplying by a negative number must stop at the lower limit instead of wrapping round
        // to a positive amount.
        Assert.Equal(long.MinValue, (rich * -3).Gold);
        Assert.Equal(0, (rich - rich).Gold);
    }

    [Fact]
    public void IsEmpty_and_ToCurrency_ignore_trophies_but_JustEvolutionStones_does_not()
    {
        var trophies = new CurrencyData(Currency.Trophy, 3);
        Assert.True(trophies.IsEmpty);
        Assert.Null(trophies.ToCurrency());
        // With several currencies present one has to win, and spins come before portals.
        Assert.Equal(Currency.Spin, new CurrencyData { Spins = 1, Portals = 1 }.ToCurrency());
        Assert.False(new CurrencyData { Trophies = 1, EvolutionRed = 1 }.JustEvolutionStones);
        Assert.True(new CurrencyData { EvolutionYellow = 2 }.JustEvolutionStones);
    }

    [Fact]
    public void Each_currency_has_its_own_amount()
    {
        // Amounts start at 10, differ from each other and are all set before the first is read, so
        // two currencies sharing a field would fail.
        var amounts = new CurrencyData();
        foreach (var currency in Enum.GetValues<Currency>())
            amounts.SetAmount(currency, 10 + (int)currency);
        foreach (var currency in Enum.GetValues<Currency>())
            Assert.Equal(10 + (int)currency, amounts.GetAmount(currency));
        // An undefined currency reads as 0 instead of throwing.
        Assert.Equal(0, amounts.GetAmount((Currency)99));
    }
}
