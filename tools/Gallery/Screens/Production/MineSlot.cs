/*
 * Opens the first slot of the second room and drags a minion's card from the list.
 */
namespace Gallery;

/// <summary>A minion is dragged to a slot of a room.</summary>
sealed class MineSlot() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var room = shell.Features.Dungeon.Buildings[1];
        return shell.Show(shell.Home(), new BuildingSlotDetailUI.VM(room, room.Slots[0], shell.Production()));
    }

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.4);
        // Skips two active cards to take the third, so at least three have to be listed when the
        // wait is over.
        var card = shown.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).Skip(2).First();
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), new(560, 620));
    }
}
