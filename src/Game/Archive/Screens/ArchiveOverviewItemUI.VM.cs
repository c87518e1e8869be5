namespace Brindlefog;

public sealed partial class ArchiveOverviewItemUI
{
    /// <summary>A minion at one evolution level. The list of all minions and the families share these view models.</summary>
    public sealed class VM : ViewModel, IAvatarFilter
    {
        readonly Action<AvatarConfig> showPage;

        public VM(AvatarConfig avatar, Archive archive, Action<AvatarConfig> showPage)
        {
            (Avatar, this.showPage) = (avatar, showPage);
            observe(archive, its => HasOwned = its.Owned.Contains(avatar.ID));
        }

        public AvatarConfig Avatar { get; }

        public bool HasOwned { get; private set => setProperty(ref field, value); }

        /// <summary>The number shown in the archive, such as "007".</summary>
        public string ID => NumberOf(Avatar);

        public int Index => Avatar.ID;

        // The lower evolution levels have entries of their own.
        public IEnumerable<int> AllLowerIndexes => [Avatar.ID];

        public AvatarFaction Faction => Avatar.Faction;

        public AvatarType Type => Avatar.Type;

        public Rarity Rarity => Avatar.Rarity;

        public int EvolutionLevel => Avatar.EvolutionLevel;

        // The archive doesn't sort by the values that only a player's own minion has.
        public int Shards => 0;

        public long Power => 0;

        public int Usability => 0;

        public static string NumberOf(AvatarConfig avatar) => $"{avatar.ID + 1:000}";

        public void ShowDetails() => showPage(Avatar);
    }
}
