namespace Brindlefog.Framework;

/// <summary>
/// A button that acts when it is pressed, not when it is released, and if it is holdable again and again while it is held,
/// ever faster or by its <see cref="Rhythm"/>. It stops when the pointer has left it, and doesn't go on by itself.
/// </summary>
public class ExtendedButton : PillowButton
{
    Func<bool>? action;
    CancellationTokenSource? hold;

    public ExtendedButton(PillowColor color, string key = "") : base(color, key)
    {
        // The pointer has acted when it is let go.
        Pointer.Click = null;
        Pointer.Exit += _ => StopHold();
    }

    public bool IsHoldable { get; set; }

    /// <summary>Seconds from the press to the first repetition.</summary>
    public double HoldDelay { get; set; } = .5;

    /// <summary>Seconds from the first repetition to the second.</summary>
    public double ActionDelay { get; set; } = .2;

    /// <summary>Each further wait is this much of the one before.</summary>
    public double DelayMultiplier { get; set; } = .95;

    /// <summary>Seconds until the next repetition, for whoever knows better than <see cref="ActionDelay"/>.</summary>
    public Func<double>? Rhythm { get; set; }

    /// <param name="action">Answers whether it did something and may be repeated.</param>
    public void SetCallback(Func<bool>? action) => this.action = action;

    /// <summary>Whether it reacts.</summary>
    public bool Interactable { get => IsEnabled; set => SetInteractionState(value); }

    public void SetInteractionState(bool state) => IsEnabled = state;

    protected override void OnPressed(PointerEvent e)
    {
        base.OnPressed(e);
        // What it does may have taken the pointer away.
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

    /// <summary>With the click sound, and for whoever listens.</summary>
    bool Act()
    {
        base.OnClick();
        return action?.Invoke() == true;
    }

    void StartHold()
    {
        StopHold();
        if (!IsActive)
            return;
        hold = new();
        Repeat(hold.Token).Forget();
    }

    void StopHold()
    {
        hold?.Cancel();
        hold = null;
    }

    async Task Repeat(CancellationToken released)
    {
        var loop = Stage!.Loop;
        await loop.Delay(HoldDelay, released);
        for (var delay = ActionDelay; IsEnabled && action?.Invoke() == true; delay *= DelayMultiplier)
            await loop.Delay(Rhythm?.Invoke() ?? delay, released);
    }
}
