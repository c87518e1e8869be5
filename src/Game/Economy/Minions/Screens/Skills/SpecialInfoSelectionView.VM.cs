namespace Brindlefog;

public sealed partial class SpecialInfoSelectionView
{
    /// <summary>One of the two skills from which the player chooses.</summary>
    public sealed class VM : ViewModel
    {
        readonly EvolutionSkillChoice stage;

        /// <param name="choice">Index in <see cref="EvolutionSkillChoice.Offered"/>.</param>
        /// <param name="chosen">Called after the minion has learned the skill.</param>
        public VM(EvolutionSkillChoice stage, int choice, Currencies currencies, Action chosen)
        {
            this.stage = stage;
            SkillDescription = stage.Describe(stage.Offered[choice]);
            Look = SkillLook.Of(stage.Offered[choice].EffectType);
            StatRowViewModels = [.. SkillDescription.SkillStatDescriptions.Select(row => new DetailStatRowView.VM(row, hasNext: false))];
            ChooseButtonViewModel = own(new UpgradeButton.VM(
                stage.Evolution, currencies, () => stage.CostOf(choice), () => stage.Selected < 0, () => false,
                () =>
                {
                    stage.Select(choice);
                    chosen();
                },
                isMultiLine: false));
        }

        public string Minion => stage.Avatar.Name;

        public int EvolutionLevel => stage.Avatar.EvolutionLevel;

        public SkillDescription SkillDescription { get; }

        /// <summary>How the skill looks in a fight.</summary>
        internal SkillLook Look { get; }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; }

        public UpgradeButton.VM ChooseButtonViewModel { get; }
    }
}
