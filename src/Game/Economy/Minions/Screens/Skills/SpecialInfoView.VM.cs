namespace Brindlefog;

public sealed partial class SpecialInfoView
{
    public enum ViewState
    {
        Locked = 0,
        Choosable = 1,
        Selected = 2,
    }

    public sealed class VM : ViewModel
    {
        readonly EvolutionSkillChoice stage;
        readonly Currencies currency;
        readonly IViews views;
        SpecialSelectionPopupView.VM? selection;

        public VM(EvolutionSkillChoice stage, Currencies currency, IViews views)
        {
            (this.stage, this.currency, this.views) = (stage, currency, views);
            UpgradeButtonModel = own(new UpgradeButton.VM(
                stage.Evolution, currency, () => stage.UpgradeCost, () => State == ViewState.Selected, () => !stage.HasNextUpgrade, stage.Upgrade, isMultiLine: false)
            {
                IsHoldable = true,
            });
            observe(stage.Evolution, Update);
            observe(stage.Avatar, Update, nameof(IAvatar.EvolutionLevel));
            stage.Avatar.OnArtefactsUpdate += Update;
        }

        public string Minion => stage.Avatar.Name;

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        public ViewState State { get; private set => setProperty(ref field, value); }

        /// <summary>The titles of the two skills to choose from.</summary>
        public IReadOnlyList<string> Names { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The chosen skill at its level; null if none is chosen.</summary>
        public SkillDescription? SelectedSkillDescription { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<DetailStatRowView.VM> StatRowViewModels { get; private set => setProperty(ref field, value); } = [];

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public string StageText => Localizer.LocalizeFormatted(LC.AVATARS_EVOLUTION_TITLE, stage.Index + 1);

        public string UnlockEvolutionText => Localizer.LocalizeFormatted(LC.AVATARS_SPECIALS_UNLOCK, stage.Index + 1);

        public UpgradeButton.VM UpgradeButtonModel { get; }

        public void ShowSpecialSelection()
        {
            selection?.Dispose();
            views.NavigateTo(selection = new(stage, currency, views));
        }

        protected override void onDispose()
        {
            stage.Avatar.OnArtefactsUpdate -= Update;
            selection?.Dispose();
        }

        void Update()
        {
            EvolutionLevel = stage.Avatar.EvolutionLevel;
            var offered = stage.Offered;
            Names = [.. offered.Select(action => Localizer.L(stage.Describe(action).Name))];
            SelectedSkillDescription = offered.Count == 0 ? null : stage.DescribeSelected();
            StatRowViewModels = [.. (SelectedSkillDescription?.SkillStatDescriptions ?? []).Select(row => new DetailStatRowView.VM(row, stage.HasNextUpgrade))];
            LevelText = $"{stage.Level}";
            State = offered.Count == 0 ? ViewState.Locked : SelectedSkillDescription is null ? ViewState.Choosable : ViewState.Selected;
            UpgradeButtonModel.Update();
        }
    }
}
