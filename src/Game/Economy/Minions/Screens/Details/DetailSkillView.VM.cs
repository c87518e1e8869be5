/*
 * Turns the avatar's special action into the description, value rows and level that the skill view
 * shows. Property changes and the artefact event both lead to Update, which rebuilds all three
 * together. The event handler has to be removed on disposal, or the avatar would keep this object
 * alive and updating.
 */
namespace Brindlefog;

public sealed partial class DetailSkillView
{
    /// <summary>Also updates when the minion's artefacts or evolution level change, because the values depend on them.</summary>
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly AvatarGenerator avatarGenerator;

        public VM(IAvatar avatar, UpgradeButton.VM upgradeButton, AvatarGenerator avatarGenerator)
        {
            (this.avatar, UpgradeButtonViewModel, this.avatarGenerator) = (avatar, own(upgradeButton), avatarGenerator);
            SkillDescription = Describe();
            observe(avatar, Update, nameof(IAvatar.SpecialUpgradeLevel), nameof(IAvatar.EvolutionLevel));
            avatar.OnArtefactsUpdate += Update;
        }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        public SkillDescription SkillDescription { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; private set => setProperty(ref field, value); } = [];

        /// <summary>
        /// Read straight from the avatar without a notification of its own; views observe LevelText
        /// instead.
        /// </summary>
        public int Level => avatar.SpecialUpgradeLevel;

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        protected override void onDispose() => avatar.OnArtefactsUpdate -= Update;

        void Update()
        {
            // Comes first, because the rows below are built from it. At the last level hasNext is
            // false, and the rows show only the current value.
            SkillDescription = Describe();
            var hasNext = !avatar.MaxSpecialUpgradeLevelReached;
            StatRowViewModels = [.. SkillDescription.SkillStatDescriptions.Select(description => new DetailStatRowView.VM(description, hasNext))];
            LevelText = $"{Level}";
        }

        SkillDescription Describe()
        {
            var (current, next) = (avatar.SpecialActionAtCurrentLevel, avatar.SpecialActionAtNextLevel);
            // Only a summoning action gets a summoned minion. It is generated from the evolution
            // and skill levels, so a change of either calls for a new description.
            var summon = !current.IsSummon ? null
                : avatarGenerator.GenerateSummon(current.SummonId, avatar.EvolutionLevel, avatar.SpecialUpgradeLevel, avatar);
            return SkillDescription.ForAction(current, next, summon, avatar.SpecialUpgradeLevel);
        }
    }
}
