namespace Brindlefog;

/// <summary>A plus or minus button. While it is held, it counts faster and faster.</summary>
sealed class StepperButton : RoundButton
{
    readonly Action<int> count;

    /// <param name="count">Called with the number of steps.</param>
    public StepperButton(string icon, Action<int> count) : base(ButtonColor.Green, icon)
    {
        this.count = count;
        Add(new AccelerateIncreaseButton(step => Count((int)step)) { StartDelay = .4, DelayModFactor = .8, IncreaseModFactor = 1.2f });
    }

    /// <summary>A held key repeats itself, so each event is one step.</summary>
    public override bool OnKey(KeyDown key)
    {
        if (!base.OnKey(key))
            return false;
        Count(1);
        return true;
    }

    void Count(int amount)
    {
        if (IsEnabled)
            count(amount);
    }
}
