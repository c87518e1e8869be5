namespace Brindlefog;

public sealed partial class MinionFilterUI
{
    /// <summary>Changes the saved <see cref="FilterData"/>, so that every list remembers the player's last choice.</summary>
    public sealed class VM : ViewModel
    {
        readonly FilterData filterData;
        readonly SortType[] sortingOptions;

        public VM(FilterData filterData) : this(filterData, Enum.GetValues<SortType>())
        {
        }

        /// <param name="filterData">Changed in place.</param>
        /// <param name="sortingOptions">The orders to choose from, as the list shows them.</param>
        public VM(FilterData filterData, IReadOnlyList<SortType> sortingOptions)
        {
            (this.filterData, this.sortingOptions) = (filterData, [.. sortingOptions]);
            // A saved filter that lets nothing through would leave the list empty.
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

        /// <summary>The types whose buttons are lit: those of the filter, or none after <see cref="DisableAllFilters"/>.</summary>
        public AvatarType ShownTypes { get; private set => setProperty(ref field, value); }

        public AvatarFaction ShownFactions { get; private set => setProperty(ref field, value); }

        /// <summary>The labels of the sort orders.</summary>
        public IReadOnlyList<string> SortTypes => [.. sortingOptions.Select(type => Localizer.L(GetLabelKey(type)))];

        /// <summary>-1 if the saved order isn't among the options. It applies all the same.</summary>
        public int SelectionIndex => Array.IndexOf(sortingOptions, SortType);

        public void ToggleAvatarType(AvatarType type) =>
            AvatarType = (AvatarType)Toggle((int)AvatarType, (int)type, (int)AvatarType.All);

        public void ToggleAvatarFaction(AvatarFaction faction) =>
            AvatarFaction = (AvatarFaction)Toggle((int)AvatarFaction, (int)faction, (int)AvatarFaction.All);

        /// <summary>Selects a sort order by its index in <see cref="SortTypes"/>.</summary>
        public void ToggleSortType(int index) => SortType = sortingOptions[index];

        public bool Filter(IAvatarFilter avatar) =>
            AvatarType.HasFlag(avatar.Type) && AvatarFaction.HasFlag(avatar.Faction);

        /// <summary>The highest number comes first.</summary>
        public int GetSortNumber(IAvatarFilter avatar) => SortType switch
        {
            SortType.Shards => avatar.Shards,
            SortType.EvolutionLevel => avatar.EvolutionLevel,
            SortType.Rarity => (int)avatar.Rarity,
            SortType.Power => (int)avatar.Power,
            SortType.Index => int.MaxValue - avatar.Index,
            _ => avatar.Usability,
        };

        /// <summary>Filters and sorts the items. Equal ones keep their order.</summary>
        public IEnumerable<T> FilterAndSort<T>(IEnumerable<T> items, Func<T, IAvatarFilter> avatarOf) =>
            items.Where(item => Filter(avatarOf(item))).OrderByDescending(item => GetSortNumber(avatarOf(item)));

        /// <summary>Shows all buttons unlit, without changing the filter. Not in use.</summary>
        public void DisableAllFilters() => (ShownTypes, ShownFactions) = (AvatarType.None, AvatarFaction.None);

        /// <summary>Lights the buttons of the filter.</summary>
        public void ResetAllFilters() => (ShownTypes, ShownFactions) = (AvatarType, AvatarFaction);

        // If all are selected, a click selects only that one. If none would remain, all are selected again.
        static int Toggle(int current, int clicked, int all)
        {
            var result = current == all ? clicked : (current & clicked) == clicked ? current & ~clicked : current | clicked;
            return result == 0 ? all : result;
        }

        static string GetLabelKey(SortType type) => type switch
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
