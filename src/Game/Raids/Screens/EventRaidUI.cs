namespace Brindlefog;

/// <summary>The raid of the running event: a fair beside the road, the player's place in the ranking, and the next visitors on their way.</summary>
public sealed class EventRaidUI : RaidUI<EventRaidVM>
{
    public EventRaidUI() : base(RaidRoad.Wide("raids/event-fair"))
    {
        var own = new LeaderboardEntryUI { Width = 640 }.At(160, 192);
        var reset = new Chip("clock").At(816, 120);
        var teaser = new Tooltip(textKey: LC.RAID_TEASER) { PointsDown = true, TipPlace = .58f, MaxSize = new(450, float.PositiveInfinity), PinnedTo = Anchors.TopRight, Position = new(-46, -132) };
        var visitors = new Image("raids/event-caravan") { ShownAt = .7f, PinnedTo = Anchors.TopRight, Position = new(-104, -296) };
        Add([own, new RoundButton(PillowColor.Blue, "trophy", () => ViewModel.ShowLeaderboard(), RoundButton.Large).At(816, 192), reset, visitors, teaser]);
        Follow(vm => own.Setup(vm.OwnEntryVM));
        Follow(vm => reset.Text = vm.ResetEventTimerText);
        Follow(vm => reset.Active = vm.IsTimerVisible);
        Follow(vm => teaser.Title = $"{Localizer.L(vm.NextEventRaidName ?? "")} · {vm.TeaserTimerText}");
    }
}
