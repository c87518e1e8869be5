/*
 * Prepares one offered skill for display and lets the player choose it. The constructor derives
 * the description, the look and the stat rows from the index of the choice, and they stay fixed
 * afterwards. The button gets its cost and condition as delegates, and its action passes the same
 * index to the skill choice.
 */
namespace Brindlefog;

public sealed partial class SpecialInfoSelectionView
{
    /// <summary>One of the two skills from which the player chooses.</summary>
    public sealed class VM : ViewModel
    {
        readonly EvolutionSkillChoice skillChoice;

        /// <param name="choice">Index in <see cref="EvolutionSkillChoice.Offered"/>.</param>
        /// <param name="chosen">Called after the minion has learned the skill.</param>
        public VM(EvolutionSkillChoice skillChoice, int choice, Currencies currencies, Action chosen)
        {
            this.skillChoice = skillChoice;
            SkillDescription = skillChoice.Describe(skillChoice.Offered[choice]);
            Look = SkillLook.Of(skillChoice.Offered[choice].EffectType);
            // Only the first values are shown, as no upgrade is compared here.
            StatRowViewModels = [.. SkillDescription.SkillStatDescriptions.Select(row => new DetailStatRowView.VM(row, hasNext: false))];
            ChooseButtonViewModel = own(new UpgradeButton.VM(
                skillChoice.Evolution, currencies, () => skillChoice.CostOf(choice), () => skillChoice.Selected < 0, isMaxReached: () => false,
                () =>
                {
                    // The skill is selected before the callback runs, because the popup passes its
                    // Close method as that callback.
                    skillChoice.Select(choice);
                    chosen();
                },
                isMultiLine: false));
        }

        public string Minion => skillChoice.Avatar.Name;

        public int EvolutionLevel => skillChoice.Avatar.EvolutionLevel;

        public SkillDescription SkillDescription { get; }

        /// <summary>How the skill looks in a fight.</summary>
        internal SkillLook Look { get; }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; }

        public UpgradeButton.VM ChooseButtonViewModel { get; }
    }
}
