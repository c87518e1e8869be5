/*
 * Connects the settings popup with Settings, which holds the values, so the properties here mostly
 * read through to it. Changes to volume and window are written at once and then announced to the
 * view. A new language and the deletion of the account wait for the player's answer and then
 * continue in the InitializerUI.VM. Choices travel as indexes, so the texts of the options must
 * keep the order of the list they are made from.
 */
namespace Brindlefog;

public sealed partial class SettingsUI
{
    [VMView<SettingsUI>(IsOverlay = true)]
    public sealed class VM(
        IViews views, Settings settings, FeatureToggleConfig featureToggle, Func<Task<bool>> deleteUser, InitializerUI.VM initializerUI)
        : ViewModel
    {
        /// <summary>
        /// Holds localization keys, not texts. A supported mode without an entry here would make
        /// ScreenModeOptions throw.
        /// </summary>
        static readonly Dictionary<ScreenMode, string> screenModeNames = new()
        {
            [ScreenMode.ExclusiveFullScreen] = LC.POPUP_SETTINGS_SCREENMODE_EXCLUSIVEFULLSCREEN,
            [ScreenMode.FullScreenWindow] = LC.POPUP_SETTINGS_SCREENMODE_WINDOWEDFULLSCREEN,
            [ScreenMode.MaximizedWindow] = LC.POPUP_SETTINGS_SCREENMODE_MAXIMIZEDWINDOW,
            [ScreenMode.Windowed] = LC.POPUP_SETTINGS_SCREENMODE_WINDOWED,
        };

        /// <summary>
        /// Read once, so that the texts, the selected index and the index that comes back from the
        /// view refer to the same order.
        /// </summary>
        readonly IReadOnlyList<string> languages = settings.GetSupportedLanguages();

        /// <summary>
        /// The setter raises the event even for an equal value. The view answers by updating the
        /// slider and the figure beside it.
        /// </summary>
        public float MusicVolume
        {
            get => settings.MusicVolume;
            set
            {
                settings.MusicVolume = value;
                onPropertyChanged(nameof(MusicVolume));
            }
        }

        public float SfxVolume
        {
            get => settings.SfxVolume;
            set
            {
                settings.SfxVolume = value;
                onPropertyChanged(nameof(SfxVolume));
            }
        }

        /// <summary>
        /// A language with the code "de" gets its name from the key "localized_language_de".
        /// </summary>
        public IReadOnlyList<string> LanguageOptions => [.. languages.Select(code => Localizer.L("localized_language_" + code))];

        public int SelectedLanguageIndex => IndexOf(languages, settings.Language);

        public IReadOnlyList<string> ScreenModeOptions => [.. settings.SupportedScreenModes.Select(mode => Localizer.L(screenModeNames[mode]))];

        public int SelectedScreenModeIndex => IndexOf(settings.SupportedScreenModes, settings.ScreenMode);

        public IReadOnlyList<string> ResolutionOptions => [.. settings.SupportedResolutions.Select(size => $"{size.Width} × {size.Height}")];

        /// <summary>
        /// After the player has dragged the window to a size that is not in the list, this is 0,
        /// and the box shows the first resolution although the window has another one.
        /// </summary>
        public int SelectedResolutionIndex => IndexOf(settings.SupportedResolutions, settings.Resolution);

        /// <summary>In the other modes, the screen decides the size of the window.</summary>
        public bool CanChooseResolution => settings.ScreenMode is ScreenMode.Windowed or ScreenMode.ExclusiveFullScreen;

        public bool ShouldShowDeleteAccount => featureToggle.DeleteAccount.IsActiveOnCurrentPlatform;

        /// <summary>Whether there is a consent that the player can change.</summary>
        public bool ShouldShowAppPrivacy => ConsentManager.IsShouldShowAppPrivacyLink();

        /// <summary>
        /// Put together once, when the view model is created; a later change of the version or the
        /// year does not show.
        /// </summary>
        public string Info { get; } = $"© {initializerUI.Initializer.GameTime.UserTime.Year} Brindlefog   {initializerUI.VersionInfo}";

        /// <summary>The screen for redeeming codes. Null without a service for that.</summary>
        public ViewModel? Coupons { get; init; }

        public required ViewModel Profile { get; init; }

        public void GoToProfile() => views.NavigateTo(Profile);

        /// <summary>
        /// Needs Coupons to be set. The view keeps to that by hiding the button while it is null.
        /// </summary>
        public void ShowCoupons() => views.NavigateTo(Coupons!);

        public override void Resume() => ReadWindowState();

        /// <summary>Shows what the player has done to the window meanwhile.</summary>
        public void ReadWindowState()
        {
            // Has to come before the notification, because the view then reads both indexes from
            // the settings again.
            settings.ReadWindowState();
            NotifyWindowChanged();
        }

        public override void Close() => views.NavigateBack(this);

        /// <summary>Asks first, because the game restarts in the other language.</summary>
        public void SelectLanguageIndex(int index)
        {
            // Picking the current language again would otherwise ask for a restart that changes
            // nothing.
            if (index == SelectedLanguageIndex)
                return;
            // The setting stays untouched until the player confirms. With language 0 active and 2
            // picked, a no leaves SelectedLanguageIndex at 0, and the event makes the view move
            // the box from 2 back to 0.
            views.Ask(
                LC.POPUP_SETTINGS_CHANGE_LANGUAGE_TITLE, Localizer.L(LC.POPUP_SETTINGS_CHANGE_LANGUAGE_DESCRIPTION),
                LC.POPUP_BUTTON_CONFIRM, () => ChangeLanguage(languages[index]),
                no: () => onPropertyChanged(nameof(SelectedLanguageIndex)), layer: Layers.RestartQuestions);
        }

        /// <summary>
        /// The index must come from ScreenModeOptions, since it is used on the supported modes
        /// without a check. Resolution is announced too, as it depends on the mode whether it can
        /// be chosen.
        /// </summary>
        public void SelectScreenModeIndex(int index)
        {
            settings.ScreenMode = settings.SupportedScreenModes[index];
            NotifyWindowChanged();
        }

        public void SelectResolutionIndex(int index)
        {
            settings.Resolution = settings.SupportedResolutions[index];
            NotifyWindowChanged();
        }

        public void ShowAppPrivacy() => ConsentManager.ShowConsentPopup(views);

        public void OpenCredits() => views.NavigateTo(new CreditsUI.VM(views));

        public void DeleteAccount() => views.ShowPopup(new PopupUI.VM(
            Localizer.L(LC.POPUP_TITLE_DELETE_ACCOUNT),
            Localizer.L(LC.POPUP_DELETE_ACCOUNT),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_NO), () => { }, ButtonSFX.SoundType.Cancel),
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_YES), () => DeleteUser().Forget()) { IsDestructive = true },
            ],
            showCloseBtn: true, sortingOrder: Layers.AccountDeletion));

        /// <summary>0 if it isn't one of the options.</summary>
        static int IndexOf<T>(IReadOnlyList<T> options, T? selected)
        {
            // The first match wins if an option appears twice. An empty list gives 0 as well,
            // although it has no option 0.
            for (var i = 0; i < options.Count; i++)
                if (EqualityComparer<T>.Default.Equals(options[i], selected))
                    return i;
            return 0;
        }

        /// <summary>
        /// Runs after the player's confirmation. The setting already holds the new language when
        /// the initializer is told.
        /// </summary>
        void ChangeLanguage(string language)
        {
            settings.Language = language;
            initializerUI.ChangeLanguage(language);
        }

        /// <summary>
        /// Started without anybody waiting for it, so it reports the outcome itself: true leads on
        /// to the initializer, false to an error message on the same layer as the question.
        /// </summary>
        async Task DeleteUser()
        {
            if (await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(deleteUser, views))
                initializerUI.ShowAccountDeleted();
            else
                views.ShowMessage(LC.POPUP_TITLE_DELETE_ACCOUNT_ERROR, Localizer.L(LC.POPUP_DELETE_ACCOUNT_ERROR), Layers.AccountDeletion);
        }

        /// <summary>
        /// CanChooseResolution gets no event of its own. The view reads it together with
        /// SelectedResolutionIndex, so that event refreshes it too.
        /// </summary>
        void NotifyWindowChanged()
        {
            onPropertyChanged(nameof(SelectedScreenModeIndex));
            onPropertyChanged(nameof(SelectedResolutionIndex));
        }
    }
}
