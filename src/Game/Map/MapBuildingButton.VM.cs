namespace Brindlefog;

public sealed partial class MapBuildingButton
{
    /// <summary>Opens the building's screen, or explains what unlocks it.</summary>
    public sealed class VM : ViewModel
    {
        readonly MapUnlocks unlocks;
        readonly IViews views;
        readonly Action goTo;
        readonly MapLockedBuildingUI.VM explanation;

        /// <param name="goTo">Opens the building's screen; called only while it is unlocked.</param>
        public VM(MapBuilding building, MapUnlocks unlocks, IViews views, Action goTo)
        {
            (Building, this.unlocks, this.views, this.goTo) = (building, unlocks, views, goTo);
            explanation = own(new MapLockedBuildingUI.VM(building, views, unlocks));
            unlocks.OnUnlockedSomething += Update;
            Update();
        }

        public MapBuilding Building { get; }

        public bool IsUnlocked { get; private set => setProperty(ref field, value); }

        /// <summary>Something in the building needs the player's attention.</summary>
        public bool HasAlert { get; set => setProperty(ref field, value); }

        /// <summary>There is nothing left to do in the building, so its button isn't highlighted.</summary>
        public bool IsDone { get; set => setProperty(ref field, value); }

        /// <summary>The second line of the sign.</summary>
        public string Detail { get; set => setProperty(ref field, value); } = "";

        /// <summary>The variant of the picture, for buildings that have several.</summary>
        public int PictureVariant { get; set => setProperty(ref field, value); }

        /// <summary>The guild's emblem; null if there is none.</summary>
        public Picture? Emblem { get; set => setProperty(ref field, value); }

        /// <summary>The stage that unlocks it.</summary>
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
