namespace Brindlefog.Balance;

/// <summary>
/// Plays the whole game: fights, takes the best minions, spends what comes in on them as the taste says, and looks after all houses on
/// the map. The rules are those of the game; only waiting for screens and fingers is estimated.
/// </summary>
public sealed partial class Player
{
    /// <summary>Until all houses are visited again, in seconds of play.</summary>
    const double TimeBetweenVisits = 600;

    readonly Taste taste;
    readonly Habit? habit;
    readonly Rivals? rivals;
    readonly Battleground ground;
    readonly RandomGenerator chance;
    readonly Features game;
    readonly SaveData save = new();

    double sessionEnd, nextVisit, today;
    RandomState luck;

    /// <param name="habit">Without one there is nothing but the main raid, without an end.</param>
    /// <param name="begin">When the first day begins.</param>
    /// <param name="rivals">Without them there are no rankings and no arena.</param>
    public Player(ConfigData config, int seed, Taste taste = Taste.Sensible, Habit? habit = null, DateTime? begin = null, Rivals? rivals = null)
    {
        var start = begin ?? new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        (this.taste, this.habit, this.rivals) = (taste, habit, rivals);
        chance = new(seed);
        ground = new(chance);
        luck = new RandomGenerator(seed).State;
        sessionEnd = habit?.Session ?? double.PositiveInfinity;
        game = new(config, save, FeatureSurroundings.Offline(new Desk()) with { Chance = chance, Now = () => start.AddSeconds(Age) });
        game.Begin();
        Ledger = new(game.Currencies);
    }

    public Habit? Habit => habit;

    public Features Game => game;

    public Avatars Minions => game.Avatars;

    public Raid Raid => game.Raids.MainRaid;

    public Ledger Ledger { get; }

    public Firsts Firsts { get; } = new();

    /// <summary>Time in the game, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>Since the game was started first, in seconds.</summary>
    public double Age { get; private set; }

    /// <summary>When each upgrade was bought.</summary>
    public List<double> Purchases { get; } = [];

    /// <summary>When each minion has evolved.</summary>
    public List<double> Evolutions { get; } = [];

    /// <summary>When each minion has joined.</summary>
    public List<double> Joinings { get; } = [];

    /// <summary>When anything was done that was worth doing: something bought, a stage won for the first time in this round, a fight won in the arena, or something received.</summary>
    public List<double> Deeds { get; } = [];

    /// <summary>The longest time of play without anything to buy.</summary>
    public double LongestWait => LongestGap(Purchases, Time).Duration;

    /// <summary>The longest time of play without anything worth doing, and the new stage that stood in the way then.</summary>
    public (double Duration, int Stage) LongestPause
    {
        get
        {
            var (duration, begin) = LongestGap(Deeds, Time);
            return (duration, Records.TakeWhile(record => record.Time <= begin).LastOrDefault().Stage + 1);
        }
    }

    /// <summary>How long each new stage of the main road has stood in the way, the worst first; the last one still does.</summary>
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

    /// <summary>The longest time until then in which nobody joined or evolved.</summary>
    public double LongestRoutine(double end) => LongestGap(Joinings.Concat(Evolutions).Where(time => time < end).Order(), end).Duration;

    public IReadOnlyList<IAvatar> Squad => Choose(minion => minion.IsAvailable);

    /// <summary>Fights on the main raid without a look at anything else.</summary>
    public void PlayUntil(double time)
    {
        while (Time < time && !Raid.IsFinished)
        {
            Spend();
            Fight();
        }
    }

    /// <summary>Lives with the game, until it is asked for the first time and says so.</summary>
    public void LiveUntil(Func<bool> isEnough)
    {
        // The game draws some things from a generator that each thread has for itself.
        RandomGenerator.Shared.State = luck;
        while (!isEnough())
        {
            if (Age >= sessionEnd)
                Leave();
            else
                PlayOn();
        }
        luck = RandomGenerator.Shared.State;
    }

    /// <summary>What the game would save now, with those in the squad who fight and have time.</summary>
    public SaveData Save()
    {
        LineUp(game.Avatars.RaidGroup);
        return save;
    }

    void PlayOn()
    {
        // Nobody loses for ten minutes on end without a look at what else there is.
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
        var next = habit!.NextSession(Age);
        if (Math.Floor(next / Habit.Day) > today)
        {
            Ledger.CloseDay();
            Firsts.CloseDay(this);
            today = Math.Floor(next / Habit.Day);
        }
        var absence = next - Age;
        // The game's clock first: a new day has begun when somebody comes.
        Age = next;
        game.Update(absence);
        sessionEnd = Age + habit.Session;
        nextVisit = Time;
    }

    /// <summary>Whatever comes in during the deed comes from there.</summary>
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
        game.Update(seconds);
    }

    /// <returns>Whether the purse was full enough.</returns>
    bool Pay(CurrencyData price, Action deed)
    {
        if (!game.Currencies.Has(price))
            return false;
        game.Currencies.Remove(price, _ => deed());
        Deeds.Add(Time);
        return true;
    }

    static (double Duration, double Begin) LongestGap(IEnumerable<double> times, double end) =>
        times.Prepend(0).Zip(times.Append(end), (before, next) => (next - before, before)).Max();
}
