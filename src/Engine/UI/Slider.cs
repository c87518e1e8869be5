namespace Engine;

/// <summary>Selects a value by pressing or dragging along the node's width, or with the arrow keys.</summary>
public abstract class Slider : Control
{
    /// <summary>Presses of an arrow key from one end to the other, if <see cref="Step"/> isn't set.</summary>
    const int KeyPresses = 20;

    float value;
    float valueBeforePress;

    protected Slider()
    {
        Pointer.BeginDrag = e =>
        {
            // A vertical drag scrolls the list around the slider, so undo the change that the press has made.
            if (IsEnabled && Math.Abs(e.Delta.X) >= Math.Abs(e.Delta.Y))
                return;
            if (IsEnabled && FindAncestor<ScrollArea>() is not null)
                Value = valueBeforePress;
            e.Decline();
        };
        Pointer.Drag = SetFromPointer;
    }

    /// <summary>Called when the value changes, except by <see cref="SetWithoutNotify"/>.</summary>
    public Action<float>? Changed { get; set; }

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>Distance between the possible values; 0 for any value.</summary>
    public float Step { get; set; }

    public float Value
    {
        get => value;
        set
        {
            if (SetWithoutNotify(value))
                Changed?.Invoke(this.value);
        }
    }

    /// <summary>The value as a fraction of the range, from 0 to 1.</summary>
    public float Fraction => Max > Min ? Math.Clamp((value - Min) / (Max - Min), 0, 1) : 0;

    /// <summary>Distance that the centre of the knob keeps from both ends.</summary>
    protected virtual float Inset => 0;

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    /// <returns>Whether the value has changed.</returns>
    public bool SetWithoutNotify(float value)
    {
        if (Step > 0)
            value = Min + MathF.Round((value - Min) / Step) * Step;
        value = Math.Max(Min, Math.Min(Max, value));
        if (this.value == value)
            return false;
        this.value = value;
        NotifyStateChanged();
        return true;
    }

    public override bool OnKey(KeyDown key)
    {
        if (!IsEnabled || key.Key is not (Key.Left or Key.Right))
            return false;
        var step = Step > 0 ? Step : (Max - Min) / KeyPresses;
        Value += key.Key == Key.Left ? -step : step;
        return true;
    }

    protected override void OnPressed(PointerEvent e)
    {
        valueBeforePress = value;
        SetFromPointer(e);
    }

    void SetFromPointer(PointerEvent e)
    {
        if (!IsEnabled)
            return;
        var x = CanvasToLocal(e.Position).X - Bounds.Min.X - Inset;
        Value = Min + (Max - Min) * Math.Clamp(x / Math.Max(1, Size.X - 2 * Inset), 0, 1);
    }
}
