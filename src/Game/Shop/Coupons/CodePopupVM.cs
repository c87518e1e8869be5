namespace Brindlefog;

/// <summary>Base for popups in which the player types a code.</summary>
public abstract class CodePopupVM(IViews views) : ViewModel
{
    /// <summary>"No refunds, no questions, no returning the goose."</summary>
    const string RefusalLine = LC.SHOP_DUDE_6;

    public ShopDude.VM ShopDude { get; } = new([LC.PROMOCODES_SPEECHBUBBLE]);

    public string InputText
    {
        get;
        set
        {
            if (!setProperty(ref field, value))
                return;
            if (IsRefused)
                ShowMessage(Localizer.L(LC.PROMOCODES_BOTTOM_DESCRIPTION));
            onTyped();
        }
    } = "";

    /// <summary>Shown above the input field.</summary>
    public abstract string Invitation { get; }

    /// <summary>Shown below the input field.</summary>
    public string Message { get; private set => setProperty(ref field, value); } = Localizer.L(LC.PROMOCODES_BOTTOM_DESCRIPTION);

    /// <summary>Number of refused codes. It changes with each refusal, even if the message stays the same.</summary>
    public int Refusals { get; private set => setProperty(ref field, value); }

    public bool IsRefused { get; private set => setProperty(ref field, value); }

    public string ButtonText { get; protected set => setProperty(ref field, value); } = Localizer.L(LC.PROMOCODES_REDEEM);

    public bool CanConfirm { get; protected set => setProperty(ref field, value); } = true;

    public abstract void ConfirmCode();

    /// <summary>Each visit starts with an empty field.</summary>
    public override void Resume()
    {
        InputText = "";
        ShowMessage(Localizer.L(LC.PROMOCODES_BOTTOM_DESCRIPTION));
        ShopDude.Say(Localizer.L(LC.PROMOCODES_SPEECHBUBBLE), ShopDudePicture.Mood.Whisper);
    }

    public override void Close() => views.NavigateBack(this);

    protected virtual void onTyped() { }

    protected void ShowMessage(string message) => (Message, IsRefused) = (message, false);

    protected void Refuse(string reason)
    {
        (Message, IsRefused) = (reason, true);
        Refusals++;
        ShopDude.Say(Localizer.L(RefusalLine), ShopDudePicture.Mood.Comfort);
    }

    protected override void onDispose() => ShopDude.Dispose();
}
