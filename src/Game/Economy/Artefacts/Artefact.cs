namespace Brindlefog;

/// <summary>Equipment that raises the stats of the minion wearing it. Changes its saved data in place.</summary>
public sealed partial class Artefact(ArtefactData data, ArtefactProgressionConfig progression) : ViewModel
{
    public ArtefactData Data => data;

    public string Id => data.Id;

    public string Name => data.Name;

    public int BaseType => data.BaseType;

    public Rarity Rarity => data.Rarity;

    public int Level
    {
        get => data.Level;
        set => setProperty(() => data.Level, level => data.Level = level, value);
    }

    /// <summary>In percent, without the factor of the level. So are the three below.</summary>
    public int HealthMod => data.Health;

    public int SpeedMod => data.Speed;

    public int AttackMod => data.Attack;

    public int SpecialMod => data.Special;

    /// <summary>The wearer's bonus at the current level, as a fraction: 0.12 is +12 %. So are the three below.</summary>
    public float Health => HealthAtLevel(Level);

    public float Speed => SpeedAtLevel(Level);

    public float Attack => AttackAtLevel(Level);

    public float Special => SpecialAtLevel(Level);

    public float Power => (Attack + 1) * (Special + 1) * (Health + 1) * (Speed + 1);

    public CurrencyData UpgradeSoulCost => CostAtLevel(Level);

    public bool MaxUpgradeLevelReached => Level >= progression.MaxUpgradeLevel;

    /// <summary>What the player gets for selling it, in souls.</summary>
    public long SeelPrice => progression.GetSellSoulPrice(Level - 1);

    public float HealthAtLevel(int level) => BonusAtLevel(HealthMod, level);

    public float SpeedAtLevel(int level) => BonusAtLevel(SpeedMod, level);

    public float AttackAtLevel(int level) => BonusAtLevel(AttackMod, level);

    public float SpecialAtLevel(int level) => BonusAtLevel(SpecialMod, level);

    public float GetPowerFactorAtLevel(int level) => progression.GetPowerFactor(level - 1);

    public CurrencyData CostAtLevel(int level) => new(Currency.Soul, progression.GetUpgradeSoulCost(level - 1));

    /// <summary>Call this after the price was paid and <see cref="MaxUpgradeLevelReached"/> was checked.</summary>
    public void Upgrade(int amount)
    {
        Level += amount;
        Sounds.Play("Upgrade");
    }

    float BonusAtLevel(int modifier, int level) => (float)modifier / 100 * GetPowerFactorAtLevel(level);
}
