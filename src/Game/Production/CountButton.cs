namespace Brindlefog;

/// <summary>One more, or one less. There may be hundreds to count: whoever holds it down counts on, ever faster.</summary>
sealed class CountButton : RoundButton
{
    readonly Action<int> count;

    /// <param name="count">Gets how many at once.</param>
    public CountButton(string sign, Action<int> count) : base(PillowColor.Green, sign)
    {
        this.count = count;
        Add(new AccelerateIncreaseButton(step => Count((int)step)) { StartDelay = .4, DelayModFactor = .8, IncreaseModFactor = 1.2f });
    }

    /// <summary>A key that is held repeats itself.</summary>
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
