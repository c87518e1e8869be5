/*
 * Tells a squad button whether its squad is the raid squad, the viewed one, or locked. The first
 * two follow the avatars; the lock is only read in Resume, which the constructor calls once so
 * that it is right from the start.
 */
namespace Brindlefog;

public sealed partial class RaidSquadToggle
{
    public sealed class VM : ViewModel
    {
        readonly Avatars avatars;

        public VM(int squadIndex, Avatars avatars)
        {
            (SquadIndex, this.avatars) = (squadIndex, avatars);
            follow(avatars, its => IsCurrentRaidSquad = its.RaidSquadIndex == squadIndex);
            follow(avatars, its => IsViewedSquad = its.ActiveSquadIndex == squadIndex);
            Resume();
        }

        public int SquadIndex { get; }

        public bool IsCurrentRaidSquad { get; private set => setProperty(ref field, value); }

        /// <summary>Whether it is the one that is put together.</summary>
        public bool IsViewedSquad { get; private set => setProperty(ref field, value); }

        public bool IsLocked { get; private set => setProperty(ref field, value); }

        /// <summary>The arena may have been opened meanwhile.</summary>
        public override void Resume() => IsLocked = !avatars.IsSquadIndexUnlocked(SquadIndex);

        /// <summary>
        /// Does nothing while locked. The two flags aren't set here: they change through the
        /// followed avatars.
        /// </summary>
        public void SelectAndActivateGroup()
        {
            if (!IsLocked)
                (avatars.ActiveSquadIndex, avatars.RaidSquadIndex) = (SquadIndex, SquadIndex);
        }
    }
}
