namespace Brindlefog.Balance;

/// <summary>
/// A simulated player of the whole game: fights, picks the best minions, buys upgrades by taste and uses all buildings. The rules are
/// the game's own. Only the time for screens and clicks is estimated.
/// </summary>
public sealed partial class Player
{
    /// <summary>Seconds of play until all buildings are visited again.</summary>
    const double TimeBetweenVisits = 600;

    readonly SpendingStrategy strategy;
    readonly PlaySchedule? schedule;
    readonly Rivals? rivals;
    readonly Battleground ground;
    readonly RandomGenerator random;
    readonly Features features;
    readonly SaveData save = new();

    double sessionEnd, nextVisit, today;
    RandomState randomState;

    /// <param name="schedule">Null for nothing but the main raid, without an end.</param>
    /// <param name="begin">Start of the first day.</param>
    /// <param name="rivals">Null for no rankings and no arena.</param>
    public Player(ConfigData config, int seed, SpendingStrategy strategy = SpendingStrategy.Sensible, PlaySchedule? schedule = null, DateTime? begin = null, Rivals? rivals = null)
    {
        var start = begin ?? new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        (this.strategy, this.schedule, this.rivals) = (strategy, schedule, rivals);
        random = new(seed);
        ground = new(random);
        randomState = new RandomGenerator(seed).State;
        sessionEnd = schedule?.Session ?? double.PositiveInfinity;
        features = new(config, save, FeatureDependencies.Offline(new NullViews()) with { Random = random, Now = () => start.AddSeconds(Age) });
        features.GiveStartingItems();
        Ledger = new(features.Currencies);
    }

    public PlaySchedule? Schedule => schedule;

    public Features Game => features;

    public Avatars Minions => features.Avatars;

    public Raid Raid => features.Raids.MainRaid;

    public Ledger Ledger { get; }

    public Firsts Firsts { get; } = new();

    /// <summary>Seconds of play.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the game was first started.</summary>
    public double Age { get; private set; }

    /// <summary>Seconds of play at which upgrades were bought.</summary>
    public List<double> Purchases { get; } = [];

    /// <summary>Seconds of play at which minions evolved.</summary>
    public List<double> Evolutions { get; } = [];

    /// <summary>Seconds of play at which minions joined.</summary>
    public List<double> Joinings { get; } = [];

    /// <summary>
    /// Seconds of play at which something worthwhile happened: a purchase, a stage won for the first time in this round, a win in the
    /// arena, or a reward.
    /// </summary>
    public List<double> ProgressTimes { get; } = [];

    /// <summary>The most seconds of play between two upgrades.</summary>
    public double LongestWait => LongestGap(Purchases, Time).Duration;

    /// <summary>The most seconds of play without anything worthwhile, and the new stage that was next then.</summary>
    public (double Duration, int Stage) LongestPause
    {
        get
        {
            var (duration, begin) = LongestGap(ProgressTimes, Time);
            return (duration, Records.TakeWhile(record => record.Time <= begin).LastOrDefault().Stage + 1);
        }
    }

    /// <summary>How many seconds each new stage of the main road has blocked the player, longest first. The last one still does.</summary>
    public IEnumerable<(int Stage, double Duration)> Walls
    {
        get
        {
            var times = Records.Select(record => record.Time);
            return Records.Select(record => record.Stage).Append(Raid.MaxStageIndex + 1)
                .Zip(times.Prepend(0).Zip(times.Append(Time), (before, now) => now - before))
                .OrderByDescending(wall => wall.Second);
        }
    }

    /// <summary>The most seconds of play until then in which no minion joined or evolved.</summary>
    public double LongestRoutine(double end) => LongestGap(Joinings.Concat(Evolutions).Where(time => time < end).Order(), end).Duration;

    public IReadOnlyList<IAvatar> Squad => Choose(minion => minion.IsAvailable);

    /// <summary>Only fights on the main raid.</summary>
    public void PlayUntil(double time)
    {
        while (Time < time && !Raid.IsFinished)
        {
            Spend();
            Fight();
        }
    }

    /// <summary>Plays everything until the condition holds.</summary>
    public void LiveUntil(Func<bool> isEnough)
    {
        // The game draws some random numbers from a generator per thread.
        RandomGenerator.Shared.State = randomState;
        while (!isEnough())
        {
            if (Age >= sessionEnd)
                Leave();
            else
                PlayOn();
        }
        randomState = RandomGenerator.Shared.State;
    }

    /// <summary>The current save, with the available squad lined up.</summary>
    public SaveData Save()
    {
        LineUp(features.Avatars.RaidGroup);
        return save;
    }

    void PlayOn()
    {
        // A player who keeps losing looks earlier for something else to do.
        if (Time >= nextVisit || (IsStuck && Time >= nextVisit - TimeBetweenVisits / 2))
        {
            VisitHouses();
            nextVisit = Time + TimeBetweenVisits;
        }
        Spend();
        if (!FightOthers())
            FightOnRoad();
    }

    /// <summary>The next session may be on another day.</summary>
    void Leave()
    {
        BeforeSleep();
        var next = schedule!.NextSession(Age);
        if (Math.Floor(next / PlaySchedule.Day) > today)
        {
            Ledger.CloseDay();
            Firsts.CloseDay(this);
            today = Math.Floor(next / PlaySchedule.Day);
        }
        var absence = next - Age;
        // The game's clock first, because a new day may have begun.
        Age = next;
        features.Update(absence);
        sessionEnd = Age + schedule.Session;
        nextVisit = Time;
    }

    /// <summary>Credits everything earned during the action to this source.</summary>
    T From<T>(string source, Func<T> deed)
    {
        var before = Ledger.Source;
        Ledger.Source = source;
        var result = deed();
        Ledger.Source = before;
        return result;
    }

    void Pass(double seconds)
    {
        Time += seconds;
        Age += seconds;
        features.Update(seconds);
    }

    /// <returns>False if the player can't afford it.</returns>
    bool Pay(CurrencyData price, Action deed)
    {
        if (!features.Currencies.Has(price))
            return false;
        features.Currencies.Remove(price, _ => deed());
        ProgressTimes.Add(Time);
        return true;
    }

    static (double Duration, double Begin) LongestGap(IEnumerable<double> times, double end) =>
        times.Prepend(0).Zip(times.Append(end), (before, next) => (next - before, before)).Max();
}
