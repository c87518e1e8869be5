namespace Brindlefog;

/// <summary>
/// The screen of the event raid: a fair next to the road, the player's rank, and a preview of the next event.
/// </summary>
public sealed class EventRaidUI : RaidUI<EventRaidVM>
{
    /// <summary>The picture next to the road; the map loads it in advance.</summary>
    public const string FairPicture = "raids/event-fair";

    public EventRaidUI() : base(new Backdrop(FairPicture))
    {
        var ownEntry = new LeaderboardEntryUI { Width = 640, Clicked = row => ViewModel.ShowPlayer(row.UserId) }.At(160, 192);
        var reset = new Chip("clock").At(160, 292);
        var teaser = new Tooltip
        {
            PointsDown = true, TipPosition = .58f, MaxSize = new(450, float.PositiveInfinity), PinnedTo = Anchors.TopRight, Position = new(-46, -132),
        };
        var visitors = new Visitors { PinnedTo = Anchors.TopRight };
        Add([ownEntry, new RoundButton(ButtonColor.Blue, "trophy", () => ViewModel.ShowLeaderboard(), RoundButton.Large).At(816, 192), reset, visitors, teaser]);
        Observe(vm => visitors.Active = teaser.Active = vm.IsTeaserVisible);
        Observe(vm => ownEntry.Setup(vm.OwnEntryVM));
        Observe(vm => reset.Text = vm.ResetEventTimerText);
        Observe(vm => reset.Active = vm.IsTimerVisible);
        Observe(vm => teaser.Title = Localizer.L(vm.NextEventRaidName ?? ""));
        // RAID_TEASER has no time, because games and servers of other versions use it without one.
        Observe(vm => teaser.Text = Localizer.LocalizeFormatted(LC.RAID_TEASER_TIME, vm.TeaserTimerText));
    }

    /// <summary>The caravan of the next event, which enters from the right.</summary>
    sealed class Visitors : Node
    {
        static readonly Vector2 restingPosition = new(-104, -296);

        readonly Image singer = CreatePart("caravan_singer");
        readonly Image notes = CreatePart("caravan_notes");

        public Visitors()
        {
            Size = new(480, 230);
            LayoutScale = .7f;
            IgnoresPointer = true;
            Children = [CreatePart("caravan_wagon"), singer, notes];
        }

        protected override void OnActivated()
        {
            Position = restingPosition with { X = 500 };
            this.MoveTo(restingPosition, 2.4, Ease.OutCubic).After(.3);
        }

        protected override void OnUpdate()
        {
            var beat = MathF.Abs(MathF.Sin((float)Stage!.Loop.Time * 3));
            singer.Scale = new(1, 1 + .05f * beat);
            notes.Position = new(notes.Position.X, NotesTop + 12 * beat);
        }

        static readonly float NotesTop = -Pictures.Get("raids/event-caravan#caravan_notes").Bounds.Top;

        static Image CreatePart(string name)
        {
            var picture = new Image("raids/event-caravan#" + name) { IgnoresPointer = true };
            return picture.At(picture.Picture!.Bounds.Left, picture.Picture.Bounds.Top);
        }
    }
}
