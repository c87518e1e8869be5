namespace Brindlefog.Balance;

/// <summary>What a player has earned and spent, and when a currency was missing.</summary>
public sealed class Ledger
{
    static readonly IReadOnlyList<Currency> all = [.. Enum<Currency>.Values];

    readonly Currencies currencies;
    readonly Dictionary<Currency, Account> accounts = all.ToDictionary(currency => currency, _ => new Account());

    public Ledger(Currencies currencies)
    {
        this.currencies = currencies;
        foreach (var currency in all)
            accounts[currency].Balance = currencies[currency];
        currencies.PropertyChanged += (_, _) => Compare();
    }

    public Account this[Currency currency] => accounts[currency];

    /// <summary>What the player is doing. Income is credited to it.</summary>
    public string Source { get; set; } = "road";

    /// <summary>Call this after each day of play.</summary>
    public void CloseDay()
    {
        foreach (var account in accounts.Values)
            account.CloseDay();
    }

    void Compare()
    {
        foreach (var currency in all)
            accounts[currency].Book(currencies[currency], Source);
    }

    public sealed class Account
    {
        readonly List<double> days = [];
        double today;
        int dryDays;

        public long Balance { get; set; }

        public double Earned { get; private set; }

        public double Spent { get; private set; }

        public Dictionary<string, double> Sources { get; } = [];

        /// <summary>The most days of play in a row without income and balance, counted from the first income.</summary>
        public int LongestDrought { get; private set; }

        /// <summary>Days of play that it took to earn the balance.</summary>
        public double DaysInPurse => days.Count == 0 || Balance == 0 ? 0 : Balance / Math.Max(1e-9, days.TakeLast(20).Average());

        public double EarnedADay => days.Count == 0 ? 0 : days.TakeLast(20).Average();

        public void Book(long balance, string source)
        {
            var change = (double)balance - Balance;
            Balance = balance;
            if (change <= 0)
            {
                Spent -= change;
                return;
            }
            (Earned, today) = (Earned + change, today + change);
            Sources[source] = Sources.GetValueOrDefault(source) + change;
        }

        public void CloseDay()
        {
            days.Add(today);
            dryDays = today == 0 && Balance == 0 && Earned > 0 ? dryDays + 1 : 0;
            LongestDrought = Math.Max(LongestDrought, dryDays);
            today = 0;
        }
    }
}
