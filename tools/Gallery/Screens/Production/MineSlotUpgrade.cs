namespace Gallery;

/// <summary>More room for cards, and too few trophies for so much of it.</summary>
sealed class MineSlotUpgrade() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var popup = new SlotUpgradeUI.VM(shell.Features.Dungeon.Buildings[1].Slots[0], SlotUpgradeTexts.Mine, shell.Production());
        for (var i = 0; i < 20; i++)
            popup.ChangeLevel(1);
        return shell.Show(shell.Home(), popup);
    }
}
