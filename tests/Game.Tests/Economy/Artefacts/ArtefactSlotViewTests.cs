/*
 * Follows the three artefact slots of a minion from locked to bought. The minion has enough shards
 * for two of them, yet the second only becomes available once the first is open.
 */
namespace Brindlefog.Tests;

public class ArtefactSlotViewTests
{
    [Fact]
    public void Only_the_next_available_slot_shows_an_alert_and_can_be_bought()
    {
        var game = new TestGame();
        game.Currencies.Set(new() { Gold = 10_000, Souls = 10_000 });
        var avatar = game.Gain(3, 60);
        Assert.Equal(2, avatar.AllowedArtefactSlots);
        AvatarArtefactSlotView.VM[] slots =
            [.. avatar.ArtefactSlots.Select(slot => new AvatarArtefactSlotView.VM(avatar, game.Artefacts, game.Currencies, slot, game.Views))];

        Assert.Equal("new, locked, locked", DescribeSlots());
        Assert.False(slots[1].UnlockButtonViewModel.Click());
        Assert.False(slots[2].UnlockButtonViewModel.Click());
        // The refused clicks above must not have cost anything.
        Assert.Equal(10_000, game.Currencies.Souls);

        Assert.True(slots[0].UnlockButtonViewModel.Click());
        Assert.Equal("open, new, locked", DescribeSlots());

        avatar.MarkAsViewed();
        Assert.Equal("open, for sale, locked", DescribeSlots());

        // The order of the checks matters: a slot with an alert can be bought as well, so "for
        // sale" means that it can be bought but no longer has an alert.
        string DescribeSlots() => string.Join(", ", slots.Select(slot =>
            slot.LockType == ArtefactSlot.Type.Unlocked ? "open"
            : slot.IsAlertVisible ? "new"
            : slot.UnlockButtonViewModel.IsButtonEnabled ? "for sale"
            : "locked"));
    }
}
