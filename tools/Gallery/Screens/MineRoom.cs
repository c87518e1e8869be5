namespace Gallery;

/// <summary>A room with one worker, a free place, and places that are for sale or closed.</summary>
sealed class MineRoom() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var room = shell.Features.Dungeon.Buildings[0];
        room.Slots[1].RemoveSlotAvatar();
        return shell.Show(shell.Home(), new BuildingUpgradeView.VM(room, shell.Dungeon()));
    }
}
