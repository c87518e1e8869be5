/*
 * Presents the outcome of an ended event and hands over its prize. The VM watches LastEventReward
 * of the leaderboard and turns LastEventRank into two texts, which the observers of the view copy
 * into its labels. The button calls Close of the VM, which claims the reward and then navigates
 * back.
 */
namespace Brindlefog;

/// <summary>Shows the player's final rank in an event on a trophy. The only button collects the prize.</summary>
public sealed class EventRaidRewardPopup : Popup<EventRaidRewardPopup.VM>
{
    public EventRaidRewardPopup() : base(LC.EVENTRAID_RESULT_TITLE)
    {
        // The frame gets no close action, so the button below is the control of this view that
        // closes it, and it goes through the claim.
        Frame.CloseClicked = null;
        var number = new DynamicFont(FontStyle.Digits) { FontSize = 98, Shrinks = true, MaxSize = new(140, 110), Pivot = new(.5f) }.At(258, 206);
        var text = new DynamicFont(FontStyle.Title1) { Color = Palette.Gold };
        Content = new Column(16)
        {
            Width = 860,
            Children =
            [
                new Image("raids/event-trophy") { Children = [number] },
                text,
                new DynamicFont(FontStyle.Description, LC.EVENTRAID_RESULT_DESCRIPTION) { Width = 760, Horizontal = HorizontalAlignment.Center },
                new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_TAKE, () => ViewModel.Close()) { MinSize = new(370, 116), TextSize = 52 },
            ],
        };
        Observe(vm => number.Text = vm.RankNumberText);
        Observe(vm => text.Text = vm.RankText);
    }

    [VMView<EventRaidRewardPopup>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly EventRaidLeaderboard leaderboard;
        readonly IViews views;

        public VM(EventRaidLeaderboard leaderboard, IViews views)
        {
            (this.leaderboard, this.views) = (leaderboard, views);
            // The next event can end while this popup is still open.
            observe(leaderboard, ShowRank, nameof(EventRaidLeaderboard.LastEventReward));
        }

        public string RankNumberText { get; private set => setProperty(ref field, value); } = "";

        public string RankText { get; private set => setProperty(ref field, value); } = "";

        public override void Close()
        {
            // The claim comes before the way back, because EventRaidVM looks at LastEventReward
            // when it resumes and opens this popup for one that isn't null.
            leaderboard.ClaimEventReward();
            views.NavigateBack(this);
        }

        void ShowRank()
        {
            // A rank below 1 counts as unknown: 0 gives "?", 7 gives "7". The next line puts
            // RankNumberText into its sentence, so this one has to run first.
            RankNumberText = leaderboard.LastEventRank < 1 ? "?" : $"{leaderboard.LastEventRank}";
            RankText = Localizer.LocalizeFormatted(LC.EVENTRAID_RESULT_OWNRANK, RankNumberText);
        }
    }
}
