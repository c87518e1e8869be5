namespace Brindlefog;

/// <summary>One step of a chain of achievements. It can be completed once.</summary>
public sealed class Achievement : Model
{
    /// <summary>Package ids of the passes in the shop.</summary>
    static readonly Dictionary<PassType, string> passToShopItem = new()
    {
        [PassType.SOUL] = "com.tolvan.brindlefog.soulpass",
        [PassType.PORTAL] = "com.tolvan.brindlefog.portalpass",
    };

    readonly AchievementConfig config;
    readonly AchievementData data;
    readonly AchievementsData achievementsData;
    readonly Action<string> buyPass;

    /// <param name="achievementsData">Knows which passes the player owns.</param>
    /// <param name="buyPass">Opens this package in the shop.</param>
    public Achievement(AchievementConfig config, AchievementData data, AchievementsData achievementsData, Action<string> buyPass)
    {
        (this.config, this.data, this.achievementsData, this.buyPass) = (config, data, achievementsData, buyPass);
        // A claimed step stays complete, even if a new configuration requires more.
        Set(data.IsClaimed ? Required : data.Value);
    }

    /// <summary>Raised when the step is completed, reset, claimed or seen. Not raised when its value changes, because a fight does that very often.</summary>
    public event Action? OnStateChanged;

    public event Action<Achievement>? OnClaimed;

    public string Id => config.Id;

    public int Step => config.Step;

    public string UniqueId => config.UniqueId;

    /// <summary>A localization key.</summary>
    public string Name => config.Name;

    /// <summary>A localization key with <see cref="Required"/> as {0}.</summary>
    public string Description => config.Description;

    public int Required => config.Required;

    public RewardConfig Rewards => config.Rewards;

    /// <summary>The pass that is needed for the reward.</summary>
    public PassType PassType => config.PassType;

    /// <summary><see cref="PassType"/>, or none if the player owns it.</summary>
    public PassType NeededPassType => achievementsData.IsPassUnlocked(PassType) ? PassType.NONE : PassType;

    public int Value
    {
        get;
        private set
        {
            data.Value = value;
            setProperty(ref field, value);
        }
    }

    /// <summary>From 0 to 1. Changes together with <see cref="Value"/>, which raises the event.</summary>
    public float Progress => IsComplete ? 1 : (float)Value / Required;

    public bool IsComplete
    {
        get;
        private set
        {
            if (setProperty(ref field, value))
                OnStateChanged?.Invoke();
        }
    }

    public bool IsClaimed => data.IsClaimed;

    /// <summary>Whether the player knows that the reward can be claimed.</summary>
    public bool IsSeen => data.IsSeen;

    /// <summary>Complete and claimed.</summary>
    public bool IsFinished => IsClaimed && IsComplete;

    public void Set(int amount)
    {
        Value = Math.Clamp(amount, 0, Math.Max(0, Required));
        IsComplete = Value >= Required;
    }

    public void Increase(int amount)
    {
        // Most events count for steps that were completed long ago.
        if (IsComplete)
            return;
        var value = (long)Value + amount;
        if (value < Required)
            Value = (int)value;
        else
            Set(Required);
    }

    public void Reset() => Set(0);

    /// <summary>Returns whether the player gets the reward: once, for a complete step, and with the pass that it needs.</summary>
    public bool TryClaim()
    {
        if (!IsComplete || IsClaimed || NeededPassType != PassType.NONE)
            return false;
        data.IsClaimed = true;
        data.IsSeen = false;
        onPropertyChanged(nameof(IsClaimed));
        OnStateChanged?.Invoke();
        OnClaimed?.Invoke(this);
        return true;
    }

    public void MarkAsSeenWhenNeeded()
    {
        if (!IsComplete || IsClaimed || IsSeen)
            return;
        data.IsSeen = true;
        onPropertyChanged(nameof(IsSeen));
        OnStateChanged?.Invoke();
    }

    /// <summary>Opens the pass in the shop.</summary>
    public void BuyPass() => buyPass(passToShopItem[PassType]);
}
