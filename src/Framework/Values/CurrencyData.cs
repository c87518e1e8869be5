/*
 * Holds one long per currency and calculates with all of them at once. The operators go through
 * Combine and return a new object, while the setters, SetAmount and Increment change the object in
 * place, so clone a shared price before changing it. GetAmount and SetAmount translate between a
 * Currency and its property. A new currency needs a property, a constructor parameter, and an
 * entry in both switches, in Combine, in the sums and comparisons, and in searchOrder if
 * ToCurrency should find it.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>
/// An amount of each currency: a price, a reward or a balance. Amounts can be negative. Calculations stop at the smallest or largest value
/// instead of overflowing.
/// </summary>
public sealed class CurrencyData : IPremiumCurrency
{
    /// <summary>
    /// Also the constructor that runs when JSON is read, so a missing amount stays 0.
    /// </summary>
    public CurrencyData() { }

    public CurrencyData(Currency currency, long amount) => SetAmount(currency, amount);

    public CurrencyData(CurrencyCostConfig costConfig) : this(costConfig.Currency, costConfig.Amount) { }

    /// <summary>
    /// All parameters are longs, so a wrong order compiles. It differs from the order of the
    /// Currency enum: souls come before diamonds, for instance.
    /// </summary>
    public CurrencyData(
        long gold, long souls, long diamonds, long portals, long spins, long tickets, long trophies, long guildBossTickets,
        long evolutionBlue, long evolutionYellow, long evolutionRed)
    {
        Gold = gold;
        Souls = souls;
        Diamonds = diamonds;
        Portals = portals;
        Spins = spins;
        Tickets = tickets;
        Trophies = trophies;
        GuildBossTickets = guildBossTickets;
        EvolutionBlue = evolutionBlue;
        EvolutionYellow = evolutionYellow;
        EvolutionRed = evolutionRed;
    }

    [JsonPropertyName("gold")] public long Gold { get; set; }
    [JsonPropertyName("souls")] public long Souls { get; set; }
    [JsonPropertyName("diamonds")] public long Diamonds { get; set; }
    [JsonPropertyName("portals")] public long Portals { get; set; }
    [JsonPropertyName("spins")] public long Spins { get; set; }
    [JsonPropertyName("tickets")] public long Tickets { get; set; }
    [JsonPropertyName("trophies")] public long Trophies { get; set; }
    [JsonPropertyName("guildBossTickets")] public long GuildBossTickets { get; set; }
    [JsonPropertyName("evolutionBlue")] public long EvolutionBlue { get; set; }
    [JsonPropertyName("evolutionYellow")] public long EvolutionYellow { get; set; }
    [JsonPropertyName("evolutionRed")] public long EvolutionRed { get; set; }

    /// <summary>Whether the sum of all amounts except the trophies is 0.</summary>
    public bool IsEmpty =>
        Gold + Souls + Diamonds + Portals + Spins + Tickets + GuildBossTickets + EvolutionBlue + EvolutionYellow + EvolutionRed == 0;

    /// <summary>Whether it is empty and has no trophies either.</summary>
    public bool IsZero => IsEmpty && Trophies == 0;

    /// <summary>
    /// Looks at each amount by itself, so 5 gold and -5 souls don't cancel out. Trophies must be 0
    /// too, and a negative number of stones counts as stones.
    /// </summary>
    public bool JustEvolutionStones =>
        (Gold, Souls, Diamonds, Portals, Spins, Tickets, Trophies, GuildBossTickets) == (0, 0, 0, 0, 0, 0, 0, 0)
        && (EvolutionBlue, EvolutionYellow, EvolutionRed) != (0, 0, 0);

    public static CurrencyData operator +(CurrencyData a, CurrencyData b) => Combine(a, b, OverflowUtility.AddSaturated);

    /// <summary>
    /// An amount of long.MinValue becomes long.MaxValue, because its exact opposite doesn't fit
    /// into a long.
    /// </summary>
    public static CurrencyData operator -(CurrencyData a) => a * -1;

    /// <summary>
    /// Doesn't stop at 0: 3 gold minus 5 gold is -2 gold. Check a balance before paying from it.
    /// </summary>
    public static CurrencyData operator -(CurrencyData a, CurrencyData b) => a + (-b);

    /// <summary>
    /// Combine wants two operands, so the same one is passed twice and the second amount is
    /// ignored.
    /// </summary>
    public static CurrencyData operator *(CurrencyData a, long factor) =>
        Combine(a, a, (amount, _) => OverflowUtility.MultiplySaturated(amount, factor));

    /// <summary>
    /// An undefined currency counts as 0 here, and SetAmount ignores it, so an unknown number from
    /// JSON has no effect and throws nothing.
    /// </summary>
    public long GetAmount(Currency currency) => currency switch
    {
        Currency.Gold => Gold,
        Currency.Soul => Souls,
        Currency.Diamond => Diamonds,
        Currency.Portal => Portals,
        Currency.Spin => Spins,
        Currency.Ticket => Tickets,
        Currency.Trophy => Trophies,
        Currency.GuildBossTicket => GuildBossTickets,
        Currency.EvolutionBlue => EvolutionBlue,
        Currency.EvolutionYellow => EvolutionYellow,
        Currency.EvolutionRed => EvolutionRed,
        _ => 0,
    };

    public void SetAmount(Currency currency, long amount)
    {
        switch (currency)
        {
            case Currency.Gold: Gold = amount; break;
            case Currency.Soul: Souls = amount; break;
            case Currency.Diamond: Diamonds = amount; break;
            case Currency.Portal: Portals = amount; break;
            case Currency.Spin: Spins = amount; break;
            case Currency.Ticket: Tickets = amount; break;
            case Currency.Trophy: Trophies = amount; break;
            case Currency.GuildBossTicket: GuildBossTickets = amount; break;
            case Currency.EvolutionBlue: EvolutionBlue = amount; break;
            case Currency.EvolutionYellow: EvolutionYellow = amount; break;
            case Currency.EvolutionRed: EvolutionRed = amount; break;
        }
    }

    /// <summary>
    /// At long.MaxValue, adding 5 more leaves the amount as it is.
    /// </summary>
    public void Increment(Currency currency, long amount) =>
        SetAmount(currency, OverflowUtility.AddSaturated(GetAmount(currency), amount));

    /// <summary>The first currency with a positive amount. Trophies are left out.</summary>
    public Currency? ToCurrency()
    {
        // The order of searchOrder decides, not the size of the amounts: with 10 portals and 2
        // spins the result is Spin. Negative amounts are passed over.
        foreach (var currency in searchOrder)
            if (GetAmount(currency) > 0)
                return currency;
        return null;
    }

    /// <summary>Whether both have the same currencies, in whatever amounts.</summary>
    public bool HasSameCurrencies(CurrencyData other) =>
        Enum<Currency>.Values.All(currency => GetAmount(currency) != 0 == (other.GetAmount(currency) != 0));

    /// <summary>
    /// A shallow copy is enough, because all the state consists of longs.
    /// </summary>
    public CurrencyData Clone() => (CurrencyData)MemberwiseClone();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Gold}G {Souls}S {Diamonds}D | {Portals}P {Spins}S {Tickets}T {Trophies}Tr {GuildBossTickets}BT {EvolutionBlue}BE, {EvolutionYellow}YE, {EvolutionRed}RE");

    /// <summary>
    /// Differs from the order of the enum, so don't replace it with the enum's values; that would
    /// also bring in the trophies.
    /// </summary>
    static readonly Currency[] searchOrder =
    [
        Currency.Gold, Currency.Soul, Currency.Diamond, Currency.Spin, Currency.Portal, Currency.Ticket,
        Currency.GuildBossTicket, Currency.EvolutionBlue, Currency.EvolutionYellow, Currency.EvolutionRed,
    ];

    /// <summary>
    /// Arguments go by position and must match the order of the long constructor; two swapped lines
    /// would silently move amounts into another currency.
    /// </summary>
    static CurrencyData Combine(CurrencyData a, CurrencyData b, Func<long, long, long> combine) => new(
        combine(a.Gold, b.Gold),
        combine(a.Souls, b.Souls),
        combine(a.Diamonds, b.Diamonds),
        combine(a.Portals, b.Portals),
        combine(a.Spins, b.Spins),
        combine(a.Tickets, b.Tickets),
        combine(a.Trophies, b.Trophies),
        combine(a.GuildBossTickets, b.GuildBossTickets),
        combine(a.EvolutionBlue, b.EvolutionBlue),
        combine(a.EvolutionYellow, b.EvolutionYellow),
        combine(a.EvolutionRed, b.EvolutionRed));
}
