namespace Brindlefog.Balance;

// The minions: who fights, and what is spent on them.
public sealed partial class Player
{
    /// <summary>Seconds to find a button and press it.</summary>
    const double SecondsPerButton = 1;

    /// <summary>Taking back fewer isn't worth the diamonds that it costs.</summary>
    const long StonesWorthTheirPrice = 10;

    /// <summary>Evolves minions, then buys the most urgent upgrades as long as the player can pay.</summary>
    public void Spend()
    {
        foreach (var minion in Minions.AllAvatars.OrderByDescending(Worth))
            if (minion.CanEvolve && Pay(minion.EvolutionUpgradeCost, () => minion.Evolve(1)))
                Evolutions.Add(Time);
        var steps = new Dictionary<(IAvatar, int), int>();
        var pupils = Pupils().ToList();
        var goldToKeep = GoldToKeep;
        while (Offers(pupils).OrderBy(offer => offer.Urgency)
            .FirstOrDefault(offer => features.Currencies.Has(offer.Price) && features.Currencies.Gold - offer.Price.Gold >= goldToKeep) is { } best)
        {
            Pay(best.Price, best.Buy);
            Purchases.Add(Time);
            steps[best.Button] = steps.GetValueOrDefault(best.Button) + 1;
        }
        if (steps.Count > 0)
            Pass(steps.Values.Sum(SecondsFor));
    }

    /// <summary>Seconds to buy this many levels. A held button repeats ever faster, up to once per frame.</summary>
    static double SecondsFor(int steps) => SecondsPerButton + Enumerable.Range(0, steps - 1).Sum(step => Math.Max(1 / 60.0, .2 * Math.Pow(.95, step)));

    /// <summary>Buys the skills of evolutions, and copies minions that have shards for two.</summary>
    void Train()
    {
        TakeStonesBack();
        foreach (var minion in Squad)
        {
            var skills = minion.EvolutionSpecial;
            if (minion.EvolutionLevel > 0 && skills.EvolutionsSpecial1Idx < 0 && ChooseSkill(skills, 0) is var first)
                Pay(skills.CalculateUnlockCost(0, first), () => skills.SelectEvolutionSpecial1(first));
            if (minion.EvolutionLevel > 1 && skills.EvolutionsSpecial2Idx < 0 && ChooseSkill(skills, 1) is var second)
                Pay(skills.CalculateUnlockCost(1, second), () => skills.SelectEvolutionSpecial2(second));
            while (skills is { EvolutionsSpecial1Idx: >= 0, EvolutionSpecial1HasNextUpgrade: true } && Pay(skills.CalculateUpgradeCost(0, skills.EvolutionsSpecial1Idx), () => skills.UpgradeEvolutionSpecial1(1)))
                continue;
            while (skills is { EvolutionsSpecial2Idx: >= 0, EvolutionSpecial2HasNextUpgrade: true } && Pay(skills.CalculateUpgradeCost(1, skills.EvolutionsSpecial2Idx), () => skills.UpgradeEvolutionSpecial2(1)))
                continue;
        }
        foreach (var minion in Minions.AllAvatars.Where(minion => minion.CanSplit).ToList())
            Pay(minion.SplitCost, () => Minions.Split(minion));
    }

    /// <summary>Minions that have left the squad forget their skills, so that their successors can use the stones.</summary>
    void TakeStonesBack()
    {
        foreach (var skills in Minions.AllAvatars.Except(Choose(_ => true)).Except(Squad).Select(minion => minion.EvolutionSpecial))
        {
            var stones = skills.GetResetReturnCurrency();
            if (stones.EvolutionRed + stones.EvolutionBlue + stones.EvolutionYellow >= StonesWorthTheirPrice)
                Pay(skills.GetResetCost(), () =>
                {
                    features.Currencies.Add(stones);
                    skills.ResetSpecial();
                });
        }
    }

    /// <summary>The first skill, or the second if the stones suffice only for that.</summary>
    int ChooseSkill(AvatarSpecialEvolution skills, int evolution) =>
        !features.Currencies.Has(skills.CalculateUnlockCost(evolution, 0)) && features.Currencies.Has(skills.CalculateUnlockCost(evolution, 1)) ? 1 : 0;

    /// <summary>Gives the best artefacts to the squad, and sells those that are worse than anything it wears.</summary>
    void Equip()
    {
        var (currencies, squad) = (features.Currencies, Squad);
        foreach (var slot in Minions.AllAvatars.Except(squad).SelectMany(minion => minion.ArtefactSlots).Where(slot => slot.Artefact is not null))
            features.Artefacts.RemoveFromSlot(slot);
        foreach (var minion in squad)
            foreach (var slot in minion.ArtefactSlots)
            {
                if (slot.CanUnlock && features.Artefacts.ArtefactCount > 0)
                    Pay(slot.UnlockCost, slot.Unlock);
                if (slot.LockType == ArtefactSlot.Type.Unlocked && features.Artefacts.AllArtefacts.MaxBy(artefact => artefact.Power) is { } best
                    && best.Power > (slot.Artefact?.Power ?? 0))
                    features.Artefacts.AddToSlot(best, slot);
                while (slot.Artefact is { MaxUpgradeLevelReached: false } worn && currencies.Souls > SoulsToKeep + worn.UpgradeSoulCost.Souls)
                    Pay(worn.UpgradeSoulCost, () => worn.Upgrade(1));
            }
        foreach (var surplus in features.Artefacts.AllArtefacts.OrderByDescending(artefact => artefact.Power).Skip(features.Config.SquadSize).ToList())
        {
            features.Artefacts.Remove(surplus);
            currencies.Add(Currency.Soul, surplus.SeelPrice);
        }
    }

    /// <summary>Souls for evolutions and every tenth upgrade come first, because gold is useless without them.</summary>
    long SoulsToKeep => (Minions.AllAvatars.Any(minion => minion.CanEvolve) ? 1000 : 0) + 10 * Raid.MaxStageIndex;

    List<IAvatar> Choose(Func<IAvatar, bool> isFree) =>
        [.. Minions.AllAvatars.Where(minion => minion.IsRecruitable && isFree(minion)).OrderByDescending(Worth)
            .GroupBy(minion => minion.Type).SelectMany(type => type.Take(features.Config.SquadSize / 2))
            .OrderByDescending(Worth).Take(features.Config.SquadSize)];

    IReadOnlyList<IAvatar> LineUp(AvatarGroupData group)
    {
        var squad = Squad;
        group.RemoveAll();
        foreach (var minion in squad)
            Formation.Place(minion, group);
        return squad;
    }

    /// <summary>How good a minion is once it has caught up, which is cheap. But nobody likes to start again for nothing.</summary>
    static double Worth(IAvatar minion) => Math.Pow(1.6, minion.EvolutionLevel) * (1 + minion.Power / 2000.0) * minion.Rarity switch
    {
        Rarity.Epic => 1.35,
        Rarity.UltraRare => 1.5,
        Rarity.Rare => 1.15,
        _ => 1,
    };

    IEnumerable<Offer> Offers(List<IAvatar> pupils)
    {
        // Levels by which special and speed follow later than attack and health, and levels of speed that count as one.
        var (special, speed, speedLevels) = strategy switch
        {
            SpendingStrategy.Cheapest => (0, 0, 1),
            SpendingStrategy.Speed => (2, 0, 2),
            _ => (2, 4, 1),
        };
        foreach (var minion in pupils)
        {
            if (!minion.MaxAttackUpgradeLevelReached)
                yield return new(minion.AttackUpgradeLevel, minion.AttackUpgradeCosts, (minion, 0), () => minion.UpgradeAttack(1));
            if (!minion.MaxHealthUpgradeLevelReached)
                yield return new(minion.HealthUpgradeLevel, minion.HealthUpgradeCosts, (minion, 1), () => minion.UpgradeHealth(1));
            if (!minion.MaxSpecialUpgradeLevelReached)
                yield return new(minion.SpecialUpgradeLevel + special, minion.SpecialUpgradeCosts, (minion, 2), () => minion.UpgradeSpecial(1));
            if (!minion.MaxSpeedUpgradeLevelReached)
                yield return new(minion.SpeedUpgradeLevel / (double)speedLevels + speed, minion.SpeedUpgradeCosts, (minion, 3), () => minion.UpgradeSpeed(1));
        }
    }

    /// <summary>The squad, or the next best minions once it is fully upgraded.</summary>
    IEnumerable<IAvatar> Pupils()
    {
        var squad = Squad;
        return squad.All(IsGrown) ? Minions.AllAvatars.Where(minion => minion.IsRecruitable && !IsGrown(minion)).OrderByDescending(Worth).Take(features.Config.SquadSize) : squad;

        static bool IsGrown(IAvatar minion) => minion is
        { MaxAttackUpgradeLevelReached: true, MaxHealthUpgradeLevelReached: true, MaxSpecialUpgradeLevelReached: true, MaxSpeedUpgradeLevelReached: true };
    }

    sealed record Offer(double Urgency, CurrencyData Price, (IAvatar Minion, int Stat) Button, Action Buy);
}
