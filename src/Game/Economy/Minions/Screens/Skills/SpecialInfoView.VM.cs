/*
 * Turns the skill choice of one evolution into the state that its panel displays. Update
 * recalculates that state when the evolution, the minion's evolution level or its artefacts
 * change. The upgrade button takes its cost and conditions from delegates, one of which reads
 * State. ShowSpecialSelection opens the popup for the choice and keeps its view model, so that
 * this one can dispose of it.
 */
namespace Brindlefog;

public sealed partial class SpecialInfoView
{
    /// <summary>
    /// Locked while no skill is offered, Choosable while skills are offered but none is chosen,
    /// Selected once one is.
    /// </summary>
    public enum ViewState
    {
        Locked = 0,
        Choosable = 1,
        Selected = 2,
    }

    public sealed class VM : ViewModel
    {
        readonly EvolutionSkillChoice skillChoice;
        readonly Currencies currencies;
        readonly IViews views;
        /// <summary>
        /// The view model of the popup opened last; null until the player first opens it.
        /// </summary>
        SpecialSelectionPopupView.VM? selection;

        public VM(EvolutionSkillChoice skillChoice, Currencies currencies, IViews views)
        {
            (this.skillChoice, this.currencies, this.views) = (skillChoice, currencies, views);
            UpgradeButtonModel = own(new UpgradeButton.VM(
                skillChoice.Evolution, currencies, () => skillChoice.UpgradeCost, () => State == ViewState.Selected, () => !skillChoice.HasNextUpgrade,
                skillChoice.Upgrade, isMultiLine: false)
            {
                IsHoldable = true,
            });
            observe(skillChoice.Evolution, Update);
            observe(skillChoice.Avatar, Update, nameof(IAvatar.EvolutionLevel));
            // This is a plain event, so onDispose has to unsubscribe; otherwise the minion would
            // keep calling a disposed view model.
            skillChoice.Avatar.OnArtefactsUpdate += Update;
        }

        public string Minion => skillChoice.Avatar.Name;

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        public ViewState State { get; private set => setProperty(ref field, value); }

        /// <summary>The titles of the two skills to choose from.</summary>
        public IReadOnlyList<string> Names { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The chosen skill at its level; null if none is chosen.</summary>
        public SkillDescription? SelectedSkillDescription { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; private set => setProperty(ref field, value); } = [];

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Names the evolution that gives this skill.</summary>
        public string StageText => Localizer.LocalizeFormatted(LC.AVATARS_EVOLUTION_TITLE, skillChoice.Index + 1);

        /// <summary>
        /// Index counts from 0, so index 1 is shown as evolution 2.
        /// </summary>
        public string UnlockEvolutionText => Localizer.LocalizeFormatted(LC.AVATARS_SPECIALS_UNLOCK, skillChoice.Index + 1);

        public UpgradeButton.VM UpgradeButtonModel { get; }

        public void ShowSpecialSelection()
        {
            // Disposing of the previous popup's view model first leaves at most one alive.
            selection?.Dispose();
            views.NavigateTo(selection = new(skillChoice, currencies, views));
        }

        protected override void onDispose()
        {
            skillChoice.Avatar.OnArtefactsUpdate -= Update;
            selection?.Dispose();
        }

        void Update()
        {
            EvolutionLevel = skillChoice.Avatar.EvolutionLevel;
            var offered = skillChoice.Offered;
            // These names are already translated, while the chosen skill's description hands its
            // keys to the view.
            Names = [.. offered.Select(action => Localizer.L(skillChoice.Describe(action).Name))];
            SelectedSkillDescription = offered.Count == 0 ? null : skillChoice.DescribeSelected();
            var rows = SelectedSkillDescription?.SkillStatDescriptions ?? [];
            // At the last level HasNextUpgrade is false, so the rows are told that there is no
            // next value.
            StatRowViewModels = [.. rows.Select(row => new DetailStatRowView.VM(row, skillChoice.HasNextUpgrade))];
            LevelText = $"{skillChoice.Level}";
            // Uses the description set above, so it has to come after it. Two offered skills and
            // no description give Choosable; no offered skills give Locked.
            State = offered.Count == 0 ? ViewState.Locked : SelectedSkillDescription is null ? ViewState.Choosable : ViewState.Selected;
            // Comes last because the button's condition reads State.
            UpgradeButtonModel.Update();
        }
    }
}
