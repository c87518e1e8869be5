namespace Brindlefog;

/// <summary>One step of a chain: so much of something is to be done, once in a lifetime.</summary>
public sealed class Achievement : Model
{
    /// <summary>Under which names the shop sells the passes.</summary>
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
    /// <param name="buyPass">Leads to this package in the shop.</param>
    public Achievement(AchievementConfig config, AchievementData data, AchievementsData achievementsData, Action<string> buyPass)
    {
        (this.config, this.data, this.achievementsData, this.buyPass) = (config, data, achievementsData, buyPass);
        // What was paid stays done, also where more is asked for by now.
        Set(data.IsClaimed ? Required : data.Value);
    }

    /// <summary>It is done, or seen, or paid. Quicker than to follow what changes with every blow of a fight.</summary>
    public event Action? OnStateChanged;

    public event Action<Achievement>? OnClaimed;

    public string Id => config.Id;

    public int Step => config.Step;

    public string UniqueId => config.UniqueId;

    /// <summary>A key of the texts.</summary>
    public string Name => config.Name;

    /// <summary>A key of the texts; {0} is <see cref="Required"/>.</summary>
    public string Description => config.Description;

    public int Required => config.Required;

    public RewardConfig Rewards => config.Rewards;

    /// <summary>Without which there is no reward.</summary>
    public PassType PassType => config.PassType;

    /// <summary>The same, while the player lacks it.</summary>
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

    /// <summary>From 0 to 1. It goes with <see cref="Value"/>, which tells of each change.</summary>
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

    /// <summary>The player knows that the reward waits.</summary>
    public bool IsSeen => data.IsSeen;

    /// <summary>Done and paid.</summary>
    public bool IsFinished => IsClaimed && IsComplete;

    public void Set(int amount)
    {
        Value = Math.Clamp(amount, 0, Math.Max(0, Required));
        IsComplete = Value >= Required;
    }

    public void Increase(int amount)
    {
        // Most of all that is counted is counted for what was done long ago.
        if (IsComplete)
            return;
        var value = (long)Value + amount;
        if (value < Required)
            Value = (int)value;
        else
            Set(Required);
    }

    public void Reset() => Set(0);

    /// <summary>Answers whether the reward is the player's now: only once, only for what is done, and only with the pass.</summary>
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

    /// <summary>Leads to where the pass is sold.</summary>
    public void BuyPass() => buyPass(passToShopItem[PassType]);
}
