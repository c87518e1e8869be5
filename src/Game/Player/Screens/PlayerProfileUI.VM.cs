using System.Net;

namespace Brindlefog;

public sealed partial class PlayerProfileUI
{
    /// <summary>The player's profile, and the data for opening the account on another computer.</summary>
    [VMView<PlayerProfileUI>]
    public sealed class VM : ViewModel
    {
        readonly PlayerProfile playerProfile;
        readonly Action save, restartGame;
        readonly IViews views;
        readonly ProfileFrameUI.VM frameSelection;

        /// <param name="accounts">Accounts at third-party services.</param>
        /// <param name="save">Called on closing, and also on opening, so that a player who reads the PIN can continue this very game elsewhere.</param>
        /// <param name="restartGame">Called when the account has changed.</param>
        public VM(PlayerProfile playerProfile, IReadOnlyList<SocialAccount> accounts, Action save, Action restartGame, IViews views)
        {
            (this.playerProfile, this.save, this.restartGame, this.views) = (playerProfile, save, restartGame, views);
            Accounts = [.. accounts.Where(account => account.IsSupported)];
            frameSelection = own(new ProfileFrameUI.VM(playerProfile, views));
            observe(playerProfile, its => SelectedProfileSource = its.PreferredProfileSource);
            observe(playerProfile, its => UnlockedProfilePictures = [.. its.UnlockedPictures.Distinct()]);
            observe(playerProfile, its => PublicProfile = its.PublicProfile);
            observe(playerProfile, its => SelectedProfilePicture = its.SelectedProfilePicture);
            observe(playerProfile, its => SelectedProfileFrame = its.SelectedProfileFrame);
            observe(playerProfile, its => SelectedProfileFirstName = its.SelectedProfileFirstName);
            observe(playerProfile, its => SelectedProfileSecondName = its.SelectedProfileSecondName);
        }

        /// <summary>Won pictures come first.</summary>
        public IReadOnlyList<int> UnlockedProfilePictures { get; private set => setProperty(ref field, value); } = [];

        public int SelectedProfilePicture { get; private set => setProperty(ref field, value); }

        public int SelectedProfileFrame { get; private set => setProperty(ref field, value); }

        public string SelectedProfileFirstName { get; private set => setProperty(ref field, value); } = "";

        public string SelectedProfileSecondName { get; private set => setProperty(ref field, value); } = "";

        public IReadOnlyList<string> PossibleProfileFirstNames => playerProfile.PossibleFirstNames;

        public IReadOnlyList<string> PossibleProfileSecondNames => playerProfile.PossibleSecondNames;

        /// <summary>Always raises a change, because the object stays the same.</summary>
        public PublicProfileData PublicProfile { get; private set => setProperty(ref field, value, (_, _) => false); } = null!;

        /// <summary>Only those of services that this build can connect to.</summary>
        public IReadOnlyList<SocialAccount> Accounts { get; }

        /// <summary>Also raises a change if the player's choice was refused, so that its switch turns off again.</summary>
        public ProfileSource SelectedProfileSource { get; private set => setProperty(ref field, value, (_, _) => false); }

        public string ID => playerProfile.ID ?? "";

        public string PIN => playerProfile.Pin ?? "";

        public void SetProfileData(int picture, string firstName, string secondName)
        {
            playerProfile.SelectedProfilePicture = picture;
            playerProfile.SelectedProfileFirstName = firstName;
            playerProfile.SelectedProfileSecondName = secondName;
        }

        /// <summary>Falls back to the default if the player isn't signed in there.</summary>
        public void SetProfileSource(ProfileSource source) => playerProfile.PreferredProfileSource = source;

        public void Login(SocialAccount account) => account.SignIn().Forget();

        public void Logout(SocialAccount account)
        {
            if (SelectedProfileSource == account.Service.Source)
                SetProfileSource(ProfileSource.Default);
            account.SignOut();
        }

        public void GoToFrameSelection() => views.NavigateTo(frameSelection);

        /// <summary>Whether both are filled in and differ from the current account.</summary>
        public bool CanTransfer(string id, string pin) =>
            !string.IsNullOrWhiteSpace(id) && !string.IsNullOrWhiteSpace(pin) && (id.Trim(), pin.Trim()) != (ID, PIN);

        /// <summary>Asks first, because this computer leaves the current account.</summary>
        public void TransferProfile(string id, string pin) => views.Ask(
            LC.PROFILE_SETTINGS_TRANSFER_DIALOG_TITLE, Localizer.L(LC.PROFILE_SETTINGS_TRANSFER_DIALOG_DESCRIPTION),
            LC.PROFILE_SETTINGS_TRANSFER_DIALOG_SWITCH, () => Transfer(id.Trim(), pin.Trim()).Forget(), layer: Layers.AccountMessages);

        public override void Resume() => save();

        /// <summary>Sends the changed profile to the server, so that other players see it at once.</summary>
        public override void Close()
        {
            playerProfile.SafePublicProfile();
            save();
            views.NavigateBack(this);
        }

        async Task Transfer(string id, string pin)
        {
            var response = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => playerProfile.ChangeProfile(id, pin), views);
            if (response.IsSuccess)
            {
                restartGame();
                return;
            }
            var (title, reason) = response.StatusCode switch
            {
                HttpStatusCode.Unauthorized => (LC.PROFILE_SETTINGS_TRANSFER_FAILED_TITLE, LC.PROFILE_SETTINGS_TRANSFER_FAILED_DESCRIPTION),
                HttpStatusCode.TooManyRequests => (LC.PROFILE_SETTINGS_TRANSFER_FAILED_TITLE, LC.PROFILE_SETTINGS_TRANSFER_TOO_MANY),
                HttpStatusCode.Forbidden => (LC.POPUP_TITLE_BANNED, LC.POPUP_BODY_BANNED),
                _ => (LC.CONNECTION_POPUP_TITLE, LC.CONNECTION_POPUP_DESCRIPTION),
            };
            views.ShowPopup(new PopupUI.VM(Localizer.L(title), Localizer.L(reason), [], showCloseBtn: true, sortingOrder: Layers.FailedAccountSwitch));
        }
    }
}
