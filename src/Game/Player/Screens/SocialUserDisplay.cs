/*
 * Shows one selectable row for a profile source and derives everything in it from the profile view
 * model and the optional account. While the row is active, a change in either one runs Refresh,
 * which rewrites the switch, name, picture and buttons. Input goes the other way: the switch
 * stores the source through Choose, and the buttons call Login and Logout on the profile.
 */
namespace Brindlefog;

/// <summary>A row for choosing whose name and picture are public: those from the game, or those of a third-party account.</summary>
sealed class SocialUserDisplay : Plate
{
    /// <summary>Below this width, a name beside a button needs the space of the picture.</summary>
    const float Narrow = 560;

    readonly PlayerProfileUI.VM profile;
    readonly SocialAccount? account;
    readonly ToggleSwitch toggle;
    readonly PublicProfileDisplay picture = new(76);
    readonly DynamicFont userName = new(FontStyle.Value) { FontSize = 32, Markup = false, Shrinks = true, Grow = 1, Horizontal = HorizontalAlignment.Left };
    readonly TextButton? login, logout;

    /// <param name="account">Null for the name and picture from the game.</param>
    public SocialUserDisplay(PlayerProfileUI.VM profile, SocialAccount? account) : base(10)
    {
        (this.profile, this.account) = (profile, account);
        Height = 96;
        toggle = new ToggleSwitch(changed: Choose);
        var row = new Row(14) { Children = [toggle, picture, userName] };
        if (account is not null)
        {
            login = new TextButton(ButtonColor.Blue, LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_CONNECT, () => profile.Login(account))
            {
                Height = 76, TextSize = 32,
            };
            logout = new TextButton(ButtonColor.Grey, LC.PROFILE_SETTINGS_SOCIAL_LOGOUT, () => profile.Logout(account)) { Height = 76, TextSize = 32 };
            row.Add([login, logout]);
        }
        Add(row);
    }

    ProfileSource Source => account?.Service.Source ?? ProfileSource.Default;

    protected override void OnActivated()
    {
        profile.PropertyChanged += OnPropertyChanged;
        account?.PropertyChanged += OnPropertyChanged;
        // Changes made while the row was inactive didn't reach it, so it catches up here.
        Refresh();
    }

    protected override void OnDeactivated()
    {
        profile.PropertyChanged -= OnPropertyChanged;
        account?.PropertyChanged -= OnPropertyChanged;
    }

    protected override void Arrange(Vector2 space)
    {
        // Decided before the base class arranges the row. At a width of 500, a signed-in account
        // loses its picture, but the row of the game keeps it. A signed-out account shows none at
        // any width.
        picture.Active = toggle.IsEnabled && (account is null || space.X >= Narrow);
        base.Arrange(space);
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        if (toggle.IsOn)
            context.Canvas.DrawRoundRect(7, 7, Size.X - 14, Size.Y - 14, 16, 16, Paints.Stroke(Palette.Gold.MultiplyAlpha(context.Alpha), 6));
    }

    /// <summary>A switch can't be turned off, because one row is always selected.</summary>
    void Choose(bool isOn)
    {
        if (isOn)
            profile.SetProfileSource(Source);
        // Switching off stores nothing, so the source is still selected and Refresh turns the
        // switch on again.
        Refresh();
    }

    void OnPropertyChanged(object sender, PropertyChange change) => Refresh();

    void Refresh()
    {
        var user = account?.User;
        // Setting it without notifying keeps Refresh from running Choose, which would call Refresh
        // again.
        toggle.SetWithoutNotify(profile.SelectedProfileSource == Source);
        toggle.IsEnabled = account is null || user is not null;
        picture.Show(new() { ProfilePicture = profile.SelectedProfilePicture, SocialProfilePictureURL = user?.PictureURL ?? "" });
        // A signed-out account has no user name, so the row shows the name of the service.
        userName.Text = account is null
            ? $"{profile.SelectedProfileFirstName} {profile.SelectedProfileSecondName}"
            : user?.Name ?? Localizer.L(account.Service.NameKey);
        login?.Active = user is null;
        logout?.Active = user is not null;
        Invalidate();
    }
}
