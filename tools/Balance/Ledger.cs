namespace Brindlefog.Balance;

/// <summary>Records what a player earns and spends, and for how long he lacks a currency.</summary>
public sealed class Ledger
{
    static readonly IReadOnlyList<Currency> allCurrencies = [.. Enum<Currency>.Values];

    readonly Currencies currencies;
    readonly Dictionary<Currency, Account> accounts = allCurrencies.ToDictionary(currency => currency, _ => new Account());

    public Ledger(Currencies currencies)
    {
        this.currencies = currencies;
        foreach (var currency in allCurrencies)
            accounts[currency].Balance = currencies[currency];
        currencies.PropertyChanged += (_, _) => UpdateAccounts();
    }

    public Account this[Currency currency] => accounts[currency];

    /// <summary>Where the player is now. Income is credited to it.</summary>
    public string Source { get; set; } = "road";

    /// <summary>Call this after each day of play.</summary>
    public void CloseDay()
    {
        foreach (var account in accounts.Values)
            account.CloseDay();
    }

    void UpdateAccounts()
    {
        foreach (var currency in allCurrencies)
            accounts[currency].Book(currencies[currency], Source);
    }

    public sealed class Account
    {
        readonly List<double> dailyIncome = [];
        double incomeToday;
        int daysWithoutCurrency;

        public long Balance { get; set; }

        public double Earned { get; private set; }

        public double Spent { get; private set; }

        /// <summary>The income from each <see cref="Source"/>.</summary>
        public Dictionary<string, double> Sources { get; } = [];

        /// <summary>The most days of play in a row on which the player neither earned nor had any, after the first income.</summary>
        public int LongestDrought { get; private set; }

        /// <summary>Days of play in which the player earns as much as the balance, at the present rate.</summary>
        public double DaysOfIncome => dailyIncome.Count == 0 || Balance == 0 ? 0 : Balance / Math.Max(1e-9, EarnedADay);

        /// <summary>The average of the last 20 days of play.</summary>
        public double EarnedADay => dailyIncome.Count == 0 ? 0 : dailyIncome.TakeLast(20).Average();

        public void Book(long balance, string source)
        {
            var change = (double)balance - Balance;
            Balance = balance;
            if (change <= 0)
            {
                Spent -= change;
                return;
            }
            (Earned, incomeToday) = (Earned + change, incomeToday + change);
            Sources[source] = Sources.GetValueOrDefault(source) + change;
        }

        public void CloseDay()
        {
            dailyIncome.Add(incomeToday);
            daysWithoutCurrency = incomeToday == 0 && Balance == 0 && Earned > 0 ? daysWithoutCurrency + 1 : 0;
            LongestDrought = Math.Max(LongestDrought, daysWithoutCurrency);
            incomeToday = 0;
        }
    }
}
