namespace Brindlefog.Tests;

/// <summary>The artefacts a to d have the levels 2, 5, 5 and 1, and a minion wears d.</summary>
public class ArtefactOverviewTests
{
    readonly TestGame world = new();
    readonly IAvatar avatar;
    readonly List<Artefact> all = [];
    readonly ArtefactOverview.VM overview;

    public ArtefactOverviewTests()
    {
        avatar = world.Gain(3, 50);
        foreach (var (seed, level) in new[] { 2, 5, 5, 1 }.Index())
        {
            world.Artefacts.GainArtefact(world.Artefacts.GenerateArtefact(seed, Rarity.Rare)!);
            all.Add(world.Artefacts.AllArtefacts[^1]);
            all[^1].Level = level;
        }
        avatar.ArtefactSlots.First().Unlock();
        world.Artefacts.AddToSlot(all[3], avatar.ArtefactSlots.First());
        world.Currencies.Souls = 10_000;
        var armoury = new ArmouryView.VM(world.Artefacts, world.Currencies, world.Views);
        overview = new(world.Avatars, world.Artefacts, world.Currencies, minion => new(world.Avatars, minion, world.Artefacts, armoury, world.Currencies, world.Views), world.Views);
        overview.Resume();
    }

    string Shown => string.Concat(overview.ArtefactViewModels.Select(entry => "abcd"[all.IndexOf(entry.Artefact)]));

    [Fact]
    public void Worn_artefacts_come_first_and_the_list_is_sorted_again_only_when_it_is_reopened()
    {
        Assert.Equal("dbca", Shown);

        for (var upgrades = 0; upgrades < 8; upgrades++)
            Assert.True(overview.ArtefactViewModels[3].ArtefactUpgradeViewModel.UpgradeButtonViewModel.Click());
        Assert.Equal("dbca", Shown);

        overview.Resume();
        Assert.Equal("dabc", Shown);
    }

    [Theory]
    [InlineData(0, "bca")]
    [InlineData(2, "dba")]
    public void Worn_and_unworn_artefacts_can_be_sold_for_their_price_after_a_confirmation(int place, string left)
    {
        var (artefact, price) = (overview.ArtefactViewModels[place].Artefact, overview.ArtefactViewModels[place].Artefact.SeelPrice);

        overview.ArtefactViewModels[place].ArtefactUpgradeViewModel.SellButtonViewModel.Click();
        Assert.Equal("dbca", Shown);
        Assert.True(((ArtefactSaleView.VM)world.Views.GetTop()!).Sell());

        Assert.Equal(left, Shown);
        Assert.Equal(10_000 + price, world.Currencies.Souls);
        Assert.DoesNotContain(artefact, avatar.Artefacts.Concat(world.Artefacts.AllArtefacts));
        Assert.IsType<FakeViews.Map>(world.Views.GetTop());
    }

    [Fact]
    public void The_list_is_updated_after_an_artefact_was_equipped_on_the_minion_screen()
    {
        overview.ArtefactViewModels[0].ShowDetails();
        var details = (AvatarDetailedView.VM)world.Views.GetTop()!;
        Assert.Equal(AvatarDetailedView.Tab.Artefacts, details.OpenTab);

        var inventory = details.InventoryViewModel;
        inventory.DropInSlot(inventory.ArmouryViewModel.ArmouryArtefactViewModels[0], inventory.AvatarArtefactViewModels[0]);
        details.Close();
        overview.Resume();

        Assert.Equal("abcd", Shown);
        Assert.Equal(avatar, overview.ArtefactViewModels[0].Avatar);
    }

    [Fact]
    public void The_minion_screen_still_works_after_the_artefact_that_opened_it_was_taken_off()
    {
        overview.ArtefactViewModels[0].ShowDetails();
        var details = (AvatarDetailedView.VM)world.Views.GetTop()!;
        var (inventory, slot) = (details.InventoryViewModel, details.InventoryViewModel.AvatarArtefactViewModels[0]);

        inventory.DropInArmoury(slot.ArtefactViewModel!);
        Assert.Null(slot.ArtefactViewModel);
        inventory.DropInSlot(inventory.ArmouryViewModel.ArmouryArtefactViewModels[0], slot);

        Assert.Equal(all[0], slot.ArtefactViewModel?.Artefact);
    }
}
