namespace Brindlefog;

/// <summary>A place in a mine. Who works there belongs to no squad.</summary>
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

    /// <summary>The level of the room from which it can be bought.</summary>
    public int UnlockLevel => unlock.UnlockLevel;

    public CurrencyData UnlockCost => new(unlock.UnlockCost);

    public int Level { get => data.Level; private set => setProperty(() => data.Level, level => data.Level = level, value); }

    public int MaxCards => config.MinPossibleSlotCardAmount + Level;

    public int RemainingUpgrades => Math.Max(0, Math.Min(config.MaxSlotUpgrades - Level, config.MaxPossibleSlotShardAmount - MaxCards));

    public bool IsSlotUpgradeable => RemainingUpgrades > 0;

    /// <summary>Whether somebody has the place, even somebody whom the game doesn't know any more.</summary>
    public bool HasMinion => !string.IsNullOrEmpty(data.AvatarId);

    /// <summary>Who works here.</summary>
    public DungeonAvatar? SlotAvatar { get; private set => setProperty(ref field, value); }

    public CurrencyData GetUpgradeCost(int levels) => SlotUpgradeConfig.PriceOf(config.SlotUpgrades, Level, levels);

    /// <summary>Has somebody else work here from now on. Nobody has two jobs, and nobody fits in with too many shards.</summary>
    public void UpdateSlotAvatar(IAvatar avatar)
    {
        var worker = WorkingAvatar.Unwrap(avatar);
        if (worker.Id == data.AvatarId || !worker.IsAvailable || worker.Shards > MaxCards)
            return;
        Place(worker);
        avatars.RemoveFromAllSquads([worker]);
    }

    public void RemoveSlotAvatar() => Place(null);

    public void Upgrade(int levels)
    {
        Level += levels;
        if (SlotAvatar is { } worker)
            worker.MaxSlotCards = MaxCards;
        onPropertyChanged(nameof(MaxCards));
    }

    /// <summary>What somebody would add to the one that the room makes by itself.</summary>
    public double GetProductionBonusForAvatar(IAvatar avatar)
    {
        var most = config.MaxPossibleSlotShardAmount;
        return MinProductionBonus + FactorOf(avatar.Rarity) * Math.Min(most, avatar.Shards) / most;
    }

    public double GetCurrentProductionBonus() => IsUnlocked && SlotAvatar is { } worker ? GetProductionBonusForAvatar(worker) : 0;

    protected override void onDispose() => SlotAvatar?.Dispose();

    void Place(IAvatar? worker)
    {
        var before = SlotAvatar;
        if (before is not null)
            before.IsInDungeonBuilding = false;
        data.AvatarId = worker?.Id ?? "";
        if (worker is not null)
            worker.IsInDungeonBuilding = true;
        SlotAvatar = worker is null ? null : new(worker, MaxCards);
        before?.Dispose();
    }

    static double FactorOf(Rarity rarity) => rarity switch
    {
        Rarity.None => 0,
        Rarity.Common => 1.5,
        Rarity.Rare or Rarity.UltraRare => 3,
        Rarity.Epic or Rarity.All => 4.5,
        _ => throw new ArgumentOutOfRangeException(nameof(rarity), rarity, "Nobody is that rare."),
    };
}
