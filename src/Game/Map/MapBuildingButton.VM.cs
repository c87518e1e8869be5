namespace Brindlefog;

public sealed partial class MapBuildingButton
{
    /// <summary>A building of the map: it leads to its feature, or says what opens it.</summary>
    public sealed class VM : ViewModel
    {
        readonly MapUnlocks unlocks;
        readonly IViews views;
        readonly Action goTo;
        readonly MapLockedBuildingUI.VM explanation;

        /// <param name="goTo">What it leads to once it is open.</param>
        public VM(MapBuilding building, MapUnlocks unlocks, IViews views, Action goTo)
        {
            (Building, this.unlocks, this.views, this.goTo) = (building, unlocks, views, goTo);
            explanation = own(new MapLockedBuildingUI.VM(building, views, unlocks));
            unlocks.OnUnlockedSomething += Update;
            Update();
        }

        public MapBuilding Building { get; }

        public bool IsUnlocked { get; private set => setProperty(ref field, value); }

        /// <summary>Somebody in there wants something.</summary>
        public bool HasAlert { get; set => setProperty(ref field, value); }

        /// <summary>There is nothing more to do in there, so it doesn't invite anybody.</summary>
        public bool IsDone { get; set => setProperty(ref field, value); }

        /// <summary>A second line below its name.</summary>
        public string Detail { get; set => setProperty(ref field, value); } = "";

        /// <summary>Which of its looks it has, where it has several.</summary>
        public int Look { get; set => setProperty(ref field, value); }

        /// <summary>Of who lives there, or none.</summary>
        public Picture? Emblem { get; set => setProperty(ref field, value); }

        /// <summary>The stage that opens it.</summary>
        public string LockedMessage => unlocks.GetUnlockMessage(Building, shortened: true);

        public void GoToBuilding()
        {
            if (IsUnlocked)
                goTo();
            else
                views.NavigateTo(explanation);
        }

        protected override void onDispose()
        {
            unlocks.OnUnlockedSomething -= Update;
        }

        void Update() => IsUnlocked = unlocks.IsBuildingUnlocked(Building);
    }
}
