namespace Brindlefog;

/// <summary>
/// A slot of the replicator: for sale, then free, running, finished, and free again. While it is free, the player plans a
/// minion and an amount of souls. Callers charge all prices.
/// </summary>
public sealed class ReplicatorSlot : Model, IUpgradableSlot
{
    readonly ReplicatorSlotData data;
    readonly ReplicatorSlotUnlockConfig unlock;
    readonly ReplicatorConfig config;
    readonly Func<DateTime> getNow;
    readonly Avatars avatars;
    readonly Rewards rewards;

    public ReplicatorSlot(
        ReplicatorSlotData data, ReplicatorSlotUnlockConfig unlock, ReplicatorConfig config, Func<DateTime> getNow, Avatars avatars, Rewards rewards)
    {
        (this.data, this.unlock, this.config, this.getNow, this.avatars, this.rewards) = (data, unlock, config, getNow, avatars, rewards);
        if (!IsStarted)
        {
            SetMinion(null);
            return;
        }
        if (avatars.AllAvatars.FirstOrDefault(avatar => avatar.Id == data.SlotAvatarId) is { } minion)
        {
            minion.IsOnReplication = true;
            SlotAvatar = new(minion, MaxCards);
        }
        Update();
    }

    /// <summary>From 0.</summary>
    public int Index => unlock.SlotIndex;

    /// <summary>Whether it was bought.</summary>
    public bool IsUnlocked { get => data.IsUnlocked; private set => setProperty(() => data.IsUnlocked, isBought => data.IsUnlocked = isBought, value); }

    public CurrencyData UnlockCost => new(unlock.Currency, unlock.Cost);

    public int Level { get => data.Level; private set => setProperty(() => data.Level, level => data.Level = level, value); }

    public int MaxCards => config.MinPossibleSlotCardAmount + Level;

    public int RemainingUpgrades => Math.Max(0, config.MaxSlotUpgrades - Level);

    /// <summary>The planned minion, or the one that is being copied. Null if there is none, or it is no longer configured.</summary>
    public ReplicatorAvatar? SlotAvatar { get; private set => setProperty(ref field, value); }

    /// <summary>Souls for one shard of the planned minion.</summary>
    public long SoulsPerShard { get; private set => setProperty(ref field, value); }

    /// <summary>In souls.</summary>
    public long MinSpendAmount => SoulsPerShard * config.MinRewardedMinionShards;

    /// <summary>In souls.</summary>
    public long MaxSpendAmount => SoulsPerShard * config.MaxRewardedMinionShards;

    /// <summary>The price of the plan.</summary>
    public long AddedSouls { get; private set => setProperty(ref field, value); }

    /// <summary>The number of shards that the player gets.</summary>
    public int RewardCards { get => data.RewardCards; private set => setProperty(() => data.RewardCards, cards => data.RewardCards = cards, value); }

    public TimeSpan Duration { get => data.Duration; private set => setProperty(() => data.Duration, duration => data.Duration = duration, value); }

    /// <summary>The duration for the most shards.</summary>
    public TimeSpan MaxDuration => TimeSpan.FromMinutes(config.MaxDurationInMinutes);

    /// <summary>True from the start until the shards are collected.</summary>
    public bool IsStarted { get => data.IsStarted; private set => setProperty(() => data.IsStarted, isStarted => data.IsStarted = isStarted, value); }

    public bool IsFinished { get => data.IsFinished; private set => setProperty(() => data.IsFinished, isFinished => data.IsFinished = isFinished, value); }

    public TimeSpan RemainingDuration { get; private set => setProperty(ref field, value); }

    /// <summary>The remaining part of the duration, from 1 to 0.</summary>
    public float Progress { get; private set => setProperty(ref field, value); }

    /// <summary>The price to finish now.</summary>
    public int FinishDiamondCost { get; private set => setProperty(ref field, value); }

    /// <summary>Check this before the player pays.</summary>
    public bool CanStart => IsUnlocked && !IsStarted && RewardCards > 0 && SlotAvatar is { IsAvailable: true };

    public CurrencyData GetUpgradeCost(int levels) => SlotUpgradeConfig.PriceOf(config.SlotUpgrades, Level, levels);

    /// <summary>
    /// Plans the fewest shards of a minion, or nothing for null. Ignores a minion that is busy or has too many shards.
    /// </summary>
    public void UpdateSlotAvatar(IAvatar? avatar)
    {
        var minion = avatar is null ? null : WorkingAvatar.Unwrap(avatar);
        if (!IsUnlocked || IsStarted || minion is { IsAvailable: false } || minion?.Shards > MaxCards)
            return;
        SetMinion(minion);
    }

    /// <summary>Plans the souls for one more shard.</summary>
    public void AddSoul() => Plan(Math.Min(MaxSpendAmount, AddedSouls + SoulsPerShard));

    /// <summary>Plans the souls for one shard less.</summary>
    public void RemoveSoul() => Plan(Math.Max(MinSpendAmount, AddedSouls - SoulsPerShard));

    /// <summary>Removes the plan, unless the replication has started.</summary>
    public void ResetOnAvailable() => UpdateSlotAvatar(null);

    /// <summary>The minion leaves all its squads.</summary>
    public void Start()
    {
        if (!CanStart || SlotAvatar is not { Avatar: var minion })
            return;
        data.StartDate = getNow();
        minion.IsOnReplication = true;
        IsStarted = true;
        avatars.RemoveFromAllSquads([minion]);
        Update();
    }

    /// <summary>Finishes the replication, even if time remains.</summary>
    public void Finish()
    {
        if (!IsStarted || IsFinished)
            return;
        SetRemaining(TimeSpan.Zero);
        IsFinished = true;
    }

    /// <summary>Releases the minion and queues its shards as a reward.</summary>
    public void Claim()
    {
        if (!IsFinished)
            return;
        if (SlotAvatar is { Avatar: var minion })
        {
            minion.IsOnReplication = false;
            rewards.Enqueue(ShardRewardGenerationData.WithoutReroll(new(minion.Faction, minion.Rarity, minion.Type, minion.ShardId, RewardCards)));
        }
        IsStarted = false;
        IsFinished = false;
        SetMinion(null);
    }

    public void Unlock() => IsUnlocked = true;

    public void Upgrade(int levels)
    {
        Level += levels;
        if (SlotAvatar is { } minion)
            minion.MaxSlotCards = MaxCards;
        onPropertyChanged(nameof(MaxCards));
    }

    public void Update()
    {
        if (!IsStarted || IsFinished)
            return;
        var now = getNow();
        data.StartDate = ClockCorrection.ClampStart(data.StartDate, now);
        var remaining = ClockCorrection.GetRemaining(data.StartDate + Duration, now);
        if (remaining > TimeSpan.Zero)
            SetRemaining(remaining);
        else
            Finish();
    }

    protected override void onDispose() => SlotAvatar?.Dispose();

    /// <summary>Grows with the minion's shards and rarity.</summary>
    long GetSoulsPerShard(IAvatar minion) => (long)(config.BaseSoulCostPerRewardedShard
        * MathF.Pow(minion.Shards, config.SoulCostMinionShardExponent)
        * MathF.Pow(GetRank(minion.Rarity), config.SoulCostMinionRarityExponent));

    /// <summary>Begins a new plan, because every minion has its own price.</summary>
    void SetMinion(IAvatar? minion)
    {
        var previous = SlotAvatar;
        data.SlotAvatarId = minion?.Id;
        SoulsPerShard = minion is null ? 0 : GetSoulsPerShard(minion);
        Plan(MinSpendAmount);
        SlotAvatar = minion is null ? null : new(minion, MaxCards);
        previous?.Dispose();
    }

    void Plan(long souls)
    {
        if (IsStarted)
            return;
        RewardCards = SoulsPerShard > 0 ? (int)(souls / SoulsPerShard) : 0;
        Duration = RewardCards * config.DurationPerShard;
        AddedSouls = souls;
    }

    void SetRemaining(TimeSpan remaining)
    {
        Progress = Duration > TimeSpan.Zero ? (float)(remaining / Duration) : 0;
        FinishDiamondCost = (int)(remaining.TotalMinutes * config.FinishDiamondCostPerMinute);
        RemainingDuration = remaining;
    }

    static int GetRank(Rarity rarity) => rarity switch
    {
        Rarity.None => 0,
        Rarity.Common => 1,
        Rarity.Rare => 2,
        Rarity.UltraRare => 3,
        Rarity.Epic or Rarity.All => 4,
        _ => throw new ArgumentOutOfRangeException(nameof(rarity), rarity, "No minion has this rarity."),
    };
}
