namespace Brindlefog.Balance;

/// <summary>
/// Fights the main raid, takes the best minions, and spends what comes in on them as the taste says. The rules are those of the game;
/// only waiting for screens and fingers is estimated.
/// </summary>
public sealed partial class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerUpgrade = 1;

    /// <summary>So much somebody plays in a day, in seconds; the rest of it is spent away.</summary>
    public const double Evening = 3 * 3600;

    const double Away = 24 * 3600 - Evening;

    readonly Taste taste;
    readonly bool hasNights;
    readonly Battleground ground;
    readonly RandomGenerator chance;
    readonly Features game;
    readonly SaveData save = new();

    double slept;

    /// <param name="hasNights">Whether the game goes on while the player is away, and the mines are used. Else there is nothing but play.</param>
    /// <param name="begin">When the first day begins.</param>
    public Player(ConfigData config, int seed, Taste taste = Taste.Sensible, bool hasNights = false, DateTime? begin = null)
    {
        var start = begin ?? new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        (this.taste, this.hasNights) = (taste, hasNights);
        chance = new(seed);
        ground = new(chance);
        game = new(config, save, FeatureSurroundings.Offline(new Views()) with { Chance = chance, Now = () => start.AddSeconds(Time + slept) });
        game.Begin();
    }

    public Avatars Minions => game.Avatars;

    public Raid Raid => game.Raids.MainRaid;

    /// <summary>At which stage of the road, and when, the player started over.</summary>
    public List<(int Stage, double Time)> Resets { get; } = [];

    /// <summary>So many missions have been paid.</summary>
    public int Missions { get; private set; }

    /// <summary>Time in the game, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>How often each stage was lost before it was won.</summary>
    public Dictionary<int, int> Losses { get; } = [];

    /// <summary>When each upgrade was bought.</summary>
    public List<double> Purchases { get; } = [];

    /// <summary>When each minion has evolved.</summary>
    public List<double> Evolutions { get; } = [];

    /// <summary>When each minion has joined.</summary>
    public List<double> Joinings { get; } = [];

    /// <summary>The longest time without anything to buy.</summary>
    public double LongestWait => LongestGap(Purchases, Time);

    /// <summary>The longest time until then in which nobody joined or evolved.</summary>
    public double LongestRoutine(double end) => LongestGap(Joinings.Concat(Evolutions).Where(time => time < end).Order(), end);

    public double GoldOfFights { get; private set; }

    public double GoldOfMine { get; private set; }

    public int ShardsOfReplicator { get; private set; }

    public int MineLevel => game.Dungeon.Buildings[0].Level;

    public int Fights { get; private set; }

    public int Timeouts { get; private set; }

    /// <summary>In seconds of the fights' own time.</summary>
    public double TimeInFights { get; private set; }

    public IReadOnlyList<IAvatar> Squad =>
        [.. Minions.AllAvatars.Where(minion => minion.IsRecruitable).OrderByDescending(Worth)
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(game.Config.SquadSize / 2))
            .OrderByDescending(Worth).Take(game.Config.SquadSize)];

    public void PlayUntil(double time)
    {
        while (Time < time && !Raid.IsFinished)
        {
            if (hasNights)
                VisitMines();
            Spend();
            Fight();
            SleepWhenTired();
        }
    }

    /// <summary>
    /// The same with all that the tavern and the altar offer: whoever has time is sent away, and where the road doesn't go on any
    /// more, further than ever, the player starts over.
    /// </summary>
    /// <param name="time">In the game, in seconds.</param>
    /// <param name="patience">So many losses in a row are enough.</param>
    public void PlayOnUntil(double time, int patience)
    {
        for (var losses = 0; Time < time && !Raid.IsFinished;)
        {
            SleepWhenTired();
            if (hasNights)
                VisitMines();
            VisitQuests();
            Spend();
            losses = Fight() ? 0 : losses + 1;
            if (losses < patience || !game.MapUnlocks.IsResetUnlocked || game.Reset.ExpectedGoldBoost <= game.Reset.GoldBoost)
                continue;
            Resets.Add((Raid.CurrentStage.Level, Time));
            game.Reset.Perform();
            losses = 0;
        }
    }

    /// <summary>What the game would save now, with those in the squad who fight and have time.</summary>
    public SaveData Save()
    {
        game.Avatars.RaidGroup.RemoveAll();
        foreach (var minion in Squad.Where(minion => minion.IsAvailable))
            Formation.Place(minion, game.Avatars.RaidGroup);
        return save;
    }

    /// <summary>The part of so many arena fights that the present squad wins.</summary>
    public double WinsAgainst(IReadOnlyList<PublicGameData> squads, int fights) => Enumerable.Range(0, fights).Average(fight =>
    {
        var group = new AvatarGroupData();
        var squad = Squad;
        foreach (var minion in squad)
            Formation.Place(minion, group);
        var enemies = game.Avatars.SquadFromGameData(squads[fight % squads.Count], isPlayer: false);
        return Simulation.Run(ground, game.SquadGenerator.Generate(squad, group, true), enemies, game.Arena.MaxFightDuration).BattleResult.IsPlayerWinner ? 1.0 : 0;
    });

    public bool Fight()
    {
        var raids = game.Raids;
        var stage = Raid.CurrentStage;
        var group = new AvatarGroupData();
        var squad = Squad;
        foreach (var minion in squad)
            Formation.Place(minion, group);
        var own = game.SquadGenerator.Generate(squad, group, true);
        foreach (var fighter in own.Members)
            fighter.DamageTaken += (_, blow) => CountBlow(blow);
        var fight = Simulation.Run(ground, own, stage.EnemySquad, raids.MaxFightDuration);

        var isWon = fight.BattleResult.IsPlayerWinner;
        var length = raids.MaxFightDuration - fight.Duration;
        Pass(length / BattleSpeed + SecondsAroundFight);
        TimeInFights += length;
        Fights++;
        Timeouts += fight.BattleResult.IsTimeout ? 1 : 0;
        CountFight(fight);
        if (!isWon)
        {
            Losses[stage.Level] = Losses.GetValueOrDefault(stage.Level) + 1;
            game.Currencies.Gold += (long)(stage.CurrencyReward.Gold * raids.CoinMultiplierLostBattle);
            return false;
        }
        game.Currencies.Add(stage.CurrencyReward);
        GoldOfFights += stage.CurrencyReward.Gold;
        game.Dungeon.IncreaseUnlockProgressForAllBuildings(1);
        if (stage.GetShardPackReward(Raid.MaxStageIndex) is { } pack && Minions.GetPackContent(pack) is { Count: > 0 } content)
        {
            var before = Minions.AllAvatars.Count(minion => minion.IsRecruitable);
            Minions.GainSpecificShard(content[chance.Range(0, content.Count)].ShardId, pack.Amount);
            if (Minions.AllAvatars.Count(minion => minion.IsRecruitable) > before)
                Joinings.Add(Time);
        }
        stage.Complete();
        return true;
    }

    /// <summary>Evolves who can, and then buys what is wanted most as long as the purse allows it.</summary>
    public void Spend()
    {
        foreach (var minion in Minions.AllAvatars.OrderByDescending(Worth))
            if (minion.CanEvolve && game.Currencies.Has(minion.EvolutionUpgradeCost))
            {
                game.Currencies.Remove(minion.EvolutionUpgradeCost, _ => minion.Evolve(1));
                Evolutions.Add(Time);
            }
        while (Offers().OrderBy(offer => offer.Urgency).FirstOrDefault(offer => game.Currencies.Has(offer.Price)) is { } best)
        {
            game.Currencies.Remove(best.Price, _ => best.Buy());
            Purchases.Add(Time);
            Pass(SecondsPerUpgrade);
        }
    }

    /// <summary>Those of the squad stay at home.</summary>
    void SendMissions()
    {
        if (!game.MapUnlocks.IsTavernUnlocked)
            return;
        while (game.Tavern.FinishedMissions.FirstOrDefault() is { } mission)
        {
            mission.Claim();
            Missions++;
        }
        TakePresents();

        var idle = Minions.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).Except(Squad).ToList();
        foreach (var mission in game.Tavern.Missions.Where(mission => !mission.IsStarted))
        {
            foreach (var chair in mission.Slots)
                if (idle.Find(chair.Accepts) is { } minion)
                {
                    chair.AddAvatar(minion);
                    idle.Remove(minion);
                }
            mission.Start();
            if (mission.IsStarted)
                continue;
            idle.AddRange(mission.Party);
            mission.CancelAssignments();
        }
    }

    /// <summary>
    /// Empties all stores, has those work who don't fight, and buys for the gold mine what costs no more than two wins: there are
    /// minions to pay for.
    /// </summary>
    void VisitMines()
    {
        if (!game.MapUnlocks.IsDungeonUnlocked)
            return;
        var purse = game.Currencies;
        foreach (var room in game.Dungeon.Buildings.Where(room => room.IsUnlocked))
        {
            var amount = Harvest.Collect(room, game);
            if (room.Makes != Building.Yield.Gold)
                continue;
            GoldOfMine += amount;
            while (!room.MaxProductionLevelReached && IsCheap(room.ProductionUpgradeCosts))
                purse.Remove(room.ProductionUpgradeCosts, _ => room.UpgradeProduction(1));
            while (!room.MaxStorageLevelReached && IsCheap(room.StorageUpgradeCosts))
                purse.Remove(room.StorageUpgradeCosts, _ => room.UpgradeStorage(1));
            foreach (var slot in room.Slots.Where(slot => slot.UnlockLevel <= room.Level && !slot.HasMinion))
            {
                // Event raids pay the trophies for the others within some days.
                room.BuySlot(slot);
                slot.Upgrade(Math.Min(slot.RemainingUpgrades, (int)(slept / Away) * 5));
                if (Minions.AllAvatars.Except(Squad).Where(minion => minion.IsRecruitable && minion.Shards <= slot.MaxCards).MaxBy(slot.GetProductionBonusForAvatar) is { } idle)
                    slot.UpdateSlotAvatar(idle);
            }
        }
    }

    /// <summary>
    /// Has those copied to whom more shards lead to something. Those of the squad have time only at night, when the player sleeps as
    /// well.
    /// </summary>
    void VisitReplicator(bool isNight)
    {
        if (!game.MapUnlocks.IsReplicatorUnlocked)
            return;
        var (purse, squad, time) = (game.Currencies, Squad, TimeSpan.FromSeconds(isNight ? Away : Evening));
        foreach (var chamber in game.Replicator.Slots)
        {
            if (chamber.IsFinished)
                ShardsOfReplicator += chamber.RewardCards;
            chamber.Claim();
            if (!chamber.IsUnlocked && purse.Has(chamber.UnlockCost))
                purse.Remove(chamber.UnlockCost, _ => game.Replicator.BuySlot(chamber));
            if (!chamber.IsUnlocked || chamber.IsStarted)
                continue;
            var wanted = Minions.AllAvatars.Where(minion => minion.IsAvailable && minion.Shards < minion.ShardRequirement && squad.Contains(minion) == isNight).MaxBy(Worth);
            if (wanted is null)
                continue;
            var missing = wanted.Shards - chamber.MaxCards;
            if (missing > 0 && missing <= chamber.RemainingUpgrades && purse.Has(chamber.GetUpgradeCost(missing)))
                purse.Remove(chamber.GetUpgradeCost(missing), _ => chamber.Upgrade(missing));
            chamber.UpdateSlotAvatar(wanted);
            while (chamber.AddedSouls < chamber.MaxSpendAmount && chamber.Duration + game.Config.Replicator.DurationPerShard <= time && purse.Has(Currency.Soul, chamber.AddedSouls + chamber.SoulsPerShard))
                chamber.AddSoul();
            if (chamber.CanStart && purse.Has(Currency.Soul, chamber.AddedSouls))
                purse.Remove(Currency.Soul, chamber.AddedSouls, _ => chamber.Start());
        }
        TakePresents();
    }

    void TakePresents()
    {
        var presents = game.Save.Rewards;
        foreach (var bundle in presents.CurrencyRewards)
            game.Currencies.Add(bundle);
        foreach (var shard in presents.ShardRewards.Select(reward => reward.GenerateShard(Minions)).OfType<ShardData>())
            Minions.GainSpecificShard(shard.ShardId, shard.Amount);
        foreach (var artefact in presents.ArtefactRewards.Select(reward => reward.GenerateArtefact(game.Artefacts)).OfType<ArtefactData>())
            game.Artefacts.GainArtefact(artefact);
        foreach (var trap in presents.TrapRewards)
            game.Traps.GainTrap(trap);
        presents.CurrencyRewards.Clear();
        presents.ShardRewards.Clear();
        presents.ArtefactRewards.Clear();
        presents.TrapRewards.Clear();
    }

    bool IsCheap(CurrencyData price) => game.Currencies.Has(price) && price.Gold <= 2 * Raid.CurrentStage.CurrencyReward.Gold;

    /// <summary>What somebody is worth once it has caught up, which is cheap; but nobody likes to start anew for nothing.</summary>
    static double Worth(IAvatar minion) => Math.Pow(1.6, minion.EvolutionLevel) * (1 + minion.Power / 2000.0) * minion.Rarity switch
    {
        Rarity.Epic => 1.35,
        Rarity.Rare => 1.15,
        _ => 1,
    };

    static double LongestGap(IEnumerable<double> times, double end) =>
        times.Prepend(0).Zip(times.Append(end), (before, next) => next - before).Max();

    IEnumerable<Offer> Offers()
    {
        // How much later than attack and health the others are bought, in levels, and how many levels count as one.
        var (special, speed, speedLevels) = taste switch
        {
            Taste.Cheapest => (0, 0, 1),
            Taste.Speed => (2, 0, 2),
            _ => (2, 4, 1),
        };
        foreach (var minion in Squad)
        {
            if (!minion.MaxAttackUpgradeLevelReached)
                yield return new(minion.AttackUpgradeLevel, minion.AttackUpgradeCosts, () => minion.UpgradeAttack(1));
            if (!minion.MaxHealthUpgradeLevelReached)
                yield return new(minion.HealthUpgradeLevel, minion.HealthUpgradeCosts, () => minion.UpgradeHealth(1));
            if (!minion.MaxSpecialUpgradeLevelReached)
                yield return new(minion.SpecialUpgradeLevel + special, minion.SpecialUpgradeCosts, () => minion.UpgradeSpecial(1));
            if (!minion.MaxSpeedUpgradeLevelReached)
                yield return new(minion.SpeedUpgradeLevel / (double)speedLevels + speed, minion.SpeedUpgradeCosts, () => minion.UpgradeSpeed(1));
        }
    }

    void SleepWhenTired()
    {
        if (!hasNights || Time <= (Math.Round(slept / Away) + 1) * Evening)
            return;
        WriteList();
        VisitReplicator(isNight: true);
        slept += Away;
        game.Update(Away);
        VisitReplicator(isNight: false);
    }

    void Pass(double seconds)
    {
        Time += seconds;
        game.Update(seconds);
    }

    sealed record Offer(double Urgency, CurrencyData Price, Action Buy);
}
