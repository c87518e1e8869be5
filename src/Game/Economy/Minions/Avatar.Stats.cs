/*
 * Turns a minion's four saved upgrade levels into the health, speed and skills it fights with, and
 * into the price of the next level. A new level passes through SetLevel, which caps it at the
 * progression table's maximum, into the saved data, which keeps it at zero or more. Values are
 * worked out anew on each read from the current evolution's configuration, the table row of the
 * upgrade level and the artefact bonus. Upgrading charges nothing here, and afterwards the price
 * properties describe the level after that, so read a price before upgrading.
 */
namespace Brindlefog;

// Health, speed, attack and special skill. Each has its own upgrade level, and artefacts raise them all.
public sealed partial class Avatar
{
    public int HealthUpgradeLevel
    {
        get => data.HealthUpgradeLevel;
        private set => SetLevel(
            () => data.HealthUpgradeLevel, level => data.HealthUpgradeLevel = level, value, nameof(HealthUpgradeLevel));
    }

    public int SpeedUpgradeLevel
    {
        get => data.SpeedUpgradeLevel;
        private set => SetLevel(
            () => data.SpeedUpgradeLevel, level => data.SpeedUpgradeLevel = level, value, nameof(SpeedUpgradeLevel));
    }

    public int AttackUpgradeLevel
    {
        get => data.AttackUpgradeLevel;
        private set => SetLevel(
            () => data.AttackUpgradeLevel, level => data.AttackUpgradeLevel = level, value, nameof(AttackUpgradeLevel));
    }

    public int SpecialUpgradeLevel
    {
        get => data.SpecialUpgradeLevel;
        private set => SetLevel(
            () => data.SpecialUpgradeLevel, level => data.SpecialUpgradeLevel = level, value, nameof(SpecialUpgradeLevel));
    }

    /// <summary>
    /// GetUpgradeCost compares the level with this to tell a first climb from one repeated after a
    /// reset. MaxHealthUpgradeLevelReached asks something else: whether the current level is at the
    /// end of the table.
    /// </summary>
    public int MaxReachedHealthUpgradeLevel => data.MaxHealthUpgradeLevel;

    public int MaxReachedSpeedUpgradeLevel => data.MaxSpeedUpgradeLevel;

    public int MaxReachedAttackUpgradeLevel => data.MaxAttackUpgradeLevel;

    public int MaxReachedSpecialUpgradeLevel => data.MaxSpecialUpgradeLevel;

    public bool MaxHealthUpgradeLevelReached => HealthUpgradeLevel >= progression.MaxLevel;

    public bool MaxSpeedUpgradeLevelReached => SpeedUpgradeLevel >= progression.MaxLevel;

    public bool MaxAttackUpgradeLevelReached => AttackUpgradeLevel >= progression.MaxLevel;

    public bool MaxSpecialUpgradeLevelReached => SpecialUpgradeLevel >= progression.MaxLevel;

    public CurrencyData HealthUpgradeCosts => GetUpgradeCost(HealthUpgradeLevel, MaxReachedHealthUpgradeLevel);

    public CurrencyData SpeedUpgradeCosts => GetUpgradeCost(SpeedUpgradeLevel, MaxReachedSpeedUpgradeLevel, rules.Costs.SpeedPart);

    public CurrencyData AttackUpgradeCosts => GetUpgradeCost(AttackUpgradeLevel, MaxReachedAttackUpgradeLevel);

    public CurrencyData SpecialUpgradeCosts => GetUpgradeCost(SpecialUpgradeLevel, MaxReachedSpecialUpgradeLevel);

    public float HealthValueAtCurrentLevel => HealthValueAtLevel(HealthUpgradeLevel);

    /// <summary>
    /// At the top level this equals the current value, because GetLevelEntry clamps the level to
    /// the table.
    /// </summary>
    public float HealthValueAtNextLevel => HealthValueAtLevel(HealthUpgradeLevel + 1);

    public float SpeedValueAtCurrentLevel => SpeedValueAtLevel(SpeedUpgradeLevel);

    public float SpeedValueAtNextLevel => SpeedValueAtLevel(SpeedUpgradeLevel + 1);

    public IAction AttackActionAtCurrentLevel => AttackActionAtLevel(AttackUpgradeLevel);

    public IAction AttackActionAtNextLevel => AttackActionAtLevel(AttackUpgradeLevel + 1);

    public IAction SpecialActionAtCurrentLevel => SpecialActionAtLevel(SpecialUpgradeLevel);

    public IAction SpecialActionAtNextLevel => SpecialActionAtLevel(SpecialUpgradeLevel + 1);

    /// <summary>
    /// This is a cooldown, so a smaller number means more frequent attacks. Artefacts don't change
    /// it.
    /// </summary>
    public float AttackRate => AttackActionAtCurrentLevel.Cooldown;

    /// <summary>
    /// Artefact bonuses are added up before they multiply: a base of 100, a row multiplier of 1.5
    /// and artefacts of 0.1 and 0.2 give 100 * 1.5 * 1.3 = 195.
    /// </summary>
    public float HealthValueAtLevel(int level) =>
        Config.Health * GetLevelEntry(level).Health * (1 + GetArtefactBonus(artefact => artefact.Health));

    public float SpeedValueAtLevel(int level) =>
        Config.Speed * GetLevelEntry(level).Speed * (1 + GetArtefactBonus(artefact => artefact.Speed));

    /// <summary>
    /// Takes the bonus of this moment, so an action that a caller keeps doesn't follow later
    /// artefact or level changes.
    /// </summary>
    public IAction AttackActionAtLevel(int level) =>
        new AvatarAction(Config.Attack, GetLevelEntry(level).Attack, GetArtefactBonus(artefact => artefact.Attack));

    public IAction SpecialActionAtLevel(int level) =>
        new AvatarAction(Config.Special, GetLevelEntry(level).Special, GetArtefactBonus(artefact => artefact.Special));

    /// <summary>
    /// An amount that goes past the top is cut: at level 9 of 10, an amount of 3 stores 10.
    /// </summary>
    public void UpgradeHealth(int amount)
    {
        HealthUpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    public void UpgradeSpeed(int amount)
    {
        SpeedUpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    public void UpgradeAttack(int amount)
    {
        AttackUpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    public void UpgradeSpecial(int amount)
    {
        SpecialUpgradeLevel += amount;
        Sounds.Play("Upgrade");
    }

    public void ResetUpgrades()
    {
        HealthUpgradeLevel = 0;
        SpeedUpgradeLevel = 0;
        AttackUpgradeLevel = 0;
        SpecialUpgradeLevel = 0;
    }

    /// <summary>
    /// With a maximum of 10, level 11 reads row 10 and level -1 reads row 0.
    /// </summary>
    AvatarProgressionLevelConfig GetLevelEntry(int level) => progression[Math.Clamp(level, 0, progression.MaxLevel)];

    // A summoned helper gets, for every stat, the bonus that its summoner's artefacts give to special skills.
    float GetArtefactBonus(Func<Artefact, float> stat)
    {
        var sum = 0f;
        foreach (var slot in ArtefactSlots)
        {
            // For a helper, ArtefactSlots already returns the summoner's slots, and the selector
            // is ignored.
            if (slot.Artefact is { } artefact)
                sum += summoner is null ? stat(artefact) : artefact.Special;
        }
        return sum;
    }

    // The change event holds the requested level, even if that is above the maximum and only the maximum is stored.
    void SetLevel(Func<int> getter, Action<int> setter, int value, string name) =>
        setProperty(getter, level => setter(Math.Min(level, progression.MaxLevel)), value, name);

    CurrencyData GetUpgradeCost(int level, int maxReached, double priceFactor = 1)
    {
        // There is no further level, so the price is more than a wallet can hold.
        if (level >= rules.Costs.MaxLevel)
            return new CurrencyData(Currency.Soul, long.MaxValue);
        var cost = rules.Costs[level];
        // The override price applies only to levels not reached before. After reaching 10 and
        // resetting to 0, levels 0 to 9 cost the normal price, and from 10 on the override counts
        // again.
        var price = cost.HasOverrideCost && level >= maxReached ? cost.OverrideUpgradeCost! : cost.NormalUpgradeCost;
        // Rounding up keeps a small price from dropping to zero: with a factor of 0.5, a price of
        // 1 stays 1 and 15 becomes 8.
        return new CurrencyData(price.Currency, (long)Math.Ceiling(price.Amount * priceFactor));
    }
}
