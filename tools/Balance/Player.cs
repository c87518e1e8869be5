namespace Brindlefog.Balance;

/// <summary>
/// A player with some sense: fights the main raid, takes the best minions, and spends what comes in on whatever lags behind. The
/// rules are those of the game; only waiting for screens and fingers is estimated.
/// </summary>
public sealed class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerUpgrade = 1;

    readonly ConfigData config;
    readonly Battleground ground;
    readonly SquadGenerator squads;
    readonly RandomGenerator chance;
    readonly Raids raids;
    CurrencyData purse;

    public Player(ConfigData config, RaidsConfig raidsConfig, int seed)
    {
        this.config = config;
        chance = new(seed);
        ground = new(chance);
        purse = config.Currency.StartCurrency.Clone();
        var generator = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        squads = new(generator, ground);
        Minions = new(new(), new(), new PublicGameData(), new(), generator, squads, () => config.SquadSize, () => Battleground.PositionSlotCount, () => false);
        Minions.GainSpecificShard(generator.NameToShardId("Nibknuckle", 0), 5);
        Minions.GainSpecificShard(generator.NameToShardId("Tonka", 0), 5);
        raids = new(raidsConfig, new RaidsData(), new(raidsConfig, squads), () => new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc));
    }

    public Avatars Minions { get; }

    public Raid Raid => raids.MainRaid;

    /// <summary>Time in the game, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>How often each stage was lost before it was won.</summary>
    public Dictionary<int, int> Losses { get; } = [];

    /// <summary>When each upgrade was bought.</summary>
    public List<double> Purchases { get; } = [];

    /// <summary>The longest time without anything to buy.</summary>
    public double LongestWait => Purchases.Prepend(0).Zip(Purchases.Append(Time), (before, next) => next - before).Max();

    public int Fights { get; private set; }

    public int Timeouts { get; private set; }

    /// <summary>In seconds of the fights' own time.</summary>
    public double TimeInFights { get; private set; }

    public IReadOnlyList<IAvatar> Squad =>
        [.. Minions.AllAvatars.Where(minion => minion.IsRecruitable).OrderByDescending(Worth)
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(config.SquadSize / 2))
            .OrderByDescending(Worth).Take(config.SquadSize)];

    public void PlayUntil(double time)
    {
        while (Time < time && !Raid.IsFinished)
        {
            Spend();
            Fight();
        }
    }

    public bool Fight()
    {
        var stage = Raid.CurrentStage;
        var group = new AvatarGroupData();
        var squad = Squad;
        foreach (var minion in squad)
            Formation.Place(minion, group);
        var fight = Simulation.Run(ground, squads.Generate(squad, group, true), stage.EnemySquad, raids.MaxFightDuration);

        var isWon = fight.BattleResult.IsPlayerWinner;
        var length = raids.MaxFightDuration - fight.Duration;
        Time += length / BattleSpeed + SecondsAroundFight;
        TimeInFights += length;
        Fights++;
        Timeouts += fight.BattleResult.IsTimeout ? 1 : 0;
        if (!isWon)
        {
            Losses[stage.Level] = Losses.GetValueOrDefault(stage.Level) + 1;
            purse.Gold += (long)(stage.CurrencyReward.Gold * raids.CoinMultiplierLostBattle);
            return false;
        }
        purse += stage.CurrencyReward;
        if (stage.GetShardPackReward(Raid.MaxStageIndex) is { } pack && Minions.GetPackContent(pack) is { Count: > 0 } content)
            Minions.GainSpecificShard(content[chance.Range(0, content.Count)].ShardId, pack.Amount);
        stage.Complete();
        return true;
    }

    /// <summary>Evolves who can, and then raises the lowest stat in the squad as long as the purse allows it.</summary>
    public void Spend()
    {
        foreach (var minion in Minions.AllAvatars.OrderByDescending(Worth))
            if (minion.CanEvolve && Pay(minion.EvolutionUpgradeCost))
                minion.Evolve(1);
        while (Offers().OrderBy(offer => offer.Urgency).FirstOrDefault(offer => CanPay(offer.Price)) is { } best && Pay(best.Price))
        {
            best.Buy();
            Purchases.Add(Time);
            Time += SecondsPerUpgrade;
        }
    }

    /// <summary>What somebody is worth once it has caught up, which is cheap; but nobody likes to start anew for nothing.</summary>
    static double Worth(IAvatar minion) => Math.Pow(1.6, minion.EvolutionLevel) * (1 + minion.Power / 2000.0) * minion.Rarity switch
    {
        Rarity.Epic => 1.35,
        Rarity.Rare => 1.15,
        _ => 1,
    };

    IEnumerable<Offer> Offers()
    {
        foreach (var minion in Squad)
        {
            if (!minion.MaxAttackUpgradeLevelReached)
                yield return new(minion.AttackUpgradeLevel, minion.AttackUpgradeCosts, () => minion.UpgradeAttack(1));
            if (!minion.MaxHealthUpgradeLevelReached)
                yield return new(minion.HealthUpgradeLevel, minion.HealthUpgradeCosts, () => minion.UpgradeHealth(1));
            if (!minion.MaxSpecialUpgradeLevelReached)
                yield return new(minion.SpecialUpgradeLevel + 2, minion.SpecialUpgradeCosts, () => minion.UpgradeSpecial(1));
            if (!minion.MaxSpeedUpgradeLevelReached)
                yield return new(minion.SpeedUpgradeLevel * 3 + 5, minion.SpeedUpgradeCosts, () => minion.UpgradeSpeed(1));
        }
    }

    bool CanPay(CurrencyData price) =>
        Enum.GetValues<Currency>().All(currency => purse.GetAmount(currency) >= price.GetAmount(currency));

    bool Pay(CurrencyData price)
    {
        if (!CanPay(price))
            return false;
        purse -= price;
        return true;
    }

    sealed record Offer(double Urgency, CurrencyData Price, Action Buy);
}
