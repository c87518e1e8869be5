/*
 * Prepares what the large card of a minion shows: evolution, power, shards and the buttons to
 * evolve or split. Each observer in the constructor passes changes of the minion to one of the
 * Update methods, which turn them into texts and flags. Evolutions and upgrades are also announced
 * through counters. These go up only when a value exceeds the last one shown, which is kept in
 * shownEvolution and shownPower.
 */
namespace Brindlefog;

public sealed partial class DetailCardView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        /// <summary>
        /// Both start at the minion's current values, so opening the card plays no animation for
        /// progress made earlier.
        /// </summary>
        int shownEvolution;
        long shownPower;

        public VM(Avatars avatars, IAvatar avatar, Currencies currencies)
        {
            this.avatar = avatar;
            (shownEvolution, shownPower) = (avatar.EvolutionLevel, avatar.Power);
            EvolutionButtonViewModel = own(UpgradeButton.VM.ForAvatarEvolutionUpgrade(avatar, currencies));
            SplitButtonViewModel = own(UpgradeButton.VM.ForAvatarSplit(avatars, avatar, currencies));

            observe(avatar, its => UpdateEvolution(its.EvolutionLevel));
            observe(avatar, its => UpdateShards(its.Shards, its.ShardRequirement));
            observe(avatar, its => UpdateButtons(its.CanEvolve, its.CanSplit));
            // Power is read in UpdatePower, so the levels that it depends on are named here.
            observe(
                avatar, UpdatePower,
                nameof(IAvatar.HealthUpgradeLevel), nameof(IAvatar.AttackUpgradeLevel), nameof(IAvatar.SpeedUpgradeLevel), nameof(IAvatar.SpecialUpgradeLevel));
            // The alert also has to be read again after MarkAsViewed, because viewing the minion
            // changes no shards.
            observe(avatar, () => IsEvolveAlertVisible = avatar.IsNewlyEvolvable, nameof(IAvatar.Shards), nameof(IAvatar.MarkAsViewed));
        }

        public string Name => avatar.Name;

        public AvatarType Type => avatar.Type;

        public Rarity Rarity => avatar.Rarity;

        public AvatarFaction Faction => avatar.Faction;

        /// <summary>The animation of the figure that fits its special skill.</summary>
        public string SkillAnimation => avatar.SpecialActionAtCurrentLevel switch
        {
            { IsHeal: true } => "heal",
            { IsSupport: true } => "cast_up",
            _ => "attack",
        };

        public UpgradeButton.VM EvolutionButtonViewModel { get; }

        public UpgradeButton.VM SplitButtonViewModel { get; }

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        /// <summary>Goes up with each evolution, so that the view can play it.</summary>
        public int EvolveAnimation { get; private set => setProperty(ref field, value); }

        /// <summary>Goes up with each upgrade, so that the view can play it.</summary>
        public int UpgradeAnimation { get; private set => setProperty(ref field, value); }

        public string ShardsText { get; private set => setProperty(ref field, value); } = "";

        public float ShardsProgress { get; private set => setProperty(ref field, value); }

        /// <summary>The sum of the upgrade levels.</summary>
        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public bool IsEvolveButtonVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Hidden while the minion can evolve, because that comes first.</summary>
        public bool IsSplitButtonVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Says what the next shards unlock, and how many are missing.</summary>
        public string NextUpgradeText { get; private set => setProperty(ref field, value); } = "";

        public bool IsEvolveAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// A jump over several levels counts as one evolution: from 2 to 4 the counter goes up by
        /// one.
        /// </summary>
        void UpdateEvolution(int level)
        {
            // Change this first, while the view still shows the old figure.
            if (level > shownEvolution)
                EvolveAnimation++;
            EvolutionLevel = shownEvolution = level;
        }

        /// <summary>
        /// A drop in power plays nothing but becomes the new base. After 12, 10 and 11, the step to
        /// 11 counts as an upgrade again.
        /// </summary>
        void UpdatePower()
        {
            LevelText = $"{avatar.Power}";
            if (avatar.Power > shownPower)
                UpgradeAnimation++;
            shownPower = avatar.Power;
        }

        void UpdateShards(int shards, int requirement)
        {
            ShardsText = $"{shards} / {requirement}";
            // 30 of 40 shards give .75, and 50 of 40 give 1.25, because nothing caps the value. A
            // requirement of 0 shows a full bar instead of dividing by zero. Without the cast, the
            // integer division would give 0 for 30 of 40.
            ShardsProgress = requirement > 0 ? (float)shards / requirement : 1;
            var missing = requirement - shards;
            // With 30 of 40 shards the text names the next unlock and the missing 10. At 40 of 40,
            // or with a requirement of 0, nothing is missing and the text for the maximum appears.
            NextUpgradeText = missing < 1 ? Localizer.L(LC.AVATARS_EVOLUTION_PROGRESSION_MAXIMUM) : Localizer.LocalizeFormatted(
                avatar.ShardProgression.Type switch
                {
                    ShardProgressionType.Recruitable => LC.AVATARS_EVOLUTION_PROGRESSION_RECRUITABLE,
                    ShardProgressionType.Evolution => LC.AVATARS_EVOLUTION_PROGRESSION_EVOLUTION,
                    ShardProgressionType.Artefact => LC.AVATARS_EVOLUTION_PROGRESSION_ARTEFACT,
                    _ => LC.AVATARS_EVOLUTION_PROGRESSION_AVATAR,
                },
                missing);
        }

        void UpdateButtons(bool canEvolve, bool canSplit)
        {
            // At most one button is visible. If the minion can both evolve and split, only the
            // evolve button shows; if it can do neither, both are hidden.
            IsEvolveButtonVisible = canEvolve;
            IsSplitButtonVisible = canSplit && !canEvolve;
        }
    }
}
