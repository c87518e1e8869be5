/*
 * Connects a text field, a confirm button and the shopkeeper to a CodePopupVM. Typed text flows
 * into InputText and changes of InputText flow back into the field, while submitting the field and
 * pressing the button both go through Confirm to ConfirmCode. Setup has to come before any input,
 * because the handlers read ViewModel when they fire.
 */
namespace Brindlefog;

/// <summary>A popup to type a code, with the shopkeeper beside it.</summary>
public abstract class CodePopup<VM> : View<VM> where VM : CodePopupVM
{
    readonly ShopDude dude = new(width: 720);
    readonly PopupFrame frame;
    readonly TextField inputField;
    readonly DynamicFont invitation = new(FontStyle.Description) { Horizontal = HorizontalAlignment.Center };
    readonly DynamicFont message = new(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(980, float.PositiveInfinity) };
    readonly TextButton confirm;

    protected CodePopup(string titleKey)
    {
        Layer = Layers.Popups;
        dude.PlaceBubble(70, 60);
        inputField = new TextField(changed: text => ViewModel.InputText = text) { Size = new(620, 124), Submitted = _ => Confirm() };
        inputField.Style = inputField.Style with { Size = 52 };
        frame = new PopupFrame(titleKey, close: () => ViewModel.Close()) { HasLantern = false, Size = new(1180, 720) };
        frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });
        frame.Content = new Column(14)
        {
            Children =
            [
                invitation,
                new Node { Size = new(980, 310), Children = [new Image("shop/coupon-ticket").At(0, 0), inputField.At(58, 94)] },
                message,
                (confirm = new TextButton(ButtonColor.Gold, clicked: Confirm) { Size = new(420, 124), TextSize = 52 }),
            ],
        };
        Children = [new ModalOverlay(), new FixedLayout(1800) { Children = [frame.At(660, 200), dude.At(40, 240)] }];
        Observe(vm => invitation.Text = vm.Invitation);
        // Leaves space for the reason of a refusal, which can have three lines.
        Observe(vm => invitation.Active = !vm.IsRefused);
        Observe(vm => message.Text = vm.Message);
        Observe(vm => message.Color = vm.IsRefused ? Palette.Warning : Palette.SecondaryText);
        Observe(vm => confirm.Text = vm.ButtonText);
        Observe(vm => confirm.IsEnabled = vm.CanConfirm);
        Observe(vm => ShowRefusal(vm.Refusals));
        Observe(vm => SetInputText(vm.InputText));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The shopkeeper is a view of its own and gets its view model here, not through an
        // observer.
        dude.Setup(viewModel.ShopDude);
    }

    public override void Show()
    {
        base.Show();
        Stage?.Keyboard.SetFocus(inputField);
    }

    void Confirm()
    {
        // Submitting the field bypasses the button, so its enabled state has to be tested here.
        if (confirm.IsEnabled)
            ViewModel.ConfirmCode();
    }

    void SetInputText(string text)
    {
        // After typing, the field already holds this text and nothing is written. When Resume
        // empties InputText, the texts differ and the field is cleared.
        if (inputField.Text != text)
            inputField.Text = text;
    }

    void ShowRefusal(int refusals)
    {
        // Zero means that nothing was refused yet. Refuse sets the message before it raises the
        // count, for example from 1 to 2, so the text that shakes is already the new one.
        if (refusals == 0 || !IsActiveInTree)
            return;
        message.PunchRotation(3, .4);
        // So that the player can correct the code at once.
        Stage?.Keyboard.SetFocus(inputField);
    }
}
