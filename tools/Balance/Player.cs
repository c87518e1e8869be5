namespace Brindlefog.Balance;

/// <summary>
/// A simulated player of the whole game, who fights, picks the best minions, buys upgrades and uses all buildings. The rules are the
/// game's own. Only the time for screens and clicks is estimated.
/// </summary>
public sealed partial class Player
{
    /// <summary>Seconds of play between two visits to all buildings.</summary>
    const double TimeBetweenVisits = 600;

    readonly SpendingStrategy strategy;
    readonly PlaySchedule? schedule;
    readonly Rivals? rivals;
    readonly Battleground ground;
    readonly RandomGenerator random;
    readonly Features features;
    readonly SaveData save = new();

    double sessionEnd, nextVisit, currentDay;
    RandomState randomState;

    /// <param name="schedule">Null for a player who only fights on the main raid and never takes a break.</param>
    /// <param name="begin">Start of the first day.</param>
    /// <param name="rivals">Null for no rankings and no arena.</param>
    public Player(
        ConfigData config, int seed, SpendingStrategy strategy = SpendingStrategy.Sensible,
        PlaySchedule? schedule = null, DateTime? begin = null, Rivals? rivals = null)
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
    public List<double> PurchaseTimes { get; } = [];

    /// <summary>Seconds of play at which minions evolved.</summary>
    public List<double> EvolutionTimes { get; } = [];

    /// <summary>Seconds of play at which minions joined.</summary>
    public List<double> JoinTimes { get; } = [];

    /// <summary>
    /// Seconds of play at which something worthwhile happened: a purchase, a stage won for the first time since the last reset, a win in the
    /// arena, or a reward.
    /// </summary>
    public List<double> ProgressTimes { get; } = [];

    /// <summary>The most seconds of play between two upgrades.</summary>
    public double LongestWait => FindLongestGap(PurchaseTimes, Time).Duration;

    /// <summary>The most seconds of play without anything worthwhile, and the new stage that was next then.</summary>
    public (double Duration, int Stage) LongestPause
    {
        get
        {
            var (duration, begin) = FindLongestGap(ProgressTimes, Time);
            return (duration, Records.TakeWhile(record => record.Time <= begin).LastOrDefault().Stage + 1);
        }
    }

    /// <summary>For each new stage of the main road, how many seconds of play it has taken to win it, or has taken so far. Longest first.</summary>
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

    /// <summary>The most seconds of play without a new or evolved minion.</summary>
    /// <param name="end">Only the time before this counts, in seconds of play.</param>
    public double LongestRoutine(double end) => FindLongestGap(JoinTimes.Concat(EvolutionTimes).Where(time => time < end).Order(), end).Duration;

    public IReadOnlyList<IAvatar> Squad => ChooseSquad(minion => minion.IsAvailable);

    /// <summary>Only fights on the main raid.</summary>
    public void PlayUntil(double time) => WithOwnRandomState(() =>
    {
        while (Time < time && !Raid.IsFinished)
        {
            Spend();
            Fight();
        }
    });

    /// <summary>Uses the whole game until the condition holds.</summary>
    public void LiveUntil(Func<bool> isDone) => WithOwnRandomState(() =>
    {
        while (!isDone())
        {
            if (Age >= sessionEnd)
                EndSession();
            else
                PlayNextAction();
        }
    });

    /// <summary>The current save, with the available squad lined up.</summary>
    public SaveData Save()
    {
        FormSquad(features.Avatars.RaidGroup);
        return save;
    }

    /// <summary>
    /// The game draws some random numbers from a generator that belongs to the thread. Other players use the same threads, so each keeps a
    /// state of his own. Otherwise no simulation could be repeated.
    /// </summary>
    void WithOwnRandomState(Action play)
    {
        RandomGenerator.Shared.State = randomState;
        play();
        randomState = RandomGenerator.Shared.State;
    }

    void PlayNextAction()
    {
        // A player who is stuck visits the buildings earlier.
        if (Time >= nextVisit || (IsStuck && Time >= nextVisit - TimeBetweenVisits / 2))
        {
            VisitBuildings();
            nextVisit = Time + TimeBetweenVisits;
        }
        Spend();
        if (!TrySideFightIfDue())
            FightOnRoad();
    }

    /// <summary>Continues at the beginning of the next session, which may be on another day.</summary>
    void EndSession()
    {
        PrepareForAbsence();
        var next = schedule!.NextSession(Age);
        if (Math.Floor(next / PlaySchedule.Day) > currentDay)
        {
            Ledger.CloseDay();
            Firsts.CloseDay(this);
            currentDay = Math.Floor(next / PlaySchedule.Day);
        }
        var absence = next - Age;
        // Advance the game's clock first, because the update has to know that a new day has begun.
        Age = next;
        features.Update(absence);
        sessionEnd = Age + schedule.Session;
        nextVisit = Time;
    }

    /// <summary>Credits everything earned during the action to this source.</summary>
    T WithSource<T>(string source, Func<T> action)
    {
        var previousSource = Ledger.Source;
        Ledger.Source = source;
        var result = action();
        Ledger.Source = previousSource;
        return result;
    }

    void PassTime(double seconds)
    {
        Time += seconds;
        Age += seconds;
        features.Update(seconds);
    }

    /// <returns>False if the player can't afford it.</returns>
    bool TryPay(CurrencyData price, Action buy)
    {
        if (!features.Currencies.Has(price))
            return false;
        features.Currencies.Remove(price, _ => buy());
        ProgressTimes.Add(Time);
        return true;
    }

    static (double Duration, double Begin) FindLongestGap(IEnumerable<double> times, double end) =>
        times.Prepend(0).Zip(times.Append(end), (previous, next) => (next - previous, previous)).Max();
}
