/*
 * Shows the age question first if it is still open, then a speech whose button leads on to the
 * system's dialog. The view model takes its first page from the service and changes it when the
 * age view closes, and the observer in the constructor then swaps the content.
 */
namespace Brindlefog;

/// <summary>Announces the system's own dialog, for systems that have one. No desktop does. The player answers nothing here.</summary>
public sealed class SDKIOSDefaultPopup : ButlerPopup<SDKIOSDefaultPopup.VM>
{
    public SDKIOSDefaultPopup() => Observe(vm => ShowPage(vm.IsAskingForAge));

    void ShowPage(bool isAskingForAge)
    {
        if (isAskingForAge)
        {
            var age = new AgeVerificationView();
            age.Setup(ViewModel.AgeVerification);
            SetContent(age);
            return;
        }
        SetContent(
            new ButlerSpeech(LC.CONSENT_TEXT),
            TextLink.ToPrivacyPage(),
            new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_OK, () => ViewModel.Close()) { MinSize = new(240, 0) });
    }

    [VMView<SDKIOSDefaultPopup>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly Action ask;

        /// <param name="ask">Opens the system's dialog.</param>
        public VM(SDKConsentService service, IViews views, Action ask)
        {
            (this.views, this.ask) = (views, ask);
            // True only while no age is stored and the region is one where the service asks for
            // it. Otherwise the popup starts with the speech.
            IsAskingForAge = service.ShouldCheckAge();
            AgeVerification = own(new AgeVerificationView.VM(service));
            AgeVerification.EventClosed += () => IsAskingForAge = false;
        }

        public AgeVerificationView.VM AgeVerification { get; }

        public bool IsAskingForAge { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Hides the popup before the system's dialog opens, and disposes the view model last.
        /// </summary>
        public override void Close()
        {
            views.Hide(this);
            ask();
            Dispose();
        }
    }
}
