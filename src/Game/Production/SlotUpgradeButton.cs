namespace Brindlefog;

/// <summary>Leads to more room in a place of work, as long as there is some for sale.</summary>
sealed class SlotUpgradeButton(string key, string soldOutKey, Action clicked) : PillowButton(PillowColor.Green, clicked: clicked)
{
    public bool HasMore
    {
        set
        {
            IsEnabled = value;
            Label.SetLocalizationKey(value ? key : soldOutKey);
        }
    }

    /// <summary>Somebody didn't fit in: here is the way.</summary>
    public void Point()
    {
        if (!this.IsMoving())
            this.PunchRotation(10, .5);
    }
}
