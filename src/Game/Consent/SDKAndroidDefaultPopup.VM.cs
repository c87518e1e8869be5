namespace Brindlefog;

public sealed partial class SDKAndroidDefaultPopup
{
    public enum Page
    {
        /// <summary>Accept all services, or choose them one by one.</summary>
        Start,
        Configure,
        Age,
    }

    /// <summary>Answers are stored when the popup closes. If the program ends before, the player is asked again.</summary>
    [VMView<SDKAndroidDefaultPopup>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly SDKConsentService service;
        readonly IViews views;
        readonly bool needConsent;

        /// <param name="sdksToHighlight">Opens the list of all services, with these in red. Null for the short question.</param>
        /// <param name="needConsent">Whether to ask for more than the age.</param>
        public VM(SDKConsentService service, IViews views, IReadOnlyList<SDKIdentifier>? sdksToHighlight, bool needConsent)
        {
            (this.service, this.views, this.needConsent) = (service, views, needConsent);
            Toggles = [.. service.GetSDKsInProject().Select(identifier => own(new SDKToggleHelper.VM(identifier)
            {
                // On unless the player has refused it before, because accepting on the start page stores these values.
                IsOn = !service.WasAskedFor(identifier) || service.HasUserAllowedToTrack(identifier),
                IsHighlighted = sdksToHighlight?.Contains(identifier) == true,
            }))];
            HasHighlights = Toggles.Any(toggle => toggle.IsHighlighted);
            ConsentPage = CurrentPage = sdksToHighlight is null ? Page.Start : Page.Configure;
            AgeVerification = own(new AgeVerificationView.VM(service));
            AgeVerification.EventClosed += AgeVerificationViewOnEventClosed;
        }

        public IReadOnlyList<SDKToggleHelper.VM> Toggles { get; }

        public bool HasHighlights { get; }

        public Page CurrentPage { get; private set => setProperty(ref field, value); }

        public AgeVerificationView.VM AgeVerification { get; }

        /// <summary>The page that follows the question for the age.</summary>
        Page ConsentPage { get; }

        public void OpenWindow()
        {
            views.Show(this);
            if (!service.AsksForAge)
                return;
            CurrentPage = Page.Age;
            AgeVerification.CheckAge();
        }

        public void Configure() => CurrentPage = Page.Configure;

        public void ToggleAll(bool isOn)
        {
            foreach (var toggle in Toggles)
                if (!toggle.IsNecessary)
                    toggle.IsOn = isOn;
        }

        public void CloseWindow()
        {
            foreach (var toggle in Toggles)
                service.SetUserHasAllowedToTrack(toggle.Identifier, toggle.IsOn);
            views.Hide(this);
            service.OnPopupClosed();
            Dispose();
        }

        void AgeVerificationViewOnEventClosed()
        {
            if (needConsent)
                CurrentPage = ConsentPage;
            else
                CloseWindow();
        }
    }
}
