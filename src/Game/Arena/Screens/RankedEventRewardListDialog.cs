namespace Brindlefog;

/// <summary>The prizes of a league or an event, the first ranks first.</summary>
public sealed class RankedEventRewardListDialog : Popup<RankedEventRewardListDialog.VM>
{
    readonly ListView<RankedEventRewardDisplay, RankedEventRewardDisplay.VM> lines = new(() => new());

    public RankedEventRewardListDialog()
    {
        var prizes = new ScrollArea { Size = new(1040, 700), Content = new Column(12) { Padding = new(0, 0, 40, 0), Children = [lines] } };
        prizes.Add(new ScrollThumb());
        Content = prizes;
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        Frame.Title = viewModel.Headline;
        lines.Setup(viewModel.EntryVMs);
    }

    [VMView<RankedEventRewardListDialog>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly List<RankedEventRewardDisplay.VM> entries = [];

        /// <param name="headline">What the league or the event is called, in the player's language.</param>
        public VM(string headline, IEnumerable<RankedEventReward> config, Avatars avatars, IViews views)
        {
            this.views = views;
            Headline = Localizer.LocalizeFormatted(LC.LEADERBOARD_REWARD_LIST, headline);
            var start = 1;
            foreach (var bracket in config)
            {
                entries.Add(new(start, bracket.Rank, bracket.RewardConfig, avatars));
                start = bracket.Rank + 1;
            }
        }

        public string Headline { get; }

        public IReadOnlyList<RankedEventRewardDisplay.VM> EntryVMs => entries;

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose() => entries.ForEach(entry => entry.Dispose());
    }
}
