namespace Brindlefog;

/// <summary>Opens the upgrade of a slot. Disabled when there are no upgrades left.</summary>
sealed class SlotUpgradeButton(string key, string maxLevelKey, Action clicked) : TextButton(ButtonColor.Green, clicked: clicked)
{
    public bool HasUpgradesLeft
    {
        set
        {
            IsEnabled = value;
            Label.SetLocalizationKey(value ? key : maxLevelKey);
        }
    }

    /// <summary>Call this when a minion has too many shards for the slot.</summary>
    public void Wobble()
    {
        if (!this.IsAnimating())
            this.PunchRotation(10, .5);
    }
}
