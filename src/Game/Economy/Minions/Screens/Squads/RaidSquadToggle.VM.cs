namespace Brindlefog;

public sealed partial class RaidSquadToggle
{
    public sealed class VM : ViewModel
    {
        readonly Avatars avatars;
        readonly Action? explainLock;

        /// <param name="explainLock">Shows how to unlock the squad.</param>
        public VM(int squadIndex, Avatars avatars, Action? explainLock = null)
        {
            (SquadIndex, this.avatars, this.explainLock) = (squadIndex, avatars, explainLock);
            observe(avatars, its => IsCurrentRaidSquad = its.RaidSquadIndex == squadIndex);
            observe(avatars, its => IsViewedSquad = its.ActiveSquadIndex == squadIndex);
            Resume();
        }

        public int SquadIndex { get; }

        public bool IsCurrentRaidSquad { get; private set => setProperty(ref field, value); }

        /// <summary>Whether this squad is being edited.</summary>
        public bool IsViewedSquad { get; private set => setProperty(ref field, value); }

        public bool IsLocked { get; private set => setProperty(ref field, value); }

        /// <summary>Checks the lock again, because the arena may have been unlocked meanwhile.</summary>
        public override void Resume() => IsLocked = !avatars.IsSquadIndexUnlocked(SquadIndex);

        /// <summary>Opens the squad for editing, and uses it for raids from now on.</summary>
        public void SelectAndActivateGroup()
        {
            if (IsLocked)
            {
                explainLock?.Invoke();
                return;
            }
            avatars.ActiveSquadIndex = SquadIndex;
            avatars.RaidSquadIndex = SquadIndex;
        }
    }
}
