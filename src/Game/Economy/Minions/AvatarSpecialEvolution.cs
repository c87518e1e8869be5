/*
 * Handles the choice, the upgrade level, the resulting action and the stone prices of a minion's
 * evolution skills. Choices are entries in data.EvolutionSpecials, found by their evolution number
 * and not by list position, and the paired public members share private helpers that take this
 * number. Actions are built on demand from the chosen ability, a row of the progression table and
 * the minion's artefacts. No method here moves currency: a caller reads the prices and settles
 * them, and must read the refund before it resets.
 */
namespace Brindlefog;

/// <summary>
/// The two skills that a minion gains by evolving. The player chooses each from several and pays with evolution stones.
/// Removing the skills gives the stones back.
/// </summary>
public sealed class AvatarSpecialEvolution(
    IAvatar avatar, AvatarConfig config, AvatarData data, AvatarProgressionConfig progression,
    IReadOnlyList<AbilityCostConfig> abilityCosts, SpecializationConfig specialization) : Model
{
    /// <summary>
    /// These are the Evolution values of the saved entries and also positions in
    /// config.EvolutionSpecials.
    /// </summary>
    const int First = 0, Second = 1;

    /// <summary>
    /// Starts with the constructor argument and hides it inside the methods, so they see the
    /// configuration that UpdateConfig last set.
    /// </summary>
    AvatarConfig config = config;

    /// <summary>The index of the chosen skill; -1 for none.</summary>
    public int EvolutionsSpecial1Idx => GetEvolutionSpecialData(First)?.Special ?? -1;

    public int EvolutionsSpecial2Idx => GetEvolutionSpecialData(Second)?.Special ?? -1;

    public bool CanReset => EvolutionsSpecial1Idx >= 0 || EvolutionsSpecial2Idx >= 0;

    public int EvolutionSpecial1UpgradeLevel
    {
        get => GetLevel(First);
        set => SetLevel(First, value, nameof(EvolutionSpecial1UpgradeLevel));
    }

    public int EvolutionSpecial2UpgradeLevel
    {
        get => GetLevel(Second);
        set => SetLevel(Second, value, nameof(EvolutionSpecial2UpgradeLevel));
    }

    /// <summary>Null until the player has chosen a skill.</summary>
    public IAction? EvolutionSpecial1AtCurrentLevel => GetAction(First, levelDelta: 0);

    public IAction? EvolutionSpecial1AtNextLevel => GetAction(First, levelDelta: 1);

    public IAction? EvolutionSpecial2AtCurrentLevel => GetAction(Second, levelDelta: 0);

    public IAction? EvolutionSpecial2AtNextLevel => GetAction(Second, levelDelta: 1);

    public bool EvolutionSpecial1HasNextUpgrade => EvolutionSpecial1UpgradeLevel < MaxUpgradeLevel;

    public bool EvolutionSpecial2HasNextUpgrade => EvolutionSpecial2UpgradeLevel < MaxUpgradeLevel;

    /// <summary>
    /// Only whole upgrades count: 50 table levels at 20 per upgrade allow 2. Math.Max prevents a
    /// division by zero.
    /// </summary>
    public int MaxUpgradeLevel => progression.MaxLevel / Math.Max(1, specialization.ProgressionLevelsPerUpgrade);

    /// <summary>
    /// Null while nothing is chosen for this evolution, which the callers turn into index -1, level
    /// 0 or no action.
    /// </summary>
    public AvatarEvolutionSpecialData? GetEvolutionSpecialData(int evolution) =>
        data.EvolutionSpecials.Find(entry => entry.Evolution == evolution);

    public void UpgradeEvolutionSpecial1(int amount)
    {
        EvolutionSpecial1UpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    public void UpgradeEvolutionSpecial2(int amount)
    {
        EvolutionSpecial2UpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    /// <summary>Chooses a skill by its index; -1 removes the choice. Changing to another skill keeps the upgrade level.</summary>
    public void SelectEvolutionSpecial1(int index)
    {
        Select(First, index);
        // Select changes the data without an event, so this one announces the choice, and its
        // removal too.
        onPropertyChanged(nameof(EvolutionSpecial1AtCurrentLevel));
    }

    public void SelectEvolutionSpecial2(int index)
    {
        Select(Second, index);
        onPropertyChanged(nameof(EvolutionSpecial2AtCurrentLevel));
    }

    public CurrencyData CalculateUnlockCost(int evolution, int abilityIndex) =>
        CalculateBaseSpecialCost(evolution, abilityIndex) * specialization.UnlockCostMultiplier;

    /// <summary>
    /// The price is the same at each level, which lets GetSpentStones multiply it by the level.
    /// </summary>
    public CurrencyData CalculateUpgradeCost(int evolution, int abilityIndex) =>
        CalculateBaseSpecialCost(evolution, abilityIndex) * specialization.UpgradeCostMultiplier;

    public CurrencyData CalculateBaseSpecialCost(int evolution, int abilityIndex)
    {
        var ability = GetAbility(evolution, abilityIndex);
        // The price depends on the ability's effect type. A type without an entry gives an empty
        // price.
        var cost = abilityCosts.FirstOrDefault(entry => entry.Type == ability?.EffectType);
        return cost is null ? new CurrencyData() : new CurrencyData
        {
            EvolutionRed = cost.RedStoneCost,
            EvolutionBlue = cost.BlueStoneCost,
            EvolutionYellow = cost.YellowStoneCost,
        };
    }

    /// <summary>The price of removing both skills.</summary>
    public CurrencyData GetResetCost() => new(specialization.ResetCost);

    /// <summary>The evolution stones that the current skills and their upgrades have cost.</summary>
    public CurrencyData GetResetReturnCurrency() => GetSpentStones(First) + GetSpentStones(Second);

    /// <summary>
    /// The entries go together with their upgrade levels, so GetResetReturnCurrency finds nothing
    /// to count afterwards.
    /// </summary>
    public void ResetSpecial()
    {
        SelectEvolutionSpecial1(-1);
        SelectEvolutionSpecial2(-1);
    }

    /// <summary>Call this after an evolution, because each evolution level has its own configuration.</summary>
    public void UpdateConfig(AvatarConfig newConfig) => config = newConfig;

    int GetLevel(int evolution) => GetEvolutionSpecialData(evolution)?.Level ?? 0;

    /// <summary>
    /// With no chosen skill, the null-conditional assignment is skipped and GetLevel goes on
    /// returning 0.
    /// </summary>
    void SetLevel(int evolution, int value, string name) =>
        setProperty(() => GetLevel(evolution), level => GetEvolutionSpecialData(evolution)?.Level = level, value, name);

    void Select(int evolution, int index)
    {
        if (index == -1)
        {
            // This assigns a new list, so a reference to the old one goes stale. The entry's level
            // is lost too, and a later choice starts at 0.
            data.EvolutionSpecials = [.. data.EvolutionSpecials.Where(entry => entry.Evolution != evolution)];
            return;
        }
        if (GetEvolutionSpecialData(evolution) is { } chosen)
            chosen.Special = index;
        else
            data.EvolutionSpecials.Add(new AvatarEvolutionSpecialData(index, evolution, level: 0));
    }

    AvatarAction? GetAction(int evolution, int levelDelta)
    {
        // An entry alone isn't enough, because GenerateSimilar stores both skills whatever the
        // evolution level. The first skill needs level 1, the second level 2.
        if (GetEvolutionSpecialData(evolution) is not { } chosen || avatar.EvolutionLevel < evolution + 1
            || GetAbility(evolution, chosen.Special) is not { } ability)
            return null;
        // Multiplying in long keeps a large product from overflowing before the clamp. For the
        // next level of a skill at 2, with 10 table levels per upgrade, this gives row 30, or row
        // 25 if the table ends there.
        var level = (long)(chosen.Level + levelDelta) * specialization.ProgressionLevelsPerUpgrade;
        var multipliers = progression[(int)Math.Clamp(level, 0, progression.MaxLevel)];
        return new AvatarAction(ability, multipliers.Special, avatar.Artefacts.Sum(artefact => artefact.Special));
    }

    /// <summary>
    /// ElementAtOrDefault returns null for -1 and for an index past the end, so a choice that isn't
    /// configured gives no ability instead of an exception.
    /// </summary>
    ActionConfig? GetAbility(int evolution, int abilityIndex) =>
        config.EvolutionSpecials.ElementAtOrDefault(evolution)?.Actions.ElementAtOrDefault(abilityIndex);

    /// <summary>
    /// Worked out from the current choice, as payments aren't recorded. A base of 10 red stones, an
    /// unlock multiplier of 2, an upgrade multiplier of 1 and level 3 give 20 + 10 * 3 = 50.
    /// </summary>
    CurrencyData GetSpentStones(int evolution) =>
        GetEvolutionSpecialData(evolution) is { Special: >= 0 } chosen
            ? CalculateUnlockCost(evolution, chosen.Special) + CalculateUpgradeCost(evolution, chosen.Special) * chosen.Level
            : new CurrencyData();
}
