namespace Brindlefog;

/// <summary>A slot for a minion that works in a room. The minion leaves all its squads.</summary>
public sealed class BuildingSlot : Model, IUpgradableSlot
{
    public const double MinProductionBonus = .5;

    readonly BuildingSlotData data;
    readonly BuildingSlotUnlockConfig unlock;
    readonly BuildingSlotsConfig config;
    readonly Avatars avatars;

    public BuildingSlot(BuildingSlotData data, BuildingSlotUnlockConfig unlock, BuildingSlotsConfig config, Avatars avatars)
    {
        (this.data, this.unlock, this.config, this.avatars) = (data, unlock, config, avatars);
        if (HasMinion && avatars.AllAvatars.FirstOrDefault(avatar => avatar.Id == data.AvatarId) is { } worker)
        {
            worker.IsInDungeonBuilding = true;
            SlotAvatar = new(worker, MaxCards);
        }
    }

    /// <summary>Whether it was bought.</summary>
    public bool IsUnlocked { get => data.IsUnlocked; set => setProperty(() => data.IsUnlocked, isBought => data.IsUnlocked = isBought, value); }

    /// <summary>The level of the room from which the slot can be bought.</summary>
    public int UnlockLevel => unlock.UnlockLevel;

    public CurrencyData UnlockCost => new(unlock.UnlockCost);

    public int Level { get => data.Level; private set => setProperty(() => data.Level, level => data.Level = level, value); }

    public int MaxCards => config.MinPossibleSlotCardAmount + Level;

    public int RemainingUpgrades => Math.Max(0, Math.Min(config.MaxSlotUpgrades - Level, config.MaxPossibleSlotShardAmount - MaxCards));

    public bool IsSlotUpgradeable => RemainingUpgrades > 0;

    /// <summary>True even if the minion is no longer configured.</summary>
    public bool HasMinion => !string.IsNullOrEmpty(data.AvatarId);

    /// <summary>Null if the slot is free or its minion is no longer configured.</summary>
    public DungeonAvatar? SlotAvatar { get; private set => setProperty(ref field, value); }

    public CurrencyData GetUpgradeCost(int levels) => SlotUpgradeConfig.PriceOf(config.SlotUpgrades, Level, levels);

    /// <summary>
    /// Puts a minion to work here in place of the present one. Does nothing if it is busy or has too many shards.
    /// </summary>
    public void UpdateSlotAvatar(IAvatar avatar)
    {
        var worker = WorkingAvatar.Unwrap(avatar);
        if (worker.Id == data.AvatarId || !worker.IsAvailable || worker.Shards > MaxCards)
            return;
        SetWorker(worker);
        avatars.RemoveFromAllSquads([worker]);
    }

    public void RemoveSlotAvatar() => SetWorker(null);

    public void Upgrade(int levels)
    {
        Level += levels;
        if (SlotAvatar is { } worker)
            worker.MaxSlotCards = MaxCards;
        onPropertyChanged(nameof(MaxCards));
    }

    /// <summary>What the minion would add to each load.</summary>
    public double GetProductionBonusForAvatar(IAvatar avatar)
    {
        var maxShards = config.MaxPossibleSlotShardAmount;
        return MinProductionBonus + GetRarityFactor(avatar.Rarity) * Math.Min(maxShards, avatar.Shards) / maxShards;
    }

    public double GetCurrentProductionBonus() => IsUnlocked && SlotAvatar is { } worker ? GetProductionBonusForAvatar(worker) : 0;

    protected override void onDispose() => SlotAvatar?.Dispose();

    void SetWorker(IAvatar? worker)
    {
        var previous = SlotAvatar;
        if (previous is not null)
            previous.IsInDungeonBuilding = false;
        data.AvatarId = worker?.Id ?? "";
        if (worker is not null)
            worker.IsInDungeonBuilding = true;
        SlotAvatar = worker is null ? null : new(worker, MaxCards);
        previous?.Dispose();
    }

    static double GetRarityFactor(Rarity rarity) => rarity switch
    {
        Rarity.None => 0,
        Rarity.Common => 1.5,
        Rarity.Rare or Rarity.UltraRare => 3,
        Rarity.Epic or Rarity.All => 4.5,
        _ => throw new ArgumentOutOfRangeException(nameof(rarity), rarity, "No minion has this rarity."),
    };
}
