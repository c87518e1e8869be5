/*
 * Shows one building as a pillow button that is enabled while the building is unlocked, takes its
 * label from NameKeyOf and passes clicks on to the VM.
 */
namespace Brindlefog;

/// <summary>The button of one building.</summary>
public sealed partial class MapBuildingButton : View<MapBuildingButton.VM>
{
    readonly PillowButton button;

    public MapBuildingButton()
    {
        Add(button = new PillowButton(PillowColor.Blue, clicked: () => ViewModel.GoToBuilding()) { MinSize = new(300, 0) });
        Follow(vm => button.IsEnabled = vm.IsUnlocked);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        button.Text = Localizer.L(NameKeyOf(viewModel.Building));
        // The place of the price carries the unlock message while the building is locked, and
        // stays empty otherwise.
        button.Price = viewModel.IsUnlocked ? "" : viewModel.LockedMessage;
    }

    /// <summary>
    /// The last arm takes the values that aren't listed, so Arena_Leaderboard and Guild_Leaderboard
    /// share one label. A new building needs an arm of its own, or it silently gets that label too.
    /// </summary>
    public static string NameKeyOf(MapBuilding building) => building switch
    {
        MapBuilding.MainRaid => LC.MAP_LABEL_MAIN_RAID,
        MapBuilding.EventRaid => LC.MAP_LABEL_EVENT_RAID,
        MapBuilding.Trainer => LC.MAP_LABEL_MINIONS,
        MapBuilding.Dungeon => LC.MAP_LABEL_DUNGEON,
        MapBuilding.Reset => LC.MAP_LABEL_RESET,
        MapBuilding.Shop => LC.MAP_LABEL_SHOP,
        MapBuilding.DailySpin => LC.MAP_LABEL_SPINS,
        MapBuilding.Tavern => LC.MAP_LABEL_TAVERN,
        MapBuilding.Arena => LC.MAP_LABEL_ARENA,
        MapBuilding.Guild => LC.MAP_LABEL_GUILD,
        MapBuilding.Archive => LC.MAP_LABEL_ARCHIVE,
        MapBuilding.Replicator => LC.MAP_LABEL_REPLICATOR,
        _ => LC.MAP_LABEL_LEADERBOARD,
    };
}
