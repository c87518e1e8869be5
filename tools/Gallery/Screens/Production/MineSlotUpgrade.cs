/*
 * Shows the popup for upgrading a slot with a high level chosen.
 */
namespace Gallery;

/// <summary>More levels than the player has trophies for.</summary>
sealed class MineSlotUpgrade() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var popup = new SlotUpgradeUI.VM(shell.Features.Dungeon.Buildings[1].Slots[0], SlotUpgradeTexts.Dungeon, shell.Production());
        // Twenty steps of one push the choice beyond the player's trophies.
        for (var i = 0; i < 20; i++)
            popup.ChangeLevel(1);
        return shell.Show(shell.Home(), popup);
    }
}
