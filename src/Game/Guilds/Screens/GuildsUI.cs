/*
 * Switches between the player's guild, the list of guilds and a waiting screen with a spinner or a
 * failure notice. The view model decides which one applies, and observers carry that over to the
 * nodes. The two parts are views of their own, so ShowPart passes them a visibility that combines
 * the view model's choice with whether this screen is visible itself.
 */
namespace Brindlefog;

public sealed partial class GuildsUI : View<GuildsUI.VM>
{
    /// <summary>Background of the guild list, and of this screen until it is known whether the player has a guild. The game renders it in advance.</summary>
    public const string Background = "guild/street";

    readonly MyGuildUI myGuild = new();
    readonly GuildOverviewUI overview = new();
    readonly Node waiting;
    readonly LoadFailedNotice notice;
    readonly LoadingSpinner spinner;

    public GuildsUI()
    {
        Children =
        [
            (waiting = new Node
            {
                PinnedTo = Anchors.Fill,
                Children =
                [
                    new Backdrop(Background) { ColorAbove = Palette.Night },
                    (spinner = new LoadingSpinner { PinnedTo = Anchors.Center }),
                    (notice = new LoadFailedNotice(() => ViewModel.Refresh()) { PinnedTo = Anchors.Center }),
                    new TopBar(LC.GUILD_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true },
                ],
            }),
            overview,
            myGuild,
        ];
        // Covers the time until the view model has chosen a part, including after a failed
        // request, as neither flag is set then.
        Observe(vm => waiting.Active = !vm.IsGuildOverviewVisible && !vm.IsMyGuildVisible);
        Observe(vm => (spinner.Active, notice.Active) = (!vm.HasLoadFailed, vm.HasLoadFailed));
        Observe(vm => ShowPart(vm.IsGuildOverviewVisible, vm.IsMyGuildVisible));
    }

    /// <summary>Passes the visibility on to the part that is open.</summary>
    public override void Show()
    {
        base.Show();
        // Comes after base.Show because ShowPart reads Visibility. The observer alone isn't
        // enough: the flags may not change when the screen is shown again.
        ShowPart(ViewModel.IsGuildOverviewVisible, ViewModel.IsMyGuildVisible);
    }

    public override void Hide()
    {
        base.Hide();
        ShowPart(showsOverview: false, showsMyGuild: false);
    }

    public override void Setup(VM viewModel)
    {
        // The parts come first. Once this view has its own view model, the observers can show a
        // part, and GuildListUI.Show already reads the part's ViewModel.
        overview.Setup(viewModel.GuildOverviewUIVM);
        myGuild.Setup(viewModel.MyGuildUIVM);
        base.Setup(viewModel);
    }

    void ShowPart(bool showsOverview, bool showsMyGuild)
    {
        var isVisible = Visibility == VisibilityState.Visible;
        // While this screen is hidden both parts get false, even if the view model changes its
        // choice in the meantime.
        overview.UpdateVisibility(isVisible && showsOverview);
        myGuild.UpdateVisibility(isVisible && showsMyGuild);
    }
}
