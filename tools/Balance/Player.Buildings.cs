namespace Brindlefog.Balance;

// The buildings on the map: collects what they pay and buys what they sell.
public sealed partial class Player
{
    const float SecondsPerBuilding = 5, SecondsPerFilm = 15;

    /// <summary>The price of the most expensive slot in a mine.</summary>
    const int TrophiesToKeep = 600;

    /// <summary>What the rooms of the mines have produced.</summary>
    public Dictionary<Building.ProductType, double> Harvested { get; } = [];

    /// <summary>Number of completed missions.</summary>
    public int Missions { get; private set; }

    public int ShardsOfReplicator { get; private set; }

    /// <summary>The daily quests at the end of each session, and whether they were done.</summary>
    public List<(string Quest, bool IsDone)[]> DailyQuestLists { get; } = [];

    /// <summary>Number of completed steps in each weekly event.</summary>
    public Dictionary<WeeklyQuestType, int> WeeklyQuestSteps { get; } = [];

    /// <summary>How often minions of each kind were given work.</summary>
    public Dictionary<(AvatarFaction, AvatarType), int> Workers { get; } = [];

    void VisitBuildings()
    {
        if (schedule is null)
            return;
        Visit("arena", EndSeason);
        Visit("events", EndEvent);
        ClaimRewards();
        Visit("wheel", VisitWheel);
        Visit("mines", VisitMines);
        Visit("tavern", VisitTavern);
        Visit("replicator", () => VisitReplicator(TimeSpan.FromSeconds(schedule.Session), isNight: false));
        Visit("guild", VisitGuild);
        BuySkills();
        Equip();
        Visit("shop", VisitShop);
        PassTime(SecondsPerBuilding * Enum<MapBuilding>.Values.Count(features.MapUnlocks.IsBuildingUnlocked));
    }

    /// <summary>Also puts minions of the squad into the replicator, because they don't fight while the player is away.</summary>
    void PrepareForAbsence()
    {
        DailyQuestLists.Add([.. features.DailyQuests.ActiveQuests.Select(quest => (quest.Data.Id, quest.IsCompleted))]);
        ClaimRewards();
        Visit("mines", VisitMines);
        Visit("tavern", VisitTavern);
        Visit("replicator", () => VisitReplicator(TimeSpan.FromSeconds(schedule!.NextSession(Age) - Age), isNight: true));
    }

    /// <summary>Opens rewards at once, so that they are credited to this source.</summary>
    void Visit(string source, Action visit) => WithSource(source, () =>
    {
        visit();
        OpenRewards();
        return true;
    });

    void ClaimRewards()
    {
        Visit("quests of the day", ClaimDailyQuests);
        Visit("quests of the week", ClaimWeeklyQuests);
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

    void ClaimDailyQuests()
    {
        if (!features.MapUnlocks.IsDailyQuestUnlocked)
            return;
        for (var index = 0; index < features.DailyQuests.ActiveQuests.Count; index++)
            features.DailyQuests.ClaimQuestReward(index);
        features.DailyQuests.ClaimCompletionReward();
    }

    void ClaimWeeklyQuests()
    {
        var weekly = features.WeeklyQuests;
        for (var step = 0; step < weekly.Phases.Count && features.MapUnlocks.IsWeeklyQuestUnlocked; step++)
            weekly.TakeReward(step);
        if (weekly.State == WeeklyQuestState.QuestActive)
        {
            WeeklyQuestSteps[weekly.CurrentQuestType] =
                Enumerable.Range(0, weekly.Phases.Count).Count(step => weekly.StateOf(step) != WeeklyQuestRewardState.Locked);
        }
    }

    void VisitWheel()
    {
        if (!features.MapUnlocks.IsDailySpinUnlocked)
            return;
        features.DailySpins.ClaimFreeSpin();
        OpenRewards();
        while (features.Currencies.Spins > 0)
        {
            features.DailySpins.Spin(1, diamonds: 0, _ => ProgressTimes.Add(Time));
            OpenRewards();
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
        var idle = GetIdleMinions();
        foreach (var mission in features.Tavern.Missions.Where(mission => !mission.IsStarted))
        {
            foreach (var slot in mission.Slots)
                if (idle.Find(slot.Accepts) is { } minion)
                {
                    slot.AddAvatar(minion);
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
    /// Empties all mines, lets idle minions work there, and buys upgrades that cost no more than two wins pay or a tenth of the gold. The
    /// rest is for the minions.
    /// </summary>
    void VisitMines()
    {
        if (!features.MapUnlocks.IsDungeonUnlocked)
            return;
        // A worker may have become strong enough for the squad.
        var bestSquad = ChooseSquad(minion => minion is { IsOnAMission: false, IsOnReplication: false });
        foreach (var slot in features.Dungeon.Buildings.SelectMany(room => room.Slots))
            if (slot.SlotAvatar is { } worker && bestSquad.Contains(worker.Avatar))
                slot.RemoveSlotAvatar();
        foreach (var room in features.Dungeon.Buildings.Where(room => room.IsUnlocked))
        {
            Harvested[room.Product] = Harvested.GetValueOrDefault(room.Product) + Harvest.Collect(room, features);
            while (!room.MaxProductionLevelReached && IsCheap(room.ProductionUpgradeCosts))
                TryPay(room.ProductionUpgradeCosts, () => room.UpgradeProduction(1));
            while (!room.MaxStorageLevelReached && IsCheap(room.StorageUpgradeCosts))
                TryPay(room.StorageUpgradeCosts, () => room.UpgradeStorage(1));
            foreach (var slot in room.Slots.Where(slot => slot.UnlockLevel <= room.Level))
            {
                if (!slot.IsUnlocked && !(CanSpare(slot.UnlockCost) && TryPay(slot.UnlockCost, () => room.BuySlot(slot))))
                    continue;
                AssignWorker(slot);
            }
        }
    }

    /// <summary>Assigns the idle minion with the highest bonus, if it beats the present one. Upgrades the slot if it has to.</summary>
    void AssignWorker(BuildingSlot slot)
    {
        var currentBonus = slot.GetCurrentProductionBonus();
        var candidates = GetIdleMinions().Where(minion => slot.GetProductionBonusForAvatar(minion) > currentBonus)
            .OrderByDescending(slot.GetProductionBonusForAvatar);
        foreach (var minion in candidates)
        {
            var upgrades = minion.Shards - slot.MaxCards;
            if (upgrades > 0 && (upgrades > slot.RemainingUpgrades || !TryPay(slot.GetUpgradeCost(upgrades), () => slot.Upgrade(upgrades))))
                continue;
            slot.UpdateSlotAvatar(minion);
            CountWorker(minion);
            return;
        }
    }

    /// <summary>Makes more shards of minions that need them. Minions of the squad are only copied while the player is away.</summary>
    /// <param name="time">Until the player can collect the shards.</param>
    void VisitReplicator(TimeSpan time, bool isNight)
    {
        if (!features.MapUnlocks.IsReplicatorUnlocked)
            return;
        var (currencies, squad) = (features.Currencies, Squad);
        foreach (var slot in features.Replicator.Slots)
        {
            if (slot.IsFinished)
                ShardsOfReplicator += slot.RewardCards;
            slot.Claim();
            if (!slot.IsUnlocked)
                TryPay(slot.UnlockCost, () => features.Replicator.BuySlot(slot));
            if (!slot.IsUnlocked || slot.IsStarted)
                continue;
            var minion = Minions.AllAvatars
                .Where(minion => minion.IsAvailable && minion.Shards < minion.ShardRequirement && squad.Contains(minion) == isNight)
                .MaxBy(GetWorth);
            if (minion is null)
                continue;
            var upgrades = minion.Shards - slot.MaxCards;
            if (upgrades > 0 && upgrades <= slot.RemainingUpgrades)
                TryPay(slot.GetUpgradeCost(upgrades), () => slot.Upgrade(upgrades));
            slot.UpdateSlotAvatar(minion);
            while (slot.AddedSouls < slot.MaxSpendAmount
                && slot.Duration + features.Config.Replicator.DurationPerShard <= time
                && currencies.Has(Currency.Soul, slot.AddedSouls + slot.SoulsPerShard + SoulsToKeep))
                slot.AddSoul();
            if (slot.CanStart && currencies.Souls >= slot.AddedSouls + SoulsToKeep && TryPay(new(Currency.Soul, slot.AddedSouls), slot.Start))
                CountWorker(minion);
        }
    }

    /// <summary>Takes the free offer, and spends diamonds that nothing else needs.</summary>
    void VisitShop()
    {
        if (!features.MapUnlocks.IsShopUnlocked)
            return;
        var shop = features.Shop;
        if (shop.CurrentDailySpecial is { CanBePurchased: true } freeOffer)
            freeOffer.Purchase();
        if (features.MapUnlocks.IsReplicatorUnlocked)
        {
            var diamondsToKeep = features.Replicator.Slots.Where(slot => !slot.IsUnlocked).Sum(slot => slot.UnlockCost.Diamonds);
            foreach (var id in new[] { "com.tolvan.brindlefog.soulpass", "com.tolvan.brindlefog.portalpass", "minions-epic-1" })
                if (shop.FindItem(id) is { } item && shop.IsPurchasable(item) && features.Currencies.Diamonds - item.Price >= diamondsToKeep)
                    item.Purchase();
        }
        // Sells trophies that no mine needs.
        if (shop.FindItem("diamonds-1") is { } diamonds && features.Currencies.Trophies > TrophiesToKeep + diamonds.Price)
            diamonds.Purchase();
    }

    /// <summary>Opens rewards one by one, as the game offers them.</summary>
    void OpenRewards()
    {
        var rewards = features.Rewards;
        var previousCount = CountMinions();
        for (rewards.Update(); rewards.AnyNextRewards; rewards.Update())
        {
            if (rewards.NextCurrencyReward is { } currencies)
                rewards.Reward(currencies);
            else if (rewards.NextShardRewardGeneration?.GenerateShard(Minions) is { } shards)
                rewards.Reward(shards);
            else if (rewards.NextArtefactRewardGeneration?.GenerateArtefact(features.Artefacts) is { } artefact)
                rewards.Reward(artefact);
            else if (rewards.NextEvolutionStoneReward is { } stones)
                OpenEvolutionStones(stones);
            else if (rewards.NextTrapReward is { } trap)
                rewards.Reward(trap);
            else if (rewards.NextAdFreeReward is { } adFreeTime)
                rewards.Reward(adFreeTime);
            else if (rewards.NextProfileReward is { } picture)
                rewards.Reward(picture);
            else if (rewards.NextPassReward is { } pass)
                rewards.Reward(pass);
            ProgressTimes.Add(Time);
        }
        if (CountMinions() > previousCount)
            JoinTimes.Add(Time);
    }

    /// <summary>Watches a film to draw again if the player has enough of this colour and none of another.</summary>
    void OpenEvolutionStones(EvolutionStoneRewardGenerationData reward)
    {
        var stones = reward.GenerateEvolutionStone();
        var lacksColor = Enum<Currency>.Values.Any(currency => currency >= Currency.EvolutionBlue && features.Currencies[currency] == 0);
        if (reward.Rerolls > 0 && features.Currencies.Has(stones) && lacksColor)
        {
            PassTime(SecondsPerFilm);
            features.Rewards.SetNextEvolutionStoneRewardRerolls(reward.Rerolls - 1);
            stones = features.Rewards.NextEvolutionStoneReward!.GenerateEvolutionStone();
        }
        features.Rewards.Reward(stones);
    }

    /// <summary>Minions that neither fight nor work.</summary>
    List<IAvatar> GetIdleMinions() => [.. Minions.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).Except(Squad)];

    void CountWorker(IAvatar minion) => Workers[(minion.Faction, minion.Type)] = Workers.GetValueOrDefault((minion.Faction, minion.Type)) + 1;

    bool IsCheap(CurrencyData price) => CanSpare(price) && price.Gold <= Math.Max(2 * Raid.CurrentStage.CurrencyReward.Gold, features.Currencies.Gold / 10);

    /// <summary>Whether the player can pay this, and still has portals to return after a reset, and evolution stones for skills.</summary>
    bool CanSpare(CurrencyData price) => features.Currencies.Has(price)
        && (price.Portals == 0 || features.Currencies.Portals - price.Portals >= PortalsToRecord)
        && (price.EvolutionBlue + price.EvolutionYellow + price.EvolutionRed == 0
            || Squad.All(minion => minion.EvolutionSpecial is { EvolutionSpecial1HasNextUpgrade: false, EvolutionSpecial2HasNextUpgrade: false }));
}
