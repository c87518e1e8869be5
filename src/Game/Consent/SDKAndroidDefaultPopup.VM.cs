namespace Brindlefog;

public sealed partial class SDKAndroidDefaultPopup
{
    public enum Page
    {
        /// <summary>All or one by one.</summary>
        Start,
        Configure,
        Age,
    }

    /// <summary>What counts is stored when it closes. Whoever ends the program before that is asked again.</summary>
    [VMView<SDKAndroidDefaultPopup>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly SDKConsentService service;
        readonly IViews views;
        readonly bool needConsent;

        /// <param name="service">Keeps the answers.</param>
        /// <param name="views">Where it comes up.</param>
        /// <param name="sdksToHighlight">Opens all services one by one, these in red; none for the short question.</param>
        /// <param name="needConsent">Whether there is more to ask than the age.</param>
        public VM(SDKConsentService service, IViews views, IReadOnlyList<SDKIdentifier>? sdksToHighlight, bool needConsent)
        {
            (this.service, this.views, this.needConsent) = (service, views, needConsent);
            Toggles = [.. service.GetSDKsInProject().Select(identifier => own(new SDKToggleHelper.VM(identifier)
            {
                IsOn = !service.WasAskedFor(identifier) || service.HasUserAllowedToTrack(identifier),
                IsHighlighted = sdksToHighlight?.Contains(identifier) == true,
            }))];
            HasHighlights = Toggles.Any(toggle => toggle.IsHighlighted);
            FirstQuestion = CurrentPage = sdksToHighlight is null ? Page.Start : Page.Configure;
            AgeVerification = own(new AgeVerificationView.VM(service));
            AgeVerification.EventClosed += AgeVerificationViewOnEventClosed;
        }

        public IReadOnlyList<SDKToggleHelper.VM> Toggles { get; }

        public bool HasHighlights { get; }

        public Page CurrentPage { get; private set => setProperty(ref field, value); }

        public AgeVerificationView.VM AgeVerification { get; }

        Page FirstQuestion { get; }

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
                CurrentPage = FirstQuestion;
            else
                CloseWindow();
        }
    }
}
