namespace Brindlefog.Balance;

// The minions: who fights, and what is spent on them.
public sealed partial class Player
{
    /// <summary>Seconds to find a button and press it.</summary>
    const double SecondsPerButton = 1;

    /// <summary>Getting back fewer evolution stones isn't worth the diamonds that a reset of skills costs.</summary>
    const long MinStonesForReset = 10;

    /// <summary>Evolves minions, then buys the most urgent upgrades as long as the player can pay.</summary>
    public void Spend()
    {
        foreach (var minion in Minions.AllAvatars.OrderByDescending(GetWorth))
            if (minion.CanEvolve && TryPay(minion.EvolutionUpgradeCost, () => minion.Evolve(1)))
                EvolutionTimes.Add(Time);
        var levelsByButton = new Dictionary<(IAvatar, int), int>();
        var minions = ChooseMinionsToUpgrade().ToList();
        var goldToKeep = GoldToKeep;
        while (GetUpgrades(minions).OrderBy(upgrade => upgrade.Urgency)
            .FirstOrDefault(upgrade => features.Currencies.Has(upgrade.Price) && features.Currencies.Gold - upgrade.Price.Gold >= goldToKeep)
            is { } next)
        {
            TryPay(next.Price, next.Buy);
            PurchaseTimes.Add(Time);
            levelsByButton[next.Button] = levelsByButton.GetValueOrDefault(next.Button) + 1;
        }
        if (levelsByButton.Count > 0)
            PassTime(levelsByButton.Values.Sum(GetPurchaseTime));
    }

    /// <summary>Seconds to buy this many levels with one button. If held, it repeats faster and faster, up to once per frame.</summary>
    static double GetPurchaseTime(int levels) =>
        SecondsPerButton + Enumerable.Range(0, levels - 1).Sum(repetition => Math.Max(1 / 60.0, .2 * Math.Pow(.95, repetition)));

    /// <summary>Chooses and upgrades the skills of evolutions, and splits minions that have shards for two.</summary>
    void BuySkills()
    {
        ResetUnusedSkills();
        foreach (var minion in Squad)
        {
            var skills = minion.EvolutionSpecial;
            if (minion.EvolutionLevel > 0 && skills.EvolutionsSpecial1Idx < 0 && ChooseSkill(skills, 0) is var first)
                TryPay(skills.CalculateUnlockCost(0, first), () => skills.SelectEvolutionSpecial1(first));
            if (minion.EvolutionLevel > 1 && skills.EvolutionsSpecial2Idx < 0 && ChooseSkill(skills, 1) is var second)
                TryPay(skills.CalculateUnlockCost(1, second), () => skills.SelectEvolutionSpecial2(second));
            while (skills is { EvolutionsSpecial1Idx: >= 0, EvolutionSpecial1HasNextUpgrade: true }
                && TryPay(skills.CalculateUpgradeCost(0, skills.EvolutionsSpecial1Idx), () => skills.UpgradeEvolutionSpecial1(1)))
                continue;
            while (skills is { EvolutionsSpecial2Idx: >= 0, EvolutionSpecial2HasNextUpgrade: true }
                && TryPay(skills.CalculateUpgradeCost(1, skills.EvolutionsSpecial2Idx), () => skills.UpgradeEvolutionSpecial2(1)))
                continue;
        }
        foreach (var minion in Minions.AllAvatars.Where(minion => minion.CanSplit).ToList())
            TryPay(minion.SplitCost, () => Minions.Split(minion));
    }

    /// <summary>Resets the skills of minions that have left the squad, so that others can use the evolution stones.</summary>
    void ResetUnusedSkills()
    {
        foreach (var skills in Minions.AllAvatars.Except(ChooseSquad(_ => true)).Except(Squad).Select(minion => minion.EvolutionSpecial))
        {
            var stones = skills.GetResetReturnCurrency();
            if (stones.EvolutionRed + stones.EvolutionBlue + stones.EvolutionYellow >= MinStonesForReset)
                TryPay(skills.GetResetCost(), () =>
                {
                    features.Currencies.Add(stones);
                    skills.ResetSpecial();
                });
        }
    }

    /// <summary>The index of the skill to choose: the first, or the second if the player can only pay for that.</summary>
    int ChooseSkill(AvatarSpecialEvolution skills, int evolution) =>
        !features.Currencies.Has(skills.CalculateUnlockCost(evolution, 0)) && features.Currencies.Has(skills.CalculateUnlockCost(evolution, 1)) ? 1 : 0;

    /// <summary>Gives the best artefacts to the squad, keeps the best of the others, and sells the rest.</summary>
    void Equip()
    {
        var (currencies, squad) = (features.Currencies, Squad);
        foreach (var slot in Minions.AllAvatars.Except(squad).SelectMany(minion => minion.ArtefactSlots).Where(slot => slot.Artefact is not null))
            features.Artefacts.RemoveFromSlot(slot);
        foreach (var minion in squad)
            foreach (var slot in minion.ArtefactSlots)
            {
                if (slot.CanUnlock && features.Artefacts.ArtefactCount > 0)
                    TryPay(slot.UnlockCost, slot.Unlock);
                if (slot.LockType == ArtefactSlot.Type.Unlocked && features.Artefacts.AllArtefacts.MaxBy(artefact => artefact.Power) is { } best
                    && best.Power > (slot.Artefact?.Power ?? 0))
                    features.Artefacts.AddToSlot(best, slot);
                while (slot.Artefact is { MaxUpgradeLevelReached: false } worn && currencies.Souls > SoulsToKeep + worn.UpgradeSoulCost.Souls)
                    TryPay(worn.UpgradeSoulCost, () => worn.Upgrade(1));
            }
        foreach (var surplus in features.Artefacts.AllArtefacts.OrderByDescending(artefact => artefact.Power).Skip(features.Config.SquadSize).ToList())
        {
            features.Artefacts.Remove(surplus);
            currencies.Add(Currency.Soul, surplus.SeelPrice);
        }
    }

    /// <summary>Souls for evolutions and for every tenth upgrade. Without these, gold is useless.</summary>
    long SoulsToKeep => (Minions.AllAvatars.Any(minion => minion.CanEvolve) ? 1000 : 0) + 10 * Raid.MaxStageIndex;

    /// <summary>The best minions, at most half of them of the same type.</summary>
    List<IAvatar> ChooseSquad(Func<IAvatar, bool> isFree) =>
        [.. Minions.AllAvatars.Where(minion => minion.IsRecruitable && isFree(minion)).OrderByDescending(GetWorth)
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(features.Config.SquadSize / 2))
            .OrderByDescending(GetWorth).Take(features.Config.SquadSize)];

    IReadOnlyList<IAvatar> FormSquad(AvatarGroupData group)
    {
        var squad = Squad;
        group.RemoveAll();
        foreach (var minion in squad)
            Formation.Place(minion, group);
        return squad;
    }

    /// <summary>
    /// How good a minion will be with as many upgrades as the others, which are cheap to buy. Its present power counts a little, because
    /// players only replace a minion for a clearly better one.
    /// </summary>
    static double GetWorth(IAvatar minion) => Math.Pow(1.6, minion.EvolutionLevel) * (1 + minion.Power / 2000.0) * minion.Rarity switch
    {
        Rarity.Epic => 1.35,
        Rarity.UltraRare => 1.5,
        Rarity.Rare => 1.15,
        _ => 1,
    };

    /// <summary>The next level of each stat of these minions.</summary>
    IEnumerable<Upgrade> GetUpgrades(List<IAvatar> minions)
    {
        // How many levels special skill and speed lag behind attack and health, and how many levels of speed count as one.
        var (specialLag, speedLag, speedLevels) = strategy switch
        {
            SpendingStrategy.Cheapest => (0, 0, 1),
            SpendingStrategy.Speed => (2, 0, 2),
            _ => (2, 4, 1),
        };
        foreach (var minion in minions)
        {
            if (!minion.MaxAttackUpgradeLevelReached)
                yield return new(minion.AttackUpgradeLevel, minion.AttackUpgradeCosts, (minion, 0), () => minion.UpgradeAttack(1));
            if (!minion.MaxHealthUpgradeLevelReached)
                yield return new(minion.HealthUpgradeLevel, minion.HealthUpgradeCosts, (minion, 1), () => minion.UpgradeHealth(1));
            if (!minion.MaxSpecialUpgradeLevelReached)
                yield return new(minion.SpecialUpgradeLevel + specialLag, minion.SpecialUpgradeCosts, (minion, 2), () => minion.UpgradeSpecial(1));
            if (!minion.MaxSpeedUpgradeLevelReached)
            {
                var urgency = minion.SpeedUpgradeLevel / (double)speedLevels + speedLag;
                yield return new(urgency, minion.SpeedUpgradeCosts, (minion, 3), () => minion.UpgradeSpeed(1));
            }
        }
    }

    /// <summary>The squad, or the next best minions once it is fully upgraded.</summary>
    IEnumerable<IAvatar> ChooseMinionsToUpgrade()
    {
        var squad = Squad;
        if (!squad.All(IsFullyUpgraded))
            return squad;
        return Minions.AllAvatars.Where(minion => minion.IsRecruitable && !IsFullyUpgraded(minion))
            .OrderByDescending(GetWorth).Take(features.Config.SquadSize);

        static bool IsFullyUpgraded(IAvatar minion) =>
            minion.MaxAttackUpgradeLevelReached && minion.MaxHealthUpgradeLevelReached
            && minion.MaxSpecialUpgradeLevelReached && minion.MaxSpeedUpgradeLevelReached;
    }

    /// <param name="Urgency">The lowest is bought first.</param>
    sealed record Upgrade(double Urgency, CurrencyData Price, (IAvatar Minion, int Stat) Button, Action Buy);
}
