namespace Brindlefog;

public sealed partial class TavernUI
{
    /// <summary>The landlord's moods; dry is the usual one. His pictures have the same names.</summary>
    public enum Mood { Dry, Pleased, Cross }

    /// <summary>The missions on the board, the guests in the tavern, and the landlord's mood.</summary>
    [VMView<TavernUI>]
    public sealed class VM : ViewModel
    {
        const int MaxGuests = 5;

        /// <summary>Milliseconds.</summary>
        const double PleasedTime = 4000;

        readonly Tavern tavern;
        readonly Avatars avatars;
        readonly Currencies currencies;
        readonly Func<IAvatar, AvatarDetailedView.VM> detailsOf;
        readonly IViews views;

        public VM(Tavern tavern, Avatars avatars, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        {
            (this.tavern, this.avatars, this.currencies, this.detailsOf, this.views) = (tavern, avatars, currencies, detailsOf, views);
            observe(tavern, its => Timer = Stringonicer.FormatTimerUnit(its.RemainingDuration));
            observe(tavern, its => ShowMissions(its.Missions));
        }

        /// <summary>In the order of their places on the board.</summary>
        public IReadOnlyList<TavernMissionItemUI.VM> MissionVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The time until new missions come.</summary>
        public string Timer { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Some minions that aren't busy.</summary>
        public IReadOnlyList<IAvatar> Guests { get; private set => setProperty(ref field, value); } = [];

        public Mood LandlordMood { get; private set => setProperty(ref field, value); }

        /// <summary>False if all missions were started, because none would be replaced.</summary>
        public bool CanRenewMissions { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the player comes from the map, and not from the details of a mission.</summary>
        public bool IsArriving { get; private set; } = true;

        /// <summary>The details of the mission that was opened last, or null.</summary>
        public TavernDetailsUI.VM? DetailsUivm { get; private set; }

        public string RerollCostText => $"{tavern.MissionRerollCosts} <sprite name=\"diamond\">";

        /// <summary>Replaces the missions for diamonds.</summary>
        public void TryRenewMissions()
        {
            if (!tavern.CanReroll)
                return;
            currencies.Remove(Currency.Diamond, tavern.MissionRerollCosts, isPaid =>
            {
                if (isPaid)
                    tavern.Refresh();
            });
        }

        public void NavigateToSlot(int slot) => NavigateToMission(tavern.Missions[slot]);

        public void GenerateFulfillableMission(IEnumerable<IAvatar> availableAvatars) => tavern.ReplaceMissionByFulfillable(index: 0, availableAvatars);

        public override void Resume()
        {
            tavern.MarkAsViewed();
            CanRenewMissions = tavern.CanReroll;
            Guests = [.. avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).ShuffledGlobal().Take(MaxGuests)];
            UpdateMood();
        }

        public override void Pause() => tavern.MarkAsViewed();

        public override void Close()
        {
            IsArriving = true;
            views.NavigateBack(this);
        }

        protected override void onDispose()
        {
            DetailsUivm?.Dispose();
            foreach (var mission in MissionVMs)
                mission.Dispose();
        }

        void NavigateToMission(TavernMission mission)
        {
            IsArriving = false;
            DetailsUivm?.Dispose();
            DetailsUivm = new(tavern, mission, avatars, currencies, detailsOf, views);
            views.NavigateTo(DetailsUivm);
        }

        void ShowMissions(IReadOnlyList<TavernMission> missions)
        {
            foreach (var previous in MissionVMs)
                previous.Dispose();
            MissionVMs = [.. missions.Select(mission => new TavernMissionItemUI.VM(mission, currencies, () => NavigateToMission(mission), ShowPleasedLandlord))];
            CanRenewMissions = tavern.CanReroll;
        }

        /// <summary>The landlord is pleased for some seconds when the player claims a reward.</summary>
        void ShowPleasedLandlord()
        {
            LandlordMood = Mood.Pleased;
            runDelayed(UpdateMood, PleasedTime);
        }

        /// <summary>The landlord is cross if minions are idle and no mission was started.</summary>
        void UpdateMood() => LandlordMood = Guests.Count > 0 && !tavern.Missions.Any(mission => mission.IsStarted) ? Mood.Cross : Mood.Dry;
    }
}
