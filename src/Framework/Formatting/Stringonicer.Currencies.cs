using System.Text;

namespace Brindlefog.Framework;

public static partial class Stringonicer
{
    const string Nothing = "Nada";
    const string TooMany = "Too many";

    // The currencies that are shown, in this order. Spins and tickets are never part of a price.
    static readonly (Currency Currency, string Sprite)[] shownCurrencies =
    [
        (Currency.Gold, "gold"),
        (Currency.Diamond, "diamond"),
        (Currency.Soul, "soul"),
        (Currency.Portal, "portal"),
        (Currency.Trophy, "trophy"),
        (Currency.EvolutionBlue, "evolution_blue"),
        (Currency.EvolutionRed, "evolution_red"),
        (Currency.EvolutionYellow, "evolution_yellow"),
    ];

    /// <summary>One line for each currency, each with a line break at its end.</summary>
    /// <param name="maxDisplay">With more currencies than this, the result is only "Too many".</param>
    public static string MakeFancyCurrencyString(CurrencyData currencyCost, int maxDisplay = 1) =>
        GetPlaceholder(currencyCost, maxDisplay) ?? string.Concat(Entries(currencyCost).Select(entry => entry + "\n"));

    public static string MakeFancyCurrencyString(Currency currency, int currencyCost) =>
        MakeFancyCurrencyString(new CurrencyData(currency, currencyCost));

    public static string MakeFancyCurrencySingleLineString(CurrencyData currencyCost, int maxDisplay = 1) =>
        GetPlaceholder(currencyCost, maxDisplay) ?? string.Join(' ', Entries(currencyCost));

    /// <summary>One line for each currency, then one for the shards.</summary>
    public static string MakeFancyStageRewardString(CurrencyData currency, ShardPackConfig shardPack)
    {
        if (shardPack.Amount <= 0)
            return MakeFancyCurrencyString(currency, maxDisplay: 4);

        var text = new StringBuilder();
        if (Entries(currency).Any())
            text.Append(MakeFancyCurrencyString(currency, maxDisplay: 4).TrimEnd('\n')).Append('\n');
        return text.Append(Entry(shardPack.Amount, "shard")).Append('\n').ToString();
    }

    static string? GetPlaceholder(CurrencyData amounts, int maxDisplay)
    {
        if (!Entries(amounts).Any())
            return Nothing;

        return shownCurrencies.Count(shown => amounts.GetAmount(shown.Currency) > 0) > maxDisplay ? TooMany : null;
    }

    static IEnumerable<string> Entries(CurrencyData amounts) =>
        from shown in shownCurrencies
        let amount = amounts.GetAmount(shown.Currency)
        where amount != 0
        select Entry(amount, shown.Sprite);

    static string Entry(long amount, string sprite) => $"{MakePreciseNumberString(amount)} <sprite name=\"{sprite}\">";
}
