/*
 * Asks for an age in a text field and replaces the question with a page that only quits if the age
 * is too low. Typing sets Text, which updates CanConfirm and so the button; Confirm parses the
 * text, hands the age to the consent service and calls CheckAge. That sets IsTooYoung, which
 * rebuilds the page, or raises EventClosed.
 */
using System.Globalization;

namespace Brindlefog;

/// <summary>Asks for the player's age. Players who are too young can only quit.</summary>
public sealed class AgeVerificationView : View<AgeVerificationView.VM>
{
    readonly Column content = new(30);
    TextButton? confirm;

    public AgeVerificationView()
    {
        Children = [content];
        Observe(vm => ShowPage(vm.IsTooYoung));
        Observe(vm => ShowConfirm(vm.CanConfirm));
    }

    void ShowPage(bool isTooYoung)
    {
        content.DestroyChildren();
        content.Add(isTooYoung ? CreateResponse() : CreateQuestion());
    }

    /// <summary>
    /// The button is null until CreateQuestion has run; a call before that does nothing.
    /// </summary>
    void ShowConfirm(bool canConfirm) => confirm?.IsVisible = canConfirm;

    Node[] CreateQuestion() =>
    [
        new ButlerSpeech(LC.CONSENT_AGE),
        new Row(24)
        {
            Children =
            [
                new TextField(characterLimit: 3, text => ViewModel.Text = text)
                {
                    Width = 300, Placeholder = Localizer.L(LC.CONSENT_ENTER_AGE), Submitted = _ => ViewModel.Confirm(),
                },
                (confirm = new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_OK, () => ViewModel.Confirm()) { MinSize = new(240, 0) }),
            ],
        },
        TextLink.ToPrivacyPage(),
    ];

    static Node[] CreateResponse() =>
        [new ButlerSpeech(LC.CONSENT_TOO_YOUNG), new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_OK, Game.Quit) { MinSize = new(240, 0) }];

    public sealed class VM(SDKConsentService service) : ViewModel
    {
        const int MinAge = 4;

        /// <summary>Raised when the player is old enough.</summary>
        public event Action? EventClosed;

        /// <summary>The age as typed.</summary>
        public string Text
        {
            get;
            set
            {
                if (setProperty(ref field, value))
                    CanConfirm = value.Length > 0;
            }
        } = "";

        public bool CanConfirm { get; private set => setProperty(ref field, value); }

        public bool IsTooYoung { get; private set => setProperty(ref field, value); }

        public void Confirm()
        {
            // Text that isn't a whole number, such as "4a", leaves the question open and stores
            // nothing.
            if (!int.TryParse(Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var age))
                return;
            service.Age = age;
            CheckAge();
        }

        /// <summary>Call this at the start as well: a player who has already answered isn't asked again.</summary>
        public void CheckAge()
        {
            // Null means not answered yet. Subscribe to EventClosed before calling this, because a
            // stored age raises it immediately.
            if (service.Age is not { } age)
                return;
            // An age of 3 is too young, 4 is accepted.
            if (age < MinAge)
                IsTooYoung = true;
            else
                EventClosed?.Invoke();
        }
    }
}
