namespace Brindlefog;

public sealed partial class TavernUI
{
    /// <summary>How the landlord looks at it all.</summary>
    public enum Mood { Dry, Pleased, Cross }

    /// <summary>The board with its notes, who sits in the tavern, and what the landlord thinks.</summary>
    [VMView<TavernUI>]
    public sealed class VM : ViewModel
    {
        const int MostGuests = 5;
        const double Pleasure = 4000;

        readonly Tavern tavern;
        readonly Avatars avatars;
        readonly Currencies currencies;
        readonly Func<IAvatar, AvatarDetailedView.VM> detailsOf;
        readonly IViews views;

        /// <param name="detailsOf">All about one minion.</param>
        public VM(Tavern tavern, Avatars avatars, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        {
            (this.tavern, this.avatars, this.currencies, this.detailsOf, this.views) = (tavern, avatars, currencies, detailsOf, views);
            follow(tavern, its => Timer = Stringonicer.FormatTimerUnit(its.RemainingDuration));
            follow(tavern, its => ShowMissions(its.Missions));
        }

        /// <summary>In the order of their places.</summary>
        public IReadOnlyList<TavernMissionItemUI.VM> MissionVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Until the next notes.</summary>
        public string Timer { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Those who have time today.</summary>
        public IReadOnlyList<IAvatar> Guests { get; private set => setProperty(ref field, value); } = [];

        public Mood LandlordMood { get; private set => setProperty(ref field, value); }

        /// <summary>Whether new notes would change anything.</summary>
        public bool CanRenewMissions { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the player comes from outside, and not from reading a note.</summary>
        public bool IsArriving { get; private set; } = true;

        /// <summary>The mission that was opened last.</summary>
        public TavernDetailsUI.VM? DetailsUivm { get; private set; }

        public string RerollCostText => $"{tavern.MissionRerollCosts} <sprite name=\"diamond\">";

        /// <summary>New notes at once, for diamonds.</summary>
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

        public void GenerateFulfillableMission(IEnumerable<IAvatar> availableAvatars) => tavern.ReplaceMissionByFulfillable(0, availableAvatars);

        public override void Resume()
        {
            tavern.MarkAsViewed();
            CanRenewMissions = tavern.CanReroll;
            Guests = [.. avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).ShuffledGlobal().Take(MostGuests)];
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
            foreach (var old in MissionVMs)
                old.Dispose();
            MissionVMs = [.. missions.Select(mission => new TavernMissionItemUI.VM(mission, currencies, () => NavigateToMission(mission), BePleased))];
            CanRenewMissions = tavern.CanReroll;
        }

        /// <summary>Somebody has earned something, and he his share.</summary>
        void BePleased()
        {
            LandlordMood = Mood.Pleased;
            runDelayed(UpdateMood, Pleasure);
        }

        /// <summary>He can't stand idlers.</summary>
        void UpdateMood() => LandlordMood = Guests.Count > 0 && !tavern.Missions.Any(mission => mission.IsStarted) ? Mood.Cross : Mood.Dry;
    }
}
