namespace Brindlefog;

public sealed partial class MinionFilterUI
{
    /// <summary>Works on a record of the save, so that every list remembers what the player chose last.</summary>
    public sealed class VM : ViewModel
    {
        readonly FilterData filterData;
        readonly IReadOnlyList<SortType> sortingOptions;

        public VM(FilterData filterData) : this(filterData, Enum.GetValues<SortType>())
        {
        }

        /// <param name="filterData">Is changed, not copied.</param>
        /// <param name="sortingOptions">The orders to choose from, as the list shows them.</param>
        public VM(FilterData filterData, IReadOnlyList<SortType> sortingOptions)
        {
            (this.filterData, this.sortingOptions) = (filterData, sortingOptions);
            // A list that shows nothing is of no use to anybody.
            if (filterData.FilterType == AvatarType.None)
                filterData.FilterType = AvatarType.All;
            if (filterData.FilterFaction == AvatarFaction.None)
                filterData.FilterFaction = AvatarFaction.All;
            ResetAllFilters();
        }

        public AvatarType AvatarType
        {
            get => filterData.FilterType;
            set
            {
                filterData.FilterType = value;
                ShownTypes = value;
                onPropertyChanged(nameof(AvatarType));
            }
        }

        public AvatarFaction AvatarFaction
        {
            get => filterData.FilterFaction;
            set
            {
                filterData.FilterFaction = value;
                ShownFactions = value;
                onPropertyChanged(nameof(AvatarFaction));
            }
        }

        public SortType SortType
        {
            get => filterData.SortType;
            set
            {
                filterData.SortType = value;
                onPropertyChanged(nameof(SortType));
                onPropertyChanged(nameof(SelectionIndex));
            }
        }

        /// <summary>The signs that are lit. Those of a list that is fixed from outside are all dark.</summary>
        public AvatarType ShownTypes { get; private set => setProperty(ref field, value); }

        public AvatarFaction ShownFactions { get; private set => setProperty(ref field, value); }

        /// <summary>The names of the orders.</summary>
        public IReadOnlyList<string> SortTypes => [.. sortingOptions.Select(type => Localizer.L(LabelOf(type)))];

        /// <summary>-1 when the saved order isn't one of those to choose from. It holds all the same.</summary>
        public int SelectionIndex => sortingOptions.Index().Where(option => option.Item == SortType).Select(option => option.Index).DefaultIfEmpty(-1).First();

        public void ToggleAvatarType(AvatarType type) =>
            AvatarType = (AvatarType)Toggle((int)AvatarType, (int)type, (int)AvatarType.All);

        public void ToggleAvatarFaction(AvatarFaction faction) =>
            AvatarFaction = (AvatarFaction)Toggle((int)AvatarFaction, (int)faction, (int)AvatarFaction.All);

        public void ToggleSortType(int index) => SortType = sortingOptions[index];

        public bool Filter(IAvatarFilter avatar) =>
            AvatarType.HasFlag(avatar.Type) && AvatarFaction.HasFlag(avatar.Faction);

        /// <summary>The highest comes first.</summary>
        public int GetSortNumber(IAvatarFilter avatar) => SortType switch
        {
            SortType.Shards => avatar.Shards,
            SortType.EvolutionLevel => avatar.EvolutionLevel,
            SortType.Rarity => (int)avatar.Rarity,
            SortType.Power => (int)avatar.Power,
            SortType.Index => int.MaxValue - avatar.Index,
            _ => avatar.Usability,
        };

        /// <summary>Who passes, in the chosen order. Equal ones keep theirs.</summary>
        public IEnumerable<T> Choose<T>(IEnumerable<T> items, Func<T, IAvatarFilter> avatarOf) =>
            items.Where(item => Filter(avatarOf(item))).OrderByDescending(item => GetSortNumber(avatarOf(item)));

        /// <summary>Shows all signs dark. The choice itself stays.</summary>
        public void DisableAllFilters() => (ShownTypes, ShownFactions) = (AvatarType.None, AvatarFaction.None);

        public void ResetAllFilters() => (ShownTypes, ShownFactions) = (AvatarType, AvatarFaction);

        // While everything is shown, a click shows only that one; without any, everything is shown again.
        static int Toggle(int current, int clicked, int all)
        {
            var wanted = current == all ? clicked : (current & clicked) == clicked ? current & ~clicked : current | clicked;
            return wanted == 0 ? all : wanted;
        }

        static string LabelOf(SortType type) => type switch
        {
            SortType.Shards => LC.AVATARS_SORTTYPE_SHARDS,
            SortType.EvolutionLevel => LC.AVATARS_SORTTYPE_EVOLUTIONLEVEL,
            SortType.Rarity => LC.AVATARS_SORTTYPE_RARITY,
            SortType.Power => LC.AVATARS_SORTTYPE_POWER,
            SortType.Index => LC.AVATARS_SORTTYPE_INDEX,
            _ => LC.AVATARS_SORTTYPE_USABILITY,
        };
    }
}
