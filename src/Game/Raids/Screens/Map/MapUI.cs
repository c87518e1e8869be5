/*
 * Builds its nodes once in the constructor, then lets the two Follow callbacks copy the view
 * model's buildings and player name into the list and the ribbon. The settings button reads
 * ViewModel only when clicked.
 */
namespace Brindlefog;

/// <summary>Home: the valley with all its houses.</summary>
public sealed partial class MapUI : View<MapUI.VM>
{
    readonly ListView<MapBuildingButton, MapBuildingButton.VM> buildings;
    readonly Ribbon name;

    public MapUI()
    {
        // Also assigns buildings and name, so it has to run before the callbacks below use them.
        Children =
        [
            // Nobody aims at those in the tub between the houses.
            new FogSea { LetsPointerThrough = true },
            new WrappingRow(Measures.Gap) { PinnedTo = Anchors.Center, Width = 1300, Children = [(buildings = new(() => new()))] },
            (name = new Ribbon("") { PinnedTo = Anchors.Bottom, Position = new(0, 40) }),
            new PillowButton(PillowColor.Grey, LC.POPUP_SETTINGS_TITLE, () => ViewModel.GoToSettings())
            {
                PinnedTo = Anchors.BottomRight, Position = new(-40, 36), MinSize = new(224, 0), Sound = ButtonSFX.SoundType.Open,
            },
        ];
        Follow(vm => buildings.Setup(vm.Buildings));
        Follow(vm => name.Text = vm.PlayerName);
    }
}
