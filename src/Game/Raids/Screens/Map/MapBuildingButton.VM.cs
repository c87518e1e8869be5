/*
 * Holds the lock state of one building and guards the way to it. Update reads the state from
 * MapUnlocks at the start and again after each OnUnlockedSomething. GoToBuilding runs the given
 * action only while IsUnlocked is true.
 */
namespace Brindlefog;

public sealed partial class MapBuildingButton
{
    /// <summary>A building of the map: it leads to its feature, or says what opens it.</summary>
    public sealed class VM : ViewModel
    {
        readonly MapUnlocks unlocks;
        readonly IViews views;
        readonly Action goTo;

        public VM(MapBuilding building, MapUnlocks unlocks, IViews views, Action goTo)
        {
            (Building, this.unlocks, this.views, this.goTo) = (building, unlocks, views, goTo);
            unlocks.OnUnlockedSomething += Update;
            Update();
        }

        public MapBuilding Building { get; }

        public bool IsUnlocked { get; private set => setProperty(ref field, value); }

        public string LockedMessage => unlocks.GetUnlockMessage(Building, shortened: true);

        public void GoToBuilding()
        {
            if (IsUnlocked)
                goTo();
        }

        /// <summary>
        /// The event of MapUnlocks holds a reference to this VM, so without this a disposed one
        /// would stay alive and go on updating.
        /// </summary>
        protected override void onDispose() => unlocks.OnUnlockedSomething -= Update;

        void Update() => IsUnlocked = unlocks.IsBuildingUnlocked(Building);
    }
}
