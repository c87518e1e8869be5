namespace Brindlefog;

public sealed partial class ArchiveAvatarUI
{
    /// <summary>
    /// The page of one minion at one step. All that it says comes from the configuration: nobody has to be owned for it.
    /// </summary>
    [VMView<ArchiveAvatarUI>]
    public sealed class VM : ViewModel
    {
        readonly AvatarConfig[] configs;
        readonly Archive archive;
        readonly AvatarGenerator avatarGenerator;
        readonly IViews views;

        public VM(Archive archive, AvatarGenerator avatarGenerator, IViews views)
        {
            (this.archive, this.avatarGenerator, this.views) = (archive, avatarGenerator, views);
            configs = [.. archive.Configs.OrderBy(config => config.ID)];
            Update();
        }

        /// <summary>Place among all pages. What lies beyond the first or the last one leads to that.</summary>
        public int Index
        {
            get;
            set
            {
                if (setProperty(ref field, Math.Clamp(value, 0, configs.Length - 1)))
                    Update();
            }
        }

        public AvatarConfig Avatar { get; private set => setProperty(ref field, value); } = null!;

        public bool HasOwned { get; private set => setProperty(ref field, value); }

        /// <summary>What it can do at the beginning.</summary>
        public IReadOnlyList<ISkillStatDescription> Stats { get; private set => setProperty(ref field, value); } = [];

        public SkillDescription Special { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Two to choose from after the first evolution and two after the second; none where it hasn't come so far.</summary>
        public IReadOnlyList<SkillDescription?> EvolutionSpecials { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Which of the two leaves is open. Turning pages doesn't change it.</summary>
        public bool AreSpecialsOpen { get; private set => setProperty(ref field, value); }

        public void ShowStatsTab() => AreSpecialsOpen = false;

        public void ShowSpecialTab() => AreSpecialsOpen = true;

        public void ShowPrev() => Index = (Index + configs.Length - 1) % configs.Length;

        public void ShowNext() => Index = (Index + 1) % configs.Length;

        /// <summary>Opens at this minion, or at the first page where there is none of it.</summary>
        public VM ForAvatar(AvatarConfig avatar)
        {
            Index = Math.Max(0, Array.FindIndex(configs, config => config.ID == avatar.ID));
            // It may have been won since the page was last open.
            Update();
            ShowStatsTab();
            return this;
        }

        public override void Close() => views.NavigateBack(this);

        void Update()
        {
            var avatar = configs[Index];
            (Avatar, HasOwned) = (avatar, archive.HasOwnedAvatar(avatar.ID));
            Stats =
            [
                Stat(LC.AVATARS_STATS_HP, Number(avatar.Health)),
                Stat(LC.AVATARS_STATS_ATTACK, Number(avatar.Attack.Value)),
                Stat(LC.AVATARS_STATS_SPEED, Number(avatar.Speed, "0.##")),
                Stat(LC.AVATARS_STATS_CRIT, Stringonicer.MakePercentString(avatar.CritChance)),
                Stat(LC.AVATARS_STATS_EVADE, Stringonicer.MakePercentString(avatar.EvadeChance)),
                Stat(LC.AVATARS_STATS_RATE, Number(1 / avatar.AttackRate)),
            ];
            Special = Describe(avatar.SpecialActionAtCurrentLevel);
            EvolutionSpecials = [.. Enumerable.Range(0, 4).Select(place => Offered(avatar, place / 2, place % 2))];
        }

        SkillDescription? Offered(AvatarConfig avatar, int evolution, int choice) =>
            avatar.EvolutionSpecials.ElementAtOrDefault(evolution)?.Actions.ElementAtOrDefault(choice) is { } action ? Describe(action) : null;

        SkillDescription Describe(IAction action)
        {
            // Some helpers can be won themselves.
            var helper = !action.IsSummon ? null
                : avatarGenerator.AllConfigs.FirstOrDefault(config => config.ShardId == action.SummonId && config.EvolutionLevel == action.SummonEvo);
            return SkillDescription.ForAction(action, action, helper);
        }

        static MultipleValueSkillStatDescription Stat(string key, string text) => new(key, () => text, () => text);

        static string Number(float value, string pattern = "#,##0.#") => value.ToString(pattern, Localizer.Culture);
    }
}
