namespace Brindlefog.Framework;

/// <summary>What all buttons of the game share: a colour, a face that sinks with everything on it, and a click sound.</summary>
public abstract class KitButton : Button
{
    // The face lies this much above the middle, since the lip is below it.
    const float FaceOffset = Measures.Lip / 2;

    protected KitButton(PillowColor color, Action? clicked)
    {
        Color = color;
        Clicked = clicked;
        Motion = new(this, PlaceFace);
        Add(Face);
        Face.Fill(0, 6, 0, 16);
    }

    public PillowColor Color { get; set => SetLook(ref field, value); }

    /// <summary>Shows it pressed although nobody presses it: a key does, or a picture of it needs it.</summary>
    public bool LooksPressed
    {
        get;
        set
        {
            field = value;
            OnLookChanged();
        }
    }

    /// <summary>None for a silent one.</summary>
    public ButtonSFX.SoundType? Sound { get; set; } = ButtonSFX.SoundType.Ok;

    /// <summary>What lies on the button. It sinks when the button is pressed.</summary>
    protected Node Face { get; } = new() { Name = "Face" };

    private protected PressMotion Motion { get; }

    protected override void OnLookChanged() => Motion.Follow(LooksPressed);

    protected override void OnClick()
    {
        if (Sound is { } sound)
            ButtonSFX.Play(sound);
        base.OnClick();
    }

    void PlaceFace() => Face.Position = new(0, FaceOffset - Measures.Lip * Motion.Sink);
}
