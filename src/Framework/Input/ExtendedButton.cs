namespace Brindlefog.Framework;

/// <summary>
/// A button that acts when it is pressed, not when it is released. If it is holdable, it repeats its action ever faster while it is held.
/// It stops when the pointer leaves, and doesn't resume when the pointer returns.
/// </summary>
public class ExtendedButton : TextButton
{
    Func<bool>? action;
    CancellationTokenSource? holdCancellation;

    public ExtendedButton(ButtonColor color, string key = "") : base(color, key)
    {
        // The press has already acted, so the release must not.
        Pointer.Click = null;
        Pointer.Exit += _ => StopHold();
    }

    public bool IsHoldable { get; set; }

    /// <summary>Seconds from the press to the first repetition.</summary>
    public double HoldDelay { get; set; } = .5;

    /// <summary>Seconds from the first repetition to the second.</summary>
    public double ActionDelay { get; set; } = .2;

    /// <summary>Each further delay is the previous one times this.</summary>
    public double DelayMultiplier { get; set; } = .95;

    /// <summary>Returns the seconds until the next repetition, in place of <see cref="ActionDelay"/>.</summary>
    public Func<double>? GetActionDelay { get; set; }

    /// <param name="action">Returns whether it did something and may be repeated.</param>
    public void SetCallback(Func<bool>? action) => this.action = action;

    public bool Interactable { get => IsEnabled; set => SetInteractionState(value); }

    public void SetInteractionState(bool state) => IsEnabled = state;

    protected override void OnPressed(PointerEvent e)
    {
        base.OnPressed(e);
        // The action may have ended the press, for example by opening a popup.
        if (Act() && IsHoldable && IsPressed)
            StartHold();
    }

    protected override void OnReleased(PointerEvent e)
    {
        base.OnReleased(e);
        StopHold();
    }

    protected override void OnClick() => Act();

    protected override void OnDeactivated()
    {
        StopHold();
        base.OnDeactivated();
    }

    /// <summary>Also plays the click sound and calls <see cref="Button.Clicked"/>.</summary>
    bool Act()
    {
        base.OnClick();
        return action?.Invoke() == true;
    }

    void StartHold()
    {
        StopHold();
        if (!IsActiveInTree)
            return;
        holdCancellation = new();
        Repeat(holdCancellation.Token).Forget();
    }

    void StopHold()
    {
        holdCancellation?.Cancel();
        holdCancellation = null;
    }

    async Task Repeat(CancellationToken released)
    {
        var loop = Stage!.Loop;
        await loop.Delay(HoldDelay, released);
        for (var delay = ActionDelay; IsEnabled && action?.Invoke() == true; delay *= DelayMultiplier)
            await loop.Delay(GetActionDelay?.Invoke() ?? delay, released);
    }
}
