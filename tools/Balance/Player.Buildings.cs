namespace Brindlefog.Balance;

// The buildings on the map: collects what they pay and buys what they sell.
public sealed partial class Player
{
    const float SecondsPerHouse = 5, SecondsPerFilm = 15;

    /// <summary>The most expensive place in a mine costs no more.</summary>
    const int TrophiesToKeep = 600;

    /// <summary>What the mines have yielded.</summary>
    public Dictionary<Building.ProductType, double> Harvested { get; } = [];

    /// <summary>Number of completed missions.</summary>
    public int Missions { get; private set; }

    public int ShardsOfReplicator { get; private set; }

    /// <summary>The daily quests at the end of each session, and whether they were done.</summary>
    public List<(string Quest, bool IsDone)[]> Lists { get; } = [];

    /// <summary>Number of completed steps in each weekly event.</summary>
    public Dictionary<WeeklyQuestType, int> Events { get; } = [];

    /// <summary>How often minions of each kind were given work.</summary>
    public Dictionary<(AvatarFaction, AvatarType), int> Workers { get; } = [];

    void VisitHouses()
    {
        if (schedule is null)
            return;
        Visit("arena", EndSeason);
        Visit("events", EndEvent);
        TakeRewards();
        Visit("wheel", VisitWheel);
        Visit("mines", VisitMines);
        Visit("tavern", VisitTavern);
        Visit("replicator", () => VisitReplicator(TimeSpan.FromSeconds(schedule.Session), isNight: false));
        Visit("guild", VisitGuild);
        Train();
        Equip();
        Visit("shop", VisitShop);
        Pass(SecondsPerHouse * Enum<MapBuilding>.Values.Count(features.MapUnlocks.IsBuildingUnlocked));
    }

    /// <summary>Minions of the squad have time for the replicator while the player is away.</summary>
    void BeforeSleep()
    {
        Lists.Add([.. features.DailyQuests.ActiveQuests.Select(quest => (quest.Data.Id, quest.IsCompleted))]);
        TakeRewards();
        Visit("mines", VisitMines);
        Visit("tavern", VisitTavern);
        Visit("replicator", () => VisitReplicator(TimeSpan.FromSeconds(schedule!.NextSession(Age) - Age), isNight: true));
    }

    /// <summary>Opens rewards at once, so that the ledger knows where they come from.</summary>
    void Visit(string house, Action look) => From(house, () =>
    {
        look();
        TakePresents();
        return true;
    });

    void TakeRewards()
    {
        Visit("quests of the day", TakeDailyRewards);
        Visit("quests of the week", TakeWeeklyRewards);
        Visit("achievements", () =>
        {
            foreach (var achievement in features.Achievements.Active)
                achievement.TryClaim();
        });
        Visit("archive", () =>
        {
            foreach (var family in features.Archive.Collections.Where(_ => features.MapUnlocks.IsArchiveUnlocked))
                family.Claim();
        });
    }

    void TakeDailyRewards()
    {
        if (!features.MapUnlocks.IsDailyQuestUnlocked)
            return;
        for (var place = 0; place < features.DailyQuests.ActiveQuests.Count; place++)
            features.DailyQuests.ClaimQuestReward(place);
        features.DailyQuests.ClaimCompletionReward();
    }

    void TakeWeeklyRewards()
    {
        var weekly = features.WeeklyQuests;
        for (var step = 0; step < weekly.Phases.Count && features.MapUnlocks.IsWeeklyQuestUnlocked; step++)
            weekly.TakeReward(step);
        if (weekly.State == WeeklyQuestState.QuestActive)
            Events[weekly.CurrentQuestType] = Enumerable.Range(0, weekly.Phases.Count).Count(step => weekly.StateOf(step) != WeeklyQuestRewardState.Locked);
    }

    void VisitWheel()
    {
        if (!features.MapUnlocks.IsDailySpinUnlocked)
            return;
        features.DailySpins.ClaimFreeSpin();
        TakePresents();
        while (features.Currencies.Spins > 0)
        {
            features.DailySpins.Spin(1, diamonds: 0, _ => ProgressTimes.Add(Time));
            TakePresents();
        }
    }

    /// <summary>Sends only minions outside the squad.</summary>
    void VisitTavern()
    {
        if (!features.MapUnlocks.IsTavernUnlocked)
            return;
        while (features.Tavern.FinishedMissions.FirstOrDefault() is { } mission)
        {
            mission.Claim();
            Missions++;
            ProgressTimes.Add(Time);
        }
        var idle = Idle();
        foreach (var mission in features.Tavern.Missions.Where(mission => !mission.IsStarted))
        {
            foreach (var chair in mission.Slots)
                if (idle.Find(chair.Accepts) is { } minion)
                {
                    chair.AddAvatar(minion);
                    idle.Remove(minion);
                }
            var party = mission.Party.ToList();
            mission.Start();
            if (mission.IsStarted)
            {
                party.ForEach(CountWorker);
                continue;
            }
            idle.AddRange(party);
            mission.CancelAssignments();
        }
    }

    /// <summary>
    /// Empties all mines, lets idle minions work, and buys what costs no more than two wins or a tenth of the gold, because minions cost
    /// money too.
    /// </summary>
    void VisitMines()
    {
        if (!features.MapUnlocks.IsDungeonUnlocked)
            return;
        // A worker may have grown and be needed in the squad.
        var best = Choose(minion => minion is { IsOnAMission: false, IsOnReplication: false });
        foreach (var slot in features.Dungeon.Buildings.SelectMany(room => room.Slots))
            if (slot.SlotAvatar is { } worker && best.Contains(worker.Avatar))
                slot.RemoveSlotAvatar();
        foreach (var room in features.Dungeon.Buildings.Where(room => room.IsUnlocked))
        {
            Harvested[room.Product] = Harvested.GetValueOrDefault(room.Product) + Harvest.Collect(room, features);
            while (!room.MaxProductionLevelReached && IsCheap(room.ProductionUpgradeCosts))
                Pay(room.ProductionUpgradeCosts, () => room.UpgradeProduction(1));
            while (!room.MaxStorageLevelReached && IsCheap(room.StorageUpgradeCosts))
                Pay(room.StorageUpgradeCosts, () => room.UpgradeStorage(1));
            foreach (var slot in room.Slots.Where(slot => slot.UnlockLevel <= room.Level))
            {
                if (!slot.IsUnlocked && !(IsSpare(slot.UnlockCost) && Pay(slot.UnlockCost, () => room.BuySlot(slot))))
                    continue;
                FindWorker(slot);
            }
        }
    }

    /// <summary>Assigns the idle minion with the highest bonus. Its place may have to be upgraded.</summary>
    void FindWorker(BuildingSlot slot)
    {
        var present = slot.GetCurrentProductionBonus();
        var better = Idle().Where(minion => slot.GetProductionBonusForAvatar(minion) > present).OrderByDescending(slot.GetProductionBonusForAvatar);
        foreach (var minion in better)
        {
            var missing = minion.Shards - slot.MaxCards;
            if (missing > 0 && (missing > slot.RemainingUpgrades || !Pay(slot.GetUpgradeCost(missing), () => slot.Upgrade(missing))))
                continue;
            slot.UpdateSlotAvatar(minion);
            CountWorker(minion);
            return;
        }
    }

    /// <summary>Copies minions for whom more shards lead to something. The squad has time only while the player is away.</summary>
    void VisitReplicator(TimeSpan time, bool isNight)
    {
        if (!features.MapUnlocks.IsReplicatorUnlocked)
            return;
        var (currencies, squad) = (features.Currencies, Squad);
        foreach (var chamber in features.Replicator.Slots)
        {
            if (chamber.IsFinished)
                ShardsOfReplicator += chamber.RewardCards;
            chamber.Claim();
            if (!chamber.IsUnlocked)
                Pay(chamber.UnlockCost, () => features.Replicator.BuySlot(chamber));
            if (!chamber.IsUnlocked || chamber.IsStarted)
                continue;
            var wanted = Minions.AllAvatars.Where(minion => minion.IsAvailable && minion.Shards < minion.ShardRequirement && squad.Contains(minion) == isNight).MaxBy(Worth);
            if (wanted is null)
                continue;
            var missing = wanted.Shards - chamber.MaxCards;
            if (missing > 0 && missing <= chamber.RemainingUpgrades)
                Pay(chamber.GetUpgradeCost(missing), () => chamber.Upgrade(missing));
            chamber.UpdateSlotAvatar(wanted);
            while (chamber.AddedSouls < chamber.MaxSpendAmount && chamber.Duration + features.Config.Replicator.DurationPerShard <= time && currencies.Has(Currency.Soul, chamber.AddedSouls + chamber.SoulsPerShard + SoulsToKeep))
                chamber.AddSoul();
            if (chamber.CanStart && currencies.Souls >= chamber.AddedSouls + SoulsToKeep && Pay(new(Currency.Soul, chamber.AddedSouls), chamber.Start))
                CountWorker(wanted);
        }
    }

    /// <summary>Takes what is free, and spends spare diamonds. All that the game asks for must be possible without this.</summary>
    void VisitShop()
    {
        if (!features.MapUnlocks.IsShopUnlocked)
            return;
        var shop = features.Shop;
        if (shop.CurrentDailySpecial is { CanBePurchased: true } free)
            free.Purchase();
        var saved = features.MapUnlocks.IsReplicatorUnlocked ? features.Replicator.Slots.Where(slot => !slot.IsUnlocked).Sum(slot => slot.UnlockCost.Diamonds) : long.MaxValue;
        foreach (var id in new[] { "com.tolvan.brindlefog.soulpass", "com.tolvan.brindlefog.portalpass", "minions-epic-1" })
            if (saved < long.MaxValue && shop.FindItem(id) is { } item && shop.IsPurchasable(item) && features.Currencies.Diamonds - item.Price >= saved)
                item.Purchase();
        // Trophies that no mine needs.
        if (shop.FindItem("diamonds-1") is { } diamonds && features.Currencies.Trophies > TrophiesToKeep + diamonds.Price)
            diamonds.Purchase();
    }

    /// <summary>Opens rewards one by one, as the game offers them.</summary>
    void TakePresents()
    {
        var rewards = features.Rewards;
        var before = CountMinions();
        for (rewards.Update(); rewards.AnyNextRewards; rewards.Update())
        {
            if (rewards.NextCurrencyReward is { } bundle)
                rewards.Reward(bundle);
            else if (rewards.NextShardRewardGeneration?.GenerateShard(Minions) is { } shards)
                rewards.Reward(shards);
            else if (rewards.NextArtefactRewardGeneration?.GenerateArtefact(features.Artefacts) is { } artefact)
                rewards.Reward(artefact);
            else if (rewards.NextEvolutionStoneReward is { } stones)
                TakeStones(stones);
            else if (rewards.NextTrapReward is { } trap)
                rewards.Reward(trap);
            else if (rewards.NextAdFreeReward is { } quiet)
                rewards.Reward(quiet);
            else if (rewards.NextProfileReward is { } picture)
                rewards.Reward(picture);
            else if (rewards.NextPassReward is { } pass)
                rewards.Reward(pass);
            ProgressTimes.Add(Time);
        }
        if (CountMinions() > before)
            Joinings.Add(Time);
    }

    /// <summary>Watches a film to draw again if the player has this colour and lacks another.</summary>
    void TakeStones(EvolutionStoneRewardGenerationData drawn)
    {
        var stones = drawn.GenerateEvolutionStone();
        if (drawn.Rerolls > 0 && features.Currencies.Has(stones) && Enum<Currency>.Values.Any(currency => currency >= Currency.EvolutionBlue && features.Currencies[currency] == 0))
        {
            Pass(SecondsPerFilm);
            features.Rewards.SetNextEvolutionStoneRewardRerolls(drawn.Rerolls - 1);
            stones = features.Rewards.NextEvolutionStoneReward!.GenerateEvolutionStone();
        }
        features.Rewards.Reward(stones);
    }

    /// <summary>Minions that neither fight nor work.</summary>
    List<IAvatar> Idle() => [.. Minions.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).Except(Squad)];

    void CountWorker(IAvatar minion) => Workers[(minion.Faction, minion.Type)] = Workers.GetValueOrDefault((minion.Faction, minion.Type)) + 1;

    bool IsCheap(CurrencyData price) => IsSpare(price) && price.Gold <= Math.Max(2 * Raid.CurrentStage.CurrencyReward.Gold, features.Currencies.Gold / 10);

    /// <summary>Portals are kept for the way back after a reset, evolution stones for skills.</summary>
    bool IsSpare(CurrencyData price) => features.Currencies.Has(price)
        && (price.Portals == 0 || features.Currencies.Portals - price.Portals >= PortalsForRoad)
        && (price.EvolutionBlue + price.EvolutionYellow + price.EvolutionRed == 0
            || Squad.All(minion => minion.EvolutionSpecial is { EvolutionSpecial1HasNextUpgrade: false, EvolutionSpecial2HasNextUpgrade: false }));
}
