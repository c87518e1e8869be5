namespace Brindlefog;

public sealed partial class ArchiveAvatarUI
{
    /// <summary>The page of one minion at one evolution level. All values are configured ones, so the player needn't own it.</summary>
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

        /// <summary>Index of the page. Setting it clamps to the first and the last one.</summary>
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

        /// <summary>Configured values, without upgrades.</summary>
        public IReadOnlyList<ISkillStatDescription> Stats { get; private set => setProperty(ref field, value); } = [];

        public SkillDescription Special { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Two to choose from for the first evolution, then two for the second. Null for evolutions that the minion hasn't reached.</summary>
        public IReadOnlyList<SkillDescription?> EvolutionSpecials { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Which of the two tabs is open. Turning pages doesn't change it.</summary>
        public bool AreSpecialsOpen { get; private set => setProperty(ref field, value); }

        public void ShowStatsTab() => AreSpecialsOpen = false;

        public void ShowSpecialTab() => AreSpecialsOpen = true;

        public void ShowPrev() => Index = (Index + configs.Length - 1) % configs.Length;

        public void ShowNext() => Index = (Index + 1) % configs.Length;

        /// <summary>Opens the page of this minion, or the first page if it has none.</summary>
        public VM ForAvatar(AvatarConfig avatar)
        {
            Index = Math.Max(0, Array.FindIndex(configs, config => config.ID == avatar.ID));
            // The minion may have been won since the page was last open.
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
                CreateStat(LC.AVATARS_STATS_HP, FormatNumber(avatar.Health)),
                CreateStat(LC.AVATARS_STATS_ATTACK, FormatNumber(avatar.Attack.Value)),
                CreateStat(LC.AVATARS_STATS_SPEED, FormatNumber(avatar.Speed, "0.##")),
                CreateStat(LC.AVATARS_STATS_CRIT, Stringonicer.MakePercentString(avatar.CritChance)),
                CreateStat(LC.AVATARS_STATS_EVADE, Stringonicer.MakePercentString(avatar.EvadeChance)),
                // AttackRate is in seconds per attack, but players see attacks per second.
                CreateStat(LC.AVATARS_STATS_RATE, FormatNumber(1 / avatar.AttackRate)),
            ];
            Special = Describe(avatar.SpecialActionAtCurrentLevel);
            EvolutionSpecials = [.. Enumerable.Range(0, 4).Select(index => FindEvolutionSkill(avatar, index / 2, index % 2))];
        }

        SkillDescription? FindEvolutionSkill(AvatarConfig avatar, int evolution, int choice) =>
            avatar.EvolutionSpecials.ElementAtOrDefault(evolution)?.Actions.ElementAtOrDefault(choice) is { } action ? Describe(action) : null;

        SkillDescription Describe(IAction action)
        {
            // Some summoned helpers are minions that have values of their own.
            var helper = !action.IsSummon ? null
                : avatarGenerator.AllConfigs.FirstOrDefault(config => config.ShardId == action.SummonId && config.EvolutionLevel == action.SummonEvo);
            return SkillDescription.ForAction(action, action, helper);
        }

        static MultipleValueSkillStatDescription CreateStat(string key, string text) => new(key, () => text, () => text);

        static string FormatNumber(float value, string pattern = "#,##0.#") => value.ToString(pattern, Localizer.Culture);
    }
}
