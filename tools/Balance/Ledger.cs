namespace Brindlefog.Balance;

/// <summary>What somebody has earned and spent, and when a currency was missing.</summary>
public sealed class Ledger
{
    static readonly IReadOnlyList<Currency> all = [.. Enum<Currency>.Values];

    readonly Currencies purse;
    readonly Dictionary<Currency, Account> accounts = all.ToDictionary(currency => currency, _ => new Account());

    public Ledger(Currencies purse)
    {
        this.purse = purse;
        foreach (var currency in all)
            accounts[currency].Balance = purse[currency];
        purse.PropertyChanged += (_, _) => Compare();
    }

    public Account this[Currency currency] => accounts[currency];

    /// <summary>What the player is doing, and what therefore pays him.</summary>
    public string Source { get; set; } = "road";

    /// <summary>To be called after each day of play.</summary>
    public void CloseDay()
    {
        foreach (var account in accounts.Values)
            account.CloseDay();
    }

    void Compare()
    {
        foreach (var currency in all)
            accounts[currency].Book(purse[currency], Source);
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

        /// <summary>In a row, days of play on which nothing came in and nothing was there; counted from the first income on.</summary>
        public int LongestDrought { get; private set; }

        /// <summary>So many days of play have brought what lies in the purse.</summary>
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
