namespace Brindlefog.Framework;

/// <summary>Base of the game's buttons: a colour, a face that sinks when pressed, and a click sound.</summary>
public abstract class KitButton : Button
{
    // The face is this far above the middle, because the lip is below it.
    const float FaceOffset = Metrics.Lip / 2;

    protected KitButton(ButtonColor color, Action? clicked)
    {
        Color = color;
        Clicked = clicked;
        PressAnimation = new(this, PlaceFace);
        Add(Face);
        Face.Fill(top: Metrics.OutlineWidth, bottom: Metrics.OutlineWidth + Metrics.Lip);
    }

    public ButtonColor Color { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Draws the button pressed although the pointer doesn't press it.</summary>
    public bool LooksPressed
    {
        get;
        set
        {
            field = value;
            OnStateChanged();
        }
    }

    /// <summary>Null for no sound.</summary>
    public ButtonSFX.SoundType? Sound { get; set; } = ButtonSFX.SoundType.Ok;

    /// <summary>Holds the content of the button and sinks when it is pressed.</summary>
    protected Node Face { get; } = new() { Name = "Face" };

    private protected PressAnimation PressAnimation { get; }

    protected override void OnStateChanged() => PressAnimation.Update(LooksPressed);

    protected override void OnClick()
    {
        if (Sound is { } sound)
            ButtonSFX.Play(sound);
        base.OnClick();
    }

    void PlaceFace() => Face.Position = new(0, FaceOffset - Metrics.Lip * PressAnimation.PressAmount);
}
