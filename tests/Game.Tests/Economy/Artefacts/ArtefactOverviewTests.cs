/*
 * Tests the list of all artefacts, worn or not, through its view models and without drawing. The
 * constructor gives a minion and four artefacts to a test game, sets their levels, puts one on and
 * calls Resume, which fills the list. Tests click the buttons of the entries or follow them to the
 * minion screen, whose view model they fetch from the top of the fake view stack. Listed turns the
 * current order into letters.
 */
namespace Brindlefog.Tests;

/// <summary>The artefacts a to d have the levels 2, 5, 5 and 1, and a minion wears d.</summary>
public class ArtefactOverviewTests
{
    readonly TestGame game = new();
    readonly IAvatar avatar;
    readonly List<Artefact> all = [];
    readonly ArtefactOverview.VM overview;

    public ArtefactOverviewTests()
    {
        avatar = game.Gain(3, 50);
        foreach (var (seed, level) in new[] { 2, 5, 5, 1 }.Index())
        {
            game.Artefacts.GainArtefact(game.Artefacts.GenerateArtefact(seed, Rarity.Rare)!);
            // A new artefact is appended to the inventory, so the last one is the one just gained.
            all.Add(game.Artefacts.AllArtefacts[^1]);
            all[^1].Level = level;
        }
        avatar.ArtefactSlots.First().Unlock();
        game.Artefacts.AddToSlot(all[3], avatar.ArtefactSlots.First());
        // A round balance that covers the upgrades and from which the sale test can calculate the
        // exact result.
        game.Currencies.Souls = 10_000;
        var armoury = new ArmouryView.VM(game.Artefacts, game.Currencies, game.Views);
        overview = new(
            game.Avatars, game.Artefacts, game.Currencies,
            minion => new(game.Avatars, minion, game.Artefacts, armoury, game.Currencies, game.Views), game.Views);
        overview.Resume();
    }

    string Listed => string.Concat(overview.ArtefactViewModels.Select(entry => "abcd"[all.IndexOf(entry.Artefact)]));

    [Fact]
    public void Worn_artefacts_come_first_and_the_list_is_sorted_again_only_when_it_is_reopened()
    {
        Assert.Equal("dbca", Listed);

        // Entry 3 is a, which starts at level 2 and overtakes b and c at level 5. The order still
        // stays as it is until Resume, so entries don't jump away while someone keeps clicking.
        for (var upgrades = 0; upgrades < 8; upgrades++)
            Assert.True(overview.ArtefactViewModels[3].ArtefactUpgradeViewModel.UpgradeButtonViewModel.Click());
        Assert.Equal("dbca", Listed);

        overview.Resume();
        Assert.Equal("dabc", Listed);
    }

    [Theory]
    [InlineData(0, "bca")]
    [InlineData(2, "dba")]
    public void Worn_and_unworn_artefacts_can_be_sold_for_their_price_after_a_confirmation(int index, string remaining)
    {
        // Read before the sale, because afterwards the same index belongs to another entry or to
        // none.
        var (artefact, price) = (overview.ArtefactViewModels[index].Artefact, overview.ArtefactViewModels[index].Artefact.SeelPrice);

        overview.ArtefactViewModels[index].ArtefactUpgradeViewModel.SellButtonViewModel.Click();
        // The click only opens the confirmation, so nothing has been removed yet.
        Assert.Equal("dbca", Listed);
        Assert.True(((ArtefactSaleView.VM)game.Views.GetTop()!).Sell());

        Assert.Equal(remaining, Listed);
        Assert.Equal(10_000 + price, game.Currencies.Souls);
        Assert.DoesNotContain(artefact, avatar.Artefacts.Concat(game.Artefacts.AllArtefacts));
        // The confirmation has closed itself and the bottom screen of the stack is on top again.
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
    }

    [Fact]
    public void The_list_is_updated_after_an_artefact_was_equipped_on_the_minion_screen()
    {
        overview.ArtefactViewModels[0].ShowDetails();
        var details = (AvatarDetailedView.VM)game.Views.GetTop()!;
        Assert.Equal(AvatarDetailedView.Tab.Artefacts, details.OpenTab);

        var inventory = details.InventoryViewModel;
        // Puts a into the slot that d occupies, which sends d back to the inventory. After Resume
        // a leads as the worn one, and d with level 1 comes last.
        inventory.DropInSlot(inventory.ArmouryViewModel.ArmouryArtefactViewModels[0], inventory.AvatarArtefactViewModels[0]);
        details.Close();
        overview.Resume();

        Assert.Equal("abcd", Listed);
        Assert.Equal(avatar, overview.ArtefactViewModels[0].Avatar);
    }

    [Fact]
    public void The_minion_screen_still_works_after_the_artefact_that_opened_it_was_taken_off()
    {
        overview.ArtefactViewModels[0].ShowDetails();
        var details = (AvatarDetailedView.VM)game.Views.GetTop()!;
        var (inventory, slot) = (details.InventoryViewModel, details.InventoryViewModel.AvatarArtefactViewModels[0]);

        // Empties the slot through the same view model that is filled again below. It must follow
        // both changes without the screen being opened anew.
        inventory.DropInArmoury(slot.ArtefactViewModel!);
        Assert.Null(slot.ArtefactViewModel);
        inventory.DropInSlot(inventory.ArmouryViewModel.ArmouryArtefactViewModels[0], slot);

        Assert.Equal(all[0], slot.ArtefactViewModel?.Artefact);
    }
}
