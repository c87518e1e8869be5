namespace Brindlefog;

/// <summary>
/// A room of the dungeon. It produces one kind of thing until its storage is full. Locked at first, it opens with a full
/// storage. Callers charge all prices.
/// </summary>
public sealed class Building : Model
{
    /// <summary>What a room produces. Each value is the id of its room in the configuration.</summary>
    public enum ProductType
    {
        Gold,
        Diamond,
        Soul,
        Portal,
        Artefact,
        Trap,
    }

    readonly BuildingData data;
    readonly BuildingConfig config;
    readonly BuildingCostConfig costs;

    /// <param name="slots">The slots of this room.</param>
    /// <param name="slotsConfig">What the slots of all rooms have in common.</param>
    public Building(BuildingData data, BuildingConfig config, BuildingCostConfig costs, BuildingSlotConfig slots, BuildingSlotsConfig slotsConfig, Avatars avatars)
    {
        (this.data, this.config, this.costs) = (data, config, costs);
        while (data.AvatarsInSlots.Count < slots.SlotUnlocks.Count)
            data.AvatarsInSlots.Add(new());
        Slots = [.. slots.SlotUnlocks.Select((unlock, i) => own(new BuildingSlot(data.AvatarsInSlots[i], unlock, slotsConfig, avatars)))];
        Amount = data.Amount;
    }

    /// <summary>The id of the room and the collected amount.</summary>
    public event Action<int, long>? OnStorageCollected;

    public event Action? OnUnlock;

    public int ConfigId => config.Id;

    public ProductType Product => (ProductType)config.Id;

    /// <summary>A localization key.</summary>
    public string Name => config.Name;

    /// <summary>A localization key.</summary>
    public string Description => config.Description;

    public IReadOnlyList<BuildingSlot> Slots { get; }

    /// <summary>The saved filter for the list of minions that could work here.</summary>
    public FilterData FilterData => data.FilterData;

    public bool IsUnlocked => data.Unlocks >= config.Unlocks;

    /// <summary>The won fights that count towards unlocking the room.</summary>
    public int Unlocks
    {
        get => data.Unlocks;
        private set
        {
            if (!setProperty(() => data.Unlocks, count => data.Unlocks = count, Math.Min(value, config.Unlocks)) || !IsUnlocked)
                return;
            Amount = Storage;
            onPropertyChanged("onUnlock");
            OnUnlock?.Invoke();
        }
    }

    public int RequiredUnlocks => config.Unlocks;

    public int RemainingUnlocks => config.Unlocks - data.Unlocks;

    /// <summary>The room is unlocked, and the player hasn't looked at it yet.</summary>
    public bool IsNew => IsUnlocked && !Viewed;

    public bool Viewed => data.Viewed;

    /// <summary>The level that the player sees.</summary>
    public int Level => ProductionUpgradeLevel + StorageUpgradeLevel;

    public int ProductionUpgradeLevel
    {
        get => data.ProductionUpgradeLevel;
        private set => setProperty(() => data.ProductionUpgradeLevel, level => data.ProductionUpgradeLevel = level, value);
    }

    public bool IsProductionUpgradable => config.Upgrades.HasFlag(BuildingConfig.UpgradeType.Production);

    public bool MaxProductionLevelReached => IsLast(ProductionUpgradeLevel);

    public CurrencyData ProductionUpgradeCosts => new(costs.Levels[ProductionUpgradeLevel].ProductionCost);

    /// <summary>Seconds that it takes to produce one load, the <see cref="ProductionAmount"/>.</summary>
    public double ProductionCooldown => ProductionCooldownAtLevel(ProductionUpgradeLevel);

    /// <summary>The size of a load: 1, plus the bonuses of the minions.</summary>
    public double ProductionAmount
    {
        get
        {
            var amount = 1.0;
            for (var i = 0; i < Slots.Count; i++)
                amount += Slots[i].GetCurrentProductionBonus();
            return amount;
        }
    }

    public int StorageUpgradeLevel
    {
        get => data.StorageUpgradeLevel;
        private set => setProperty(() => data.StorageUpgradeLevel, level => data.StorageUpgradeLevel = level, value);
    }

    public bool IsStorageUpgradable => config.Upgrades.HasFlag(BuildingConfig.UpgradeType.Storage);

    public bool MaxStorageLevelReached => IsLast(StorageUpgradeLevel);

    public CurrencyData StorageUpgradeCosts => new(costs.Levels[StorageUpgradeLevel].StorageCost);

    /// <summary>The most that the room can store.</summary>
    public int Storage => StorageAtLevel(StorageUpgradeLevel);

    /// <summary>The stored amount. Only whole units can be collected.</summary>
    public double Amount
    {
        get;
        private set
        {
            data.Amount = Math.Clamp(value, 0, Storage);
            setProperty(ref field, data.Amount);
        }
    }

    public bool IsStorageFull => Amount >= Storage;

    /// <summary>In seconds.</summary>
    public double RemainingStorageTimeUntilFull => (Storage - Amount) / ProductionAmount * ProductionCooldown;

    public double ProductionCooldownAtLevel(int level) => config[level].Production;

    public int StorageAtLevel(int level) => (int)config[level].Storage;

    /// <summary>Produces for this many seconds: a frame, or all the time since the game was closed.</summary>
    public void Update(double seconds)
    {
        if (IsUnlocked && seconds > 0 && !IsStorageFull)
            Amount += ProductionAmount * seconds / ProductionCooldown;
    }

    /// <summary>Removes and returns the whole units. The caller gives them to the player.</summary>
    public long Collect()
    {
        var amount = (long)Amount;
        if (amount == 0)
            return 0;
        Amount -= amount;
        Sounds.Play("Collect");
        OnStorageCollected?.Invoke(ConfigId, amount);
        return amount;
    }

    public void UpgradeProduction(int levels)
    {
        ProductionUpgradeLevel += levels;
        Sounds.Play("Upgrade");
    }

    public void UpgradeStorage(int levels)
    {
        StorageUpgradeLevel += levels;
        Sounds.Play("Upgrade");
    }

    public void BuySlot(BuildingSlot slot)
    {
        slot.IsUnlocked = true;
        onPropertyChanged(nameof(Slots));
    }

    public void IncreaseUnlockProgress(int amount)
    {
        if (amount > 0)
            Unlocks = (int)Math.Min((long)Unlocks + amount, int.MaxValue);
    }

    /// <summary>For developers.</summary>
    public void ForcedUnlock() => IncreaseUnlockProgress(RemainingUnlocks);

    public void MarkAsViewed()
    {
        if (!IsNew)
            return;
        data.Viewed = true;
        onPropertyChanged(nameof(MarkAsViewed));
    }

    /// <summary>The tag that shows the icon of the product in a text.</summary>
    public string GetResourceIconSpriteString() => $"<sprite name={Product.ToString().ToLowerInvariant()}>";

    /// <summary>An amount and its time as texts. If a load takes less than a second, the amount is that of one second.</summary>
    /// <param name="load">The size of a load.</param>
    public (string Amount, string Time) FormatProduction(double load) => ProductionCooldown < 1
        ? (Stringonicer.MakePreciseNumberString(load / ProductionCooldown), GetProductionCooldownString(1))
        : (load.ToString("0.#", Localizer.Culture), GetProductionCooldownStringAtCurrentLevel());

    public string GetProductionCooldownStringAtCurrentLevel() => GetProductionCooldownString(ProductionCooldown);

    public string GetProductionCooldownStringForNextLevel() => GetProductionCooldownString(ProductionCooldownAtLevel(ProductionUpgradeLevel + 1));

    public static string GetProductionCooldownString(double seconds)
    {
        var (text, number) = seconds switch
        {
            < .1 => (LC.BUILDING_DESCRIPTION_MILISECONDS, seconds * 1000),
            < 60 => (LC.BUILDING_DESCRIPTION_SECONDS, seconds),
            < 3600 => (LC.BUILDING_DESCRIPTION_MINUTES, seconds / 60),
            _ => (LC.BUILDING_DESCRIPTION_HOURS, seconds / 3600),
        };
        return Localizer.LocalizeFormatted(text, Stringonicer.MakePreciseNumberString(number, "0.##"));
    }

    /// <summary>A level without a price for the next one is the last.</summary>
    bool IsLast(int level) => level >= Math.Min(config.MaxLevel, costs.Levels.Count);
}
