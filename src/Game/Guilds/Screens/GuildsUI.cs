namespace Brindlefog;

public sealed partial class GuildsUI : View<GuildsUI.VM>
{
    /// <summary>Background for players without a guild. The game renders it in advance.</summary>
    public const string Street = "guild/street";

    readonly MyGuildUI myGuild = new();
    readonly GuildOverviewUI street = new();
    readonly Node waiting;
    readonly NoAnswer noAnswer;
    readonly Cog cog;

    public GuildsUI()
    {
        Children =
        [
            (waiting = new Node
            {
                PinnedTo = Anchors.Fill,
                Children =
                [
                    new Backdrop(Street) { Above = Palette.Night },
                    (cog = new Cog { PinnedTo = Anchors.Center }),
                    (noAnswer = new NoAnswer(() => ViewModel.Refresh()) { PinnedTo = Anchors.Center }),
                    new TopBar(LC.GUILD_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false, IsBelowPurse = true },
                ],
            }),
            street,
            myGuild,
        ];
        Follow(vm => waiting.Active = !vm.IsGuildOverviewVisible && !vm.IsMyGuildVisible);
        Follow(vm => (cog.Active, noAnswer.Active) = (!vm.IsUnanswered, vm.IsUnanswered));
        Follow(vm => ShowPart(vm.IsGuildOverviewVisible, vm.IsMyGuildVisible));
    }

    /// <summary>Passes the visibility on to the part that is open.</summary>
    public override void Show()
    {
        base.Show();
        ShowPart(ViewModel.IsGuildOverviewVisible, ViewModel.IsMyGuildVisible);
    }

    public override void Hide()
    {
        base.Hide();
        ShowPart(isStreet: false, isHouse: false);
    }

    public override void Setup(VM viewModel)
    {
        street.Setup(viewModel.GuildOverviewUIVM);
        myGuild.Setup(viewModel.MyGuildUIVM);
        base.Setup(viewModel);
    }

    void ShowPart(bool isStreet, bool isHouse)
    {
        var isSeen = Visibility == VisibilityState.Visible;
        street.UpdateVisibility(isSeen && isStreet);
        myGuild.UpdateVisibility(isSeen && isHouse);
    }
}
