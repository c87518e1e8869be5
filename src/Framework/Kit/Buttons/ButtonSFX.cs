namespace Brindlefog.Framework;

/// <summary>
/// Plays a click sound for its parent button. A <see cref="KitButton"/> doesn't need it, because it has a <see cref="KitButton.Sound"/>.
/// </summary>
public sealed class ButtonSFX(ButtonSFX.SoundType soundType = ButtonSFX.SoundType.Ok) : Behaviour
{
    public enum SoundType
    {
        Open = 0,
        Close = 1,
        Ok = 2,
        Cancel = 3,
        Purchase = 4,
    }

    Button? button;

    public SoundType Type { get; set; } = soundType;

    public static void Play(SoundType type) => Sounds.Play(type switch
    {
        SoundType.Open => "ClickOpen",
        SoundType.Close => "ClickClose",
        SoundType.Ok => "ClickOk",
        SoundType.Cancel => "ClickCancel",
        SoundType.Purchase => "ClickPurchase",
        _ => null,
    });

    protected override void OnCreated()
    {
        button = Target as Button;
        if (button is null)
            Log.Error($"No attached button on {Target.Name}. The ButtonSFX Script needs a Button or an ExtendedButton.");
    }

    protected override void OnActivated() => button?.Clicked += Play;

    protected override void OnDeactivated() => button?.Clicked -= Play;

    void Play() => Play(Type);
}
