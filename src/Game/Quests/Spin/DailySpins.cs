namespace Brindlefog;

/// <summary>
/// Free spins, and the prizes of the wheel. Each spin is paid, drawn and added to the rewards in one step, so that nothing is
/// lost if the animation is interrupted.
/// </summary>
public sealed class DailySpins : Model
{
    /// <summary>Maximum number of spins in one turn.</summary>
    public const int MaxSpinsAtOnce = 10_000;

    /// <summary>Number of segments in the drawing of the wheel.</summary>
    public const int SegmentCount = 8;

    /// <summary>Number of possible results of a draw.</summary>
    public const int DrawRange = 1000;

    /// <summary>The wheel doesn't turn if fewer are configured.</summary>
    const int MinRewards = 3;

    readonly DailySpinConfig config;
    readonly DailySpinData data;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Rewards rewards;
    readonly RandomGenerator random;
    readonly Action save;

    /// <param name="getNow">The game's clock, in UTC.</param>
    /// <param name="save">Called after a spin was paid or given away.</param>
    public DailySpins(
        DailySpinConfig config, DailySpinData data, Func<DateTime> getNow, Currencies currencies, Rewards rewards, RandomGenerator random, Action save)
    {
        (this.config, this.data, this.getNow, this.currencies, this.rewards, this.random, this.save) = (config, data, getNow, currencies, rewards, random, save);
        Update();
    }

    public bool CanCollectFreeSpin { get; private set => setProperty(ref field, value); }

    public bool CanWatchAd { get; private set => setProperty(ref field, value); }

    /// <summary>Whole seconds.</summary>
    public double RemainingTimeTillNextFreeSpin { get; private set => setProperty(ref field, value); }

    /// <inheritdoc cref="RemainingTimeTillNextFreeSpin"/>
    public double RemainingTimeTillNextAd { get; private set => setProperty(ref field, value); }

    public int NumberOfWatchableAds
    {
        get => data.NumberOfWatchableAds;
        private set => setProperty(() => data.NumberOfWatchableAds, number => data.NumberOfWatchableAds = number, value);
    }

    /// <summary>In total.</summary>
    public int SpinsUsed
    {
        get => data.SpinsUsed;
        private set => setProperty(() => data.SpinsUsed, number => data.SpinsUsed = number, value);
    }

    public int AdFallbackDiamondCost => config.FallbackDiamondCost;

    public int SpinAllDiamondCost => config.SpinAllDiamondCost;

    /// <summary>The segments of the wheel, counter-clockwise.</summary>
    public IReadOnlyList<SpinReward> Rewards => config.Rewards;

    double Now => GameTime.ToUnixTime(getNow());

    public void Update()
    {
        if (!CanCollectFreeSpin)
        {
            // The system clock may have been ahead when the pause began, so limit it to its full length.
            data.NextFreeSpinTime = Math.Min(data.NextFreeSpinTime, Now + 60 * config.TimeToNextSpin);
            RemainingTimeTillNextFreeSpin = Math.Max(0, data.NextFreeSpinTime - Now);
            CanCollectFreeSpin = RemainingTimeTillNextFreeSpin == 0;
        }
        if (!CanWatchAd)
        {
            data.NextAdTime = Math.Min(data.NextAdTime, Now + 60 * config.TimeToNextAd);
            RemainingTimeTillNextAd = Math.Max(0, data.NextAdTime - Now);
            CanWatchAd = RemainingTimeTillNextAd == 0;
        }
    }

    /// <summary>Gives the player a free spin, and starts the pause until the next one.</summary>
    public void ClaimFreeSpin()
    {
        if (!CanCollectFreeSpin)
            return;
        data.NextFreeSpinTime = Now + 60 * config.TimeToNextSpin;
        CanCollectFreeSpin = false;
        Update();
        GiveSpin();
    }

    /// <summary>Gives the player a spin for an advertisement, or for what was paid instead.</summary>
    public void ClaimAdSpin()
    {
        if (NumberOfWatchableAds <= 1)
        {
            data.NextAdTime = Now + 60 * config.TimeToNextAd;
            CanWatchAd = false;
            NumberOfWatchableAds = config.NumberOfAds;
            Update();
        }
        else
        {
            NumberOfWatchableAds--;
        }
        GiveSpin();
    }

    /// <param name="amount">Number of spins to use.</param>
    /// <param name="diamonds">Diamonds to pay in addition to the spins.</param>
    /// <param name="turned">Called with the segment of each spin once its prize is among the rewards; empty if nothing was paid.</param>
    public void Spin(int amount, int diamonds, Action<IReadOnlyList<int>> turned)
    {
        if (amount < 1 || config.Rewards.Count < MinRewards)
        {
            turned([]);
            return;
        }
        currencies.Remove(new CurrencyData { Spins = amount, Diamonds = diamonds }, isPaid => turned(isPaid ? Draw(amount) : []));
    }

    /// <summary>The segment that belongs to a draw from 0 to 999.</summary>
    public int GetSegment(int draw)
    {
        var stepsPerChance = (float)DrawRange / config.Rewards.Sum(reward => reward.Chance);
        var end = 0f;
        for (var segment = 0; segment < config.Rewards.Count; segment++)
        {
            end += stepsPerChance * config.Rewards[segment].Chance;
            if (end > draw)
                return segment;
        }
        // Only reached if all chances are 0.
        return 0;
    }

    int[] Draw(int amount)
    {
        var segments = new int[amount];
        var prizes = new CurrencyData();
        for (var i = 0; i < amount; i++)
        {
            var reward = config.Rewards[segments[i] = GetSegment(random.Range(0, DrawRange))];
            prizes.Increment(reward.Currency, reward.Amount);
        }
        rewards.Enqueue(prizes);
        SpinsUsed = (int)Math.Min(int.MaxValue, (long)SpinsUsed + amount);
        save();
        return segments;
    }

    void GiveSpin()
    {
        rewards.Enqueue(new CurrencyData(Currency.Spin, 1));
        save();
    }
}
