/*
 * Plays the mine screens on a test stage that draws no frames, with real features built from the
 * shipped configuration and an empty save. The constructor unlocks the rooms, gains four minions
 * and opens an empty screen, above which a test opens the screen it needs. Input goes through
 * clicks and drags on nodes or through calls on the view models, with waits in between, and the
 * results are read from the features as well as from the screen. View models made by a test are
 * handed to Own, so that Dispose can release them before the features and the stage.
 */
namespace Brindlefog.Tests;

/// <summary>The rooms below the map, used only with the mouse.</summary>
public sealed class DungeonScreenTests : IDisposable
{
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly Views views;
    readonly Features features;
    readonly ProductionDependencies dependencies;
    readonly List<ViewModel> screens = [];
    /// <summary>
    /// Counts the calls of the Save dependency, which the constructor replaces by an increment.
    /// </summary>
    int saves;

    public DungeonScreenTests()
    {
        views = stage.Show(new Views());
        features = new(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views) with { Save = () => saves++ });
        // Unlocking also fills the storages, so there is something to collect without letting time
        // pass.
        features.Dungeon.ForcedUnlock();
        // The third minion has too many shards for a new slot, the fourth isn't recruited yet.
        foreach (var (shard, amount) in new[] { (0, 10), (1, 12), (2, 61), (3, 1) })
            features.Avatars.GainSpecificShard(shard, amount);
        dependencies = new(
            features,
            avatar => new(features.Avatars, avatar, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views),
            new(new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false)), views);
        views.NavigateTo(new EmptyScreen.VM());
    }

    Building Mine => features.Dungeon.Buildings[0];

    /// <summary>
    /// Asks the minions and not the slots, so a minion that was replaced but kept its mark as a
    /// worker would show up here.
    /// </summary>
    IEnumerable<string> Workers => features.Avatars.AllAvatars.Where(avatar => avatar.IsInDungeonBuilding).Select(avatar => avatar.Name);

    public void Dispose()
    {
        foreach (var screen in screens)
            screen.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    /// <summary>
    /// Returns its argument, so a view model can be registered in the same expression that creates
    /// or opens it.
    /// </summary>
    T Own<T>(T screen) where T : ViewModel
    {
        screens.Add(screen);
        return screen;
    }

    [Fact]
    public void Collecting_from_the_mines_pays_out_each_storage_once()
    {
        var dungeon = Own(new DungeonUI.VM(dependencies));
        views.NavigateTo(dungeon);
        stage.Wait(.5);
        // Taken before the first click, because collecting empties the rooms. The cast cuts off
        // fractions, as payouts are whole units.
        var stored = features.Dungeon.Buildings.Select(room => (long)room.Storage).ToArray();
        // The second round clicks the emptied storages again and must pay nothing. ToArray fixes
        // the list of nodes before the clicks can change the tree.
        for (var i = 0; i < 2; i++)
            foreach (var storage in stage.Root.FindDescendants<BuildingCollectView>(onlyActive: true).ToArray())
                stage.Click(storage.FindDescendants<TextButton>().Single());
        var currencies = features.Currencies;
        var rewards = features.Save.Rewards;
        // The amounts follow the order of the rooms. Artefacts are counted as single rewards,
        // while traps come as cards with an amount, which are added up.
        Assert.Equal(stored, new long[]
        {
            currencies.Gold, currencies.Diamonds, currencies.Souls, currencies.Portals,
            rewards.ArtefactRewards.Count, rewards.TrapRewards.Sum(card => card.Amount),
        });
        // Six rooms paid out, one save each. The second round of clicks adds none.
        Assert.Equal(6, saves);

        // Closing the screen is what takes the "new" mark off the rooms.
        dungeon.Close();
        Assert.DoesNotContain(features.Dungeon.Buildings, room => room.IsNew);
    }

    [Fact]
    public void The_view_model_of_a_storage_is_not_updated_while_its_screen_is_closed()
    {
        var dungeon = Own(new DungeonUI.VM(dependencies));
        Mine.Collect();
        var storage = dungeon.Rooms[0].CollectViewModel;
        var changes = 0;
        storage.PropertyChanged += (_, _) => changes++;
        // An hour yields 75 units, but the screen was never opened, so the view model must stay
        // silent. Opening it below brings the text up to date at once.
        features.Update(3600);
        Assert.Equal(0, changes);
        views.NavigateTo(dungeon);
        Assert.Equal("75/600", storage.AmountText);
    }

    [Theory]
    [InlineData("in", 0, 1)]
    [InlineData("over", 0, 0)]
    [InlineData("in, too many shards", 2, 0)]
    [InlineData("in, not recruited yet", 3, 1)]
    [InlineData("in and out", 0, 0)]
    [InlineData("onto another", 1, 1)]
    public void Only_a_suitable_minion_dropped_on_a_slot_works_there(string action, int minion, int workers)
    {
        var slot = Mine.Slots[0];
        Mine.BuySlot(slot);
        // The slot is already taken by the first minion. The drop must replace it, so that the
        // second one is the sole worker at the end.
        if (action == "onto another")
            slot.UpdateSlotAvatar(features.Avatars.AllAvatars[0]);
        var screen = Own(new BuildingSlotDetailUI.VM(Mine, slot, dependencies));
        views.NavigateTo(screen);
        stage.Wait(.5);

        var name = features.Avatars.AllAvatars[minion].Name;
        var (slotPosition, list) = (new Vector2(480, 640), new Vector2(1400, 200));
        Drag(action == "over" ? list : slotPosition);
        if (action == "in and out")
            Drag(list);
        Assert.Empty(stage.Root.FindDescendants<DragPreview>());
        Assert.Equal(workers == 1 ? name : null, screen.SelectedAvatar?.Avatar.Name);
        // Dropping a card merely selects the minion. It starts to work on confirmation, which is
        // impossible where nothing suitable was selected.
        if (screen.CanConfirm)
            screen.ConfirmNewAvatar();
        Assert.Equal(workers == 1 ? [name] : [], Workers);

        void Drag(Vector2 to)
        {
            // The card is looked up anew for each drag, because the first drop may have moved or
            // rebuilt it. Single also demands that exactly one active card shows the minion.
            var card = stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).Single(card => card.ViewModel.Avatar.Name == name);
            // The pointer goes 60 units sideways before it heads for the target. The wait after
            // the release gives the preview time to disappear, which the test checks afterwards.
            stage.Drag(card.CanvasCenter, card.CanvasCenter + new Vector2(60, 0), to);
            stage.Release();
            stage.Wait(.6);
        }
    }

    [Fact]
    public void A_click_on_any_candidate_for_a_slot_opens_its_details()
    {
        views.NavigateTo(Own(new BuildingSlotDetailUI.VM(Mine, Mine.Slots[0], dependencies)));
        stage.Wait(.5);
        foreach (var card in stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).ToArray())
        {
            stage.Click(card);
            Assert.Equal(card.ViewModel.Avatar.Name, (views.GetTop() as AvatarDetailedView.VM)?.Avatar.Name);
            // The details cover the list, so they are closed and given time to go before the next
            // card is clicked.
            views.CloseTop();
            stage.Wait(.5);
        }
    }

    [Fact]
    public void Slots_and_their_upgrades_can_be_bought_only_with_enough_trophies()
    {
        Mine.UpgradeProduction(12);
        var room = Own(new BuildingUpgradeView.VM(Mine, dependencies));
        var second = room.SlotVMs[1];
        Assert.Equal((BuildingSlotUI.State.ForSale, true), (second.State, second.IsTooExpensive));
        // There are no trophies yet, so buying must leave the slot locked. With 63 the same call
        // succeeds and leaves 3, as the slot costs 60.
        second.Buy();
        Assert.False(Mine.Slots[1].IsUnlocked);
        features.Currencies.Trophies = 63;
        second.Buy();
        Assert.Equal((BuildingSlotUI.State.Free, 3L), (second.State, features.Currencies.Trophies));

        var popup = Own(new SlotUpgradeUI.VM(Mine.Slots[1], SlotUpgradeTexts.Dungeon, dependencies));
        views.NavigateTo(popup);
        // The first choice costs more than the 3 trophies left, so activating it changes nothing.
        // One step fewer costs exactly 3 and raises the limit from 60 to 63, which the room's own
        // view model must show too.
        popup.ChangeLevel(3);
        popup.Activate();
        Assert.Equal((true, 60), (popup.IsTooExpensive, Mine.Slots[1].MaxCards));
        popup.ChangeLevel(-1);
        popup.Activate();
        Assert.Equal(("63", 0L), (second.MaxCards, features.Currencies.Trophies));
    }

    [Fact]
    public void The_mine_screens_show_the_new_figure_and_bonus_of_an_evolved_minion()
    {
        var slot = Mine.Slots[0];
        Mine.BuySlot(slot);
        slot.UpdateSlotAvatar(features.Avatars.AllAvatars[0]);
        // Both view models are created before the minion evolves and opened afterwards, so
        // anything they remembered from their creation would be out of date.
        var (mines, room) = (Own(new DungeonUI.VM(dependencies)), Own(new BuildingUpgradeView.VM(Mine, dependencies)));
        features.Avatars.GainSpecificShard(0, 50);
        features.Avatars.AllAvatars[0].Evolve(1);
        views.NavigateTo(mines);
        Assert.Equal([Figures.Find(slot.SlotAvatar!.Name, 1)], mines.Rooms[0].Workers);
        views.NavigateTo(room);
        // The expected text comes from the same helper the screen can use. This checks that the
        // bonus is current, not how it is calculated.
        Assert.Equal(BuildingSlotUI.VM.BonusText(Mine, slot, slot.SlotAvatar!), room.SlotVMs[0].Text);
    }

    [Theory]
    [InlineData(BuildingConfig.UpgradeType.Production, LC.BUILDINGS_PRODUCTION)]
    [InlineData(BuildingConfig.UpgradeType.Storage, LC.BUILDINGS_STORAGE)]
    public void A_mine_with_a_single_kind_of_upgrade_shows_it_under_its_own_name(BuildingConfig.UpgradeType upgrade, string nameKey)
    {
        // A configuration with one room and one kind of upgrade, so the screen should hold exactly
        // one row, labelled with that upgrade's name.
        var config = new DungeonConfig { Buildings = [new() { Upgrades = upgrade, Progression = [new(production: 60, storage: 10)] }] };
        var mine = new BuildingGenerator(config).Generate(new(), features.Avatars)!;
        views.NavigateTo(Own(new BuildingUpgradeView.VM(mine, dependencies)));
        Assert.Equal([Localizer.L(nameKey)], stage.Root.FindDescendants<StatRow>(onlyActive: true).Select(row => row.Label.Text));
    }

    sealed class EmptyScreen : View<EmptyScreen.VM>
    {
        /// <summary>
        /// NavigateTo receives just the view model. The attribute names the view that belongs to
        /// it.
        /// </summary>
        [VMView<EmptyScreen>]
        public sealed class VM : ViewModel;
    }
}
