namespace Brindlefog;

public sealed partial class MapLockedBuildingUI
{
    /// <summary>Explains a locked building and what unlocks it.</summary>
    [VMView<MapLockedBuildingUI>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM(MapBuilding building, IViews views, MapUnlocks unlocks) : ViewModel
    {
        readonly string keyPrefix = "unlock_dialog_" + building.ToString().ToLowerInvariant();

        public MapBuilding Building => building;

        public string TitleText => HasExplanation ? Localizer.L(keyPrefix + "_title") : Localizer.L(MapBuildingButton.NameKeyOf(building));

        public string DescriptionText => HasExplanation
            ? Localizer.LocalizeFormatted(keyPrefix + "_description", unlocks.GetUnlockLevel(building) + 1)
            : unlocks.GetUnlockMessage(building, shortened: false);

        /// <summary>The stage that unlocks it.</summary>
        public string StageText => unlocks.GetUnlockMessage(building, shortened: true);

        public override void Close() => views.NavigateBack(this);

        /// <summary>The main raid, the trainer and the shop unlock so early that they have no explanation, only a name.</summary>
        bool HasExplanation => building is not (MapBuilding.MainRaid or MapBuilding.Trainer or MapBuilding.Shop);
    }
}
