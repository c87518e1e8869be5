namespace Brindlefog;

public sealed partial class SpecialInfoSelectionView
{
    /// <summary>One of two skills that a minion can learn.</summary>
    public sealed class VM : ViewModel
    {
        readonly SpecialStage stage;

        /// <param name="stage">After which evolution.</param>
        /// <param name="choice">The place of the skill among those on offer.</param>
        /// <param name="currencies">Pays.</param>
        /// <param name="chosen">Called when it has learned it.</param>
        public VM(SpecialStage stage, int choice, Currencies currencies, Action chosen)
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

        /// <summary>How it looks in a fight.</summary>
        internal SkillLook Look { get; }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; }

        public UpgradeButton.VM ChooseButtonViewModel { get; }
    }
}
