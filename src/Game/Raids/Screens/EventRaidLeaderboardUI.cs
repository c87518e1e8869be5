/*
 * Lays out the screen once in the constructor and then lets observers copy the view model's values
 * into it. The booth is redrawn as a whole whenever the groups change, while the ranking fetches
 * its rows itself through the data provider that Setup hands over. OnUpdate divides the window's
 * width between the two. Clicks go back to the view model, except that a click on the pinned own
 * row may only scroll.
 */
namespace Brindlefog;

/// <summary>A booth with the prizes, and next to it the ranking.</summary>
public sealed partial class EventRaidLeaderboardUI : View<EventRaidLeaderboardUI.VM>
{
    /// <summary>The background picture; the map loads it in advance.</summary>
    public const string Background = "raids/event-fairground";

    const float MaxBoothScale = .99f, MinBoothScale = .7f, MaxListWidth = 960;

    /// <summary>The width beside and between booth and list.</summary>
    const float Margins = 24 + 40 + 40;

    readonly Booth booth = new();
    readonly Panel list;
    readonly DynamicScrollList<LeaderboardEntryUI, LeaderboardEntryUI.VM> ranking;

    public EventRaidLeaderboardUI()
    {
        // The callbacks here and below read ViewModel only when they run, so the constructor needs
        // no view model yet.
        ranking = new(() => new() { Clicked = OnRowPressed })
        {
            // A failed request also leaves the list empty, so the overlay for an empty list offers
            // to load again.
            Spacing = 8, Grow = 1,
            LoadingOverlay = new LoadingSpinner { PinnedTo = Anchors.Center },
            EmptyOverlay = new LoadFailedNotice(() => ViewModel.Reload()) { PinnedTo = Anchors.Center },
        };
        ranking.Add(new ScrollBars());
        var time = new DynamicFont(FontStyle.Title3) { Color = Palette.Gold };
        var clock = new Row(8) { Children = [new Icon("clock", 60), time] };
        Children =
        [
            new Backdrop(Background) { ColorAbove = Palette.Night },
            new Row(40)
            {
                Padding = new(24, 122, 40, 18),
                Children =
                [
                    booth,
                    list = new Panel
                    {
                        Padding = new(34, 20, 34, 34),
                        Children =
                        [
                            new Column(14)
                            {
                                Children =
                                [
                                    new Row
                                    {
                                        Justify = Alignment.Stretch,
                                        Children =
                                        [
                                            clock,
                                            new TextButton(ButtonColor.Blue, LC.EVENTRAID_LEADERBOARD_REWARD, () => ViewModel.ShowRewardList())
                                            {
                                                Icon = "gift", Height = 92,
                                            },
                                        ],
                                    },
                                    ranking,
                                ],
                            },
                        ],
                    },
                ],
            },
            new TopBar(LC.EVENTRAID_LEADERBOARD_TITLE, () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true },
        ];
        Observe(vm => time.Text = vm.EventTimeText);
        Observe(vm => clock.IsVisible = vm.IsTimerVisible);
        Observe(vm => ranking.UpdateStickyIndex(vm.StickyIndex));
        // Observes the groups because the view model sets them last; rank and rewards, which Show
        // also reads, are up to date by then.
        Observe(vm => booth.Show(vm, vm.LeaderboardGroupsVM));
    }

    /// <summary>In a narrow window first the booth shrinks, then the list.</summary>
    protected override void OnUpdate()
    {
        // The booth gets what a full-width list leaves over. With a width of 1920 that is 1920 -
        // 104 - 960 = 856, a scale of about .97. With 1600 it would be .61, so the minimum of .7
        // applies. Margins repeats the paddings and the gap of the row in the constructor, so
        // change them together.
        booth.LayoutScale = Math.Clamp((Size.X - Margins - MaxListWidth) / booth.Size.X, MinBoothScale, MaxBoothScale);
        // Needs the scale from the line above. With 1600 the booth takes 616, which leaves 880 for
        // the list; from 1680 upwards the list has its full 960.
        list.Width = MathF.Min(MaxListWidth, Size.X - Margins - booth.LayoutScale * booth.Size.X);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        ranking.Setup(viewModel.DataProvider, startIndex: 0);
    }

    /// <summary>
    /// Opens the details of a player. The player's own row can be pinned to the edge; then the first click scrolls the list to its real
    /// position.
    /// </summary>
    void OnRowPressed(LeaderboardEntryUI.VM row)
    {
        // Compared below to learn whether the click has scrolled the list. This relies on
        // ScrollToCentered changing the offset at once.
        var previousOffset = ranking.Offset;
        if (row.IsOwnEntry && ranking.StickyEntry is not null)
            ranking.ScrollToCentered(ViewModel.StickyIndex);
        // Also true if the own row was pinned but the list couldn't move any further, so that the
        // click still has an effect.
        if (ranking.Offset == previousOffset)
            ViewModel.ShowPlayer(row.UserId);
    }

    /// <summary>The prizes on shelves, and the player's own on the counter.</summary>
    sealed class Booth : Node
    {
        const int Columns = 3;

        /// <summary>The Y positions of the shelves' upper edges, and the X positions of the columns' middles.</summary>
        static readonly float[] shelves = [344, 502, 661], columns = [176, 434, 692];

        /// <summary>
        /// A separate layer, so that Show can destroy all presents without touching the booth's
        /// picture or the counter.
        /// </summary>
        readonly Node presents = new() { PinnedTo = Anchors.Fill };
        readonly Image ownPresent = new Image { Size = new(150) }.At(52, 750);
        readonly DynamicFont ownRank = new(FontStyle.Title1) { FontSize = 52, Color = Palette.Gold };
        readonly Row rewards = new(30);
        readonly DynamicFont description = new(FontStyle.Description, LC.EVENTRAID_LEADERBOARD_DESCRIPTION_RANK) { Width = 360 };

        public Booth()
        {
            // All positions in this class refer to this size. The view fits the booth into the
            // window through LayoutScale alone.
            Size = new(880, 940);
            Children =
            [
                new Image("raids/event-booth") { PinnedTo = Anchors.Fill },
                presents,
                ownPresent,
                new Row(34) { Justify = Alignment.Start, Height = 150, Width = 600, Children = [ownRank, rewards, description] }.At(222, 752),
            ];
        }

        /// <summary>
        /// Makes the present pulse: its height swings between 97 and 103 percent, while the width
        /// stays.
        /// </summary>
        protected override void OnUpdate() => ownPresent.Scale = new(1, 1 + .03f * MathF.Sin((float)Stage!.Loop.Time * 4));

        public void Show(VM ranking, IReadOnlyList<EventRaidLeaderboardGroup.VM> groups)
        {
            // Show runs again after each change, so the previous presents have to go first.
            presents.DestroyChildren();
            // Fills the shelves row by row. Index 4 gets column 4 % 3 = 1 and shelf 4 / 3 = 1, so
            // it stands at 434, 502. There are only nine places, and a tenth group would exceed
            // the shelves array.
            foreach (var (i, group) in groups.Take(shelves.Length * Columns).Index())
                AddPresent(group, columns[i % Columns], shelves[i / Columns]);

            // Searches all groups, not just the nine on the shelves, so the counter also shows a
            // prize from a later group. Without a rank there is no such group, and the picture
            // stays empty.
            var ownGroup = groups.FirstOrDefault(group => group.IsOwnRankGroup);
            ownPresent.Picture = ownGroup is null ? null : PresentsList.Get(ownGroup.GroupIndex);
            ownRank.Text = ranking.OwnRankText;
            // Fills the counter when there is no rank, because the rewards are empty then.
            description.Active = ranking.OwnRank < 1;
            rewards.DestroyChildren();
            foreach (var reward in ranking.Rewards)
                rewards.Add(CreateDisplay(reward, ranking.Avatars));
        }

        static Node CreateDisplay(RewardConfig reward, Avatars avatars)
        {
            // Looking at the first element is enough, because the view model has split the prize
            // into single rewards. An empty list doesn't match and gets the general display below.
            if (reward.AvatarBoni is [{ NamesOneMinion: false } shards, ..])
            {
                var tile = new RewardShardView { LayoutScale = .9f };
                tile.Setup(new(shards.Faction, shards.Rarity, shards.Type, shards.Amount));
                return tile;
            }
            var display = new RewardDisplay { LayoutScale = .8f };
            display.Setup(reward, avatars);
            return display;
        }

        void AddPresent(EventRaidLeaderboardGroup.VM group, float x, float y)
        {
            // Added before the present so that it lies behind it. The offset of 70 puts its centre
            // near the present's middle, which is (.5 - .06) * 150 = 66 from the shelf's edge.
            if (group.IsOwnRankGroup)
                presents.Add(new Image("raids/light") { Size = new(360), Pivot = new(.5f) }.At(x, y - 70));
            presents.Add(new Image(PresentsList.Get(group.GroupIndex)) { Size = new(150), Pivot = new(.5f, .06f) }.At(x, y));
            var plate = new EventRaidLeaderboardGroup { Pivot = new(.5f) }.At(x, y + 20);
            plate.Setup(group);
            presents.Add(plate);
        }
    }
}
