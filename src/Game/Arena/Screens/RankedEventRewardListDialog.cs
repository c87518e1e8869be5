/*
 * Lists the prizes in a scrollable popup. The VM turns the configured brackets into one entry
 * each, and Setup hands these to the list view. The VM owns the entries and disposes them together
 * with itself.
 */
namespace Brindlefog;

/// <summary>All prizes of a league or an event, starting with the first ranks.</summary>
public sealed class RankedEventRewardListDialog : Popup<RankedEventRewardListDialog.VM>
{
    readonly ListView<RankedEventRewardDisplay, RankedEventRewardDisplay.VM> entryList = new(() => new());

    public RankedEventRewardListDialog()
    {
        var prizes = new ScrollArea { Size = new(1040, 700), Content = new Column(12) { Padding = new(0, 0, 40, 0), Children = [entryList] } };
        prizes.Add(new ScrollBars());
        Content = prizes;
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        Frame.Title = viewModel.Headline;
        entryList.Setup(viewModel.EntryVMs);
    }

    [VMView<RankedEventRewardListDialog>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly List<RankedEventRewardDisplay.VM> entries = [];

        /// <param name="headline">The localized name of the league or event.</param>
        public VM(string headline, IEnumerable<RankedEventReward> config, Avatars avatars, IViews views)
        {
            this.views = views;
            Headline = Localizer.LocalizeFormatted(LC.LEADERBOARD_REWARD_LIST, headline);
            // A bracket only names its last rank; the first one follows from the bracket before.
            // Last ranks 1, 3, 10 and -1 become 1, 2 - 3, 4 - 10 and > 11. The brackets must
            // therefore come in ascending order, with an open one (-1) at the end, as the start
            // after it would be 0.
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
