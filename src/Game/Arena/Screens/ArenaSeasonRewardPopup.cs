namespace Brindlefog;

/// <summary>
/// Shows the result of a season: a lift takes one of the player's minions to the new league. The only button collects the prize.
/// </summary>
public sealed class ArenaSeasonRewardPopup : Popup<ArenaSeasonRewardPopup.VM>
{
    readonly SeasonLift lift = new();
    readonly DynamicFont rankText, rewardText;
    readonly LeagueChangeSliderUI leagueChangeSlider = new() { Size = new(640, 52) };
    readonly Image prize = new() { Fit = PictureFit.Within, Size = new(150) };

    public ArenaSeasonRewardPopup()
    {
        Frame.CloseClicked = null;
        Frame.HasLantern = Frame.HasRibbon = false;
        Content = new Node
        {
            Size = new(1160, 700),
            Children =
            [
                lift.At(0, -10),
                (rankText = CreateText(fontSize: 38, height: 140)).At(490, 40),
                leagueChangeSlider.At(500, 214),
                (rewardText = CreateText(fontSize: 36, height: 60)).At(490, 342),
                prize.At(745, 402),
                new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_TAKE, () => ViewModel.Close()) { Size = new(410, 116), TextSize = 52 }.At(615, 574),
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        rankText.Text = viewModel.RankInfo;
        rewardText.Text = viewModel.RewardInfo;
        rewardText.Color = Palette.SecondaryText;
        leagueChangeSlider.Owner = viewModel.Owner;
        leagueChangeSlider.Setup(viewModel.LeagueChangeSliderVM);
        prize.Picture = Pictures.Get($"arena/prize-{viewModel.LastLeague}");
        lift.Go(viewModel.LastLeague, viewModel.NextLeague, viewModel.Minion);
    }

    static DynamicFont CreateText(float fontSize, float height) => new(FontStyle.Description)
    {
        FontSize = fontSize, Color = Palette.Text, Size = new(660, height), Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
    };

    /// <summary>The prize isn't collected until this popup closes.</summary>
    [VMView<ArenaSeasonRewardPopup>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly Arena arena;
        readonly ArenaData.LeagueInfo result;
        readonly IViews views;

        public VM(Arena arena, ArenaData.LeagueInfo result, IViews views)
        {
            (this.arena, this.result, this.views) = (arena, result, views);
            LeagueChangeSliderVM = own(new LeagueChangeSliderUI.VM(arena.UpDownPercentage, result.NormalizedRank, result.LastLeague, hasRank: true));
            observe(arena, its => CloseWhenClaimed(its.LeagueFinishInfo));
        }

        /// <summary>The minion in the lift; null shows the lift attendant.</summary>
        public IAvatar? Minion { get; init; }

        public PublicProfileData Owner => arena.OwnProfile;

        public LeagueChangeSliderUI.VM LeagueChangeSliderVM { get; }

        public int LastLeague => result.LastLeague;

        public int NextLeague => result.NextLeague;

        public string RankInfo => Localizer.LocalizeFormatted(
            result.IsPromoted ? LC.ARENA_SEASON_POPUP_RANK_PROMOTED : result.IsDropped ? LC.ARENA_SEASON_POPUP_RANK_DROPPED : LC.ARENA_SEASON_POPUP_RANK,
            result.Rank, Arena.GetLeagueDisplayNumber(result.NextLeague));

        public string RewardInfo => Localizer.L(result.IsPromoted ? LC.ARENA_SEASON_POPUP_REWARD_PROMOTED : LC.ARENA_SEASON_POPUP_REWARD);

        /// <summary>Also collects the prize, because there is no other way to leave.</summary>
        public override void Close() => arena.ClaimLeagueReward();

        /// <summary>Closes the popup once the prize is collected, also if the end of another season did that.</summary>
        void CloseWhenClaimed(ArenaData.LeagueInfo? unclaimed)
        {
            if (unclaimed is null)
                views.NavigateBack(this);
        }
    }
}
