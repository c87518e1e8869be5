namespace Brindlefog;

/// <summary>
/// Starts the game over: the main raid returns to its first stage, and the minions lose their upgrades. The player gets souls
/// for both, and a permanent gold bonus, which depends on the highest stage at which the player ever started over.
/// </summary>
public sealed class Reset : Model, IGoldBoost
{
    readonly ResetConfig config;
    readonly ResetData data;
    readonly Currencies currencies;
    readonly Raids raids;
    readonly Avatars avatars;
    readonly Action save;
    readonly PropertyBinding binding;
    bool isStartingOver;

    public Reset(ResetConfig config, ResetData data, Currencies currencies, Raids raids, Avatars avatars, Action save)
    {
        (this.config, this.data, this.currencies, this.raids, this.avatars, this.save) = (config, data, currencies, raids, avatars, save);
        binding = new PropertyBinding()
            .Register(nameof(Raid.CurrentStageIndex), Update)
            .Register(nameof(IAvatar.HealthUpgradeLevel), Update)
            .Register(nameof(IAvatar.SpeedUpgradeLevel), Update)
            .Register(nameof(IAvatar.AttackUpgradeLevel), Update)
            .Register(nameof(IAvatar.SpecialUpgradeLevel), Update)
            .Register(nameof(Avatars.RosterAvatars), BindMinions)
            .Bind(raids.MainRaid)
            .Bind(avatars);
        BindMinions();
        Update();
    }

    /// <summary>The number of stages that the player would lose.</summary>
    public int ResetRaidLevels => raids.MainRaid.CurrentStageIndex;

    public int SoulsForRaidLevelReset => (int)(config.SoulsPerRaidStage * ResetRaidLevels);

    /// <summary>The number of upgrades that the player would lose.</summary>
    public int ResetAvatarLevels => (int)avatars.AllAvatars.Sum(minion => minion.Power);

    public int SoulsForAvatarLevelReset => (int)(config.SoulsPerAvatarUpgrade * ResetAvatarLevels);

    public int SoulsForReset { get; private set => setProperty(ref field, value); }

    public float GoldBoost => config.GoldBoostPerStage * MaxResetStage;

    /// <summary>The gold bonus for a reset now. It only replaces <see cref="GoldBoost"/> if it is higher.</summary>
    public float ExpectedGoldBoost { get; private set => setProperty(ref field, value); }

    /// <summary>The index of the altar's picture.</summary>
    public int BuildingStage { get; private set => setProperty(ref field, value); }

    public int MaxResetStage
    {
        get => data.MaxResetStage;
        private set
        {
            if (setProperty(() => data.MaxResetStage, stage => data.MaxResetStage = stage, value))
                onPropertyChanged(nameof(GoldBoost));
        }
    }

    public int LastResetStage
    {
        get => data.LastResetStage;
        private set => setProperty(() => data.LastResetStage, stage => data.LastResetStage = stage, value);
    }

    public int TotalResets
    {
        get => data.ResetCounter;
        private set => setProperty(() => data.ResetCounter, count => data.ResetCounter = count, value);
    }

    public void Perform()
    {
        var stage = ResetRaidLevels;
        MaxResetStage = Math.Max(MaxResetStage, stage);
        LastResetStage = stage;
        TotalResets++;
        // Must come before the Update below, which sets the amount to 0.
        currencies.Add(new CurrencyData(Currency.Soul, SoulsForReset));
        isStartingOver = true;
        raids.Reset();
        avatars.Reset();
        isStartingOver = false;
        Sounds.Play("Reset");
        Update();
        save();
    }

    protected override void onDispose()
    {
        binding.Free(raids.MainRaid).Free(avatars);
        foreach (var minion in avatars.AllAvatars)
            binding.Free(minion);
    }

    void BindMinions()
    {
        foreach (var minion in avatars.AllAvatars)
            binding.Bind(minion);
    }

    void Update()
    {
        if (isStartingOver)
            return;
        SoulsForReset = SoulsForRaidLevelReset + SoulsForAvatarLevelReset;
        ExpectedGoldBoost = config.GoldBoostPerStage * ResetRaidLevels;
        BuildingStage = config.BuildingStageProgression.Index()
            .Where(entry => entry.Item <= TotalResets)
            .OrderByDescending(entry => entry.Item)
            .FirstOrDefault().Index;
    }
}
