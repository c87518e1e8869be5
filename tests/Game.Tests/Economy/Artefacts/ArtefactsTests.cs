/*
 * Tests the artefact rules on a game without screens: moving between slots and inventory,
 * upgrading, level tables and random generation. The constructor gains one minion and three
 * artefacts and unlocks only the first slot. Several tests compare the running game with the one
 * that Restart returns, to prove that a change was also saved.
 */
namespace Brindlefog.Tests;

public class ArtefactsTests
{
    readonly TestGame game = new();
    readonly IAvatar avatar;
    readonly ArtefactSlot first, second;
    /// <summary>
    /// The ids in their original order. They identify an artefact in the restarted game too, so the
    /// letters mean the same in both.
    /// </summary>
    readonly List<string> ids;

    public ArtefactsTests()
    {
        avatar = game.Gain(3, 50);
        first = avatar.ArtefactSlots.First();
        second = avatar.ArtefactSlots.ElementAt(1);
        first.Unlock();
        for (var seed = 0; seed < 3; seed++)
            game.Artefacts.GainArtefact(game.Artefacts.GenerateArtefact(seed, Rarity.Rare)!);
        ids = [.. game.Artefacts.AllArtefacts.Select(artefact => artefact.Id)];
    }

    /// <summary>The worn artefacts, a bar, and those in the inventory. Letters stand for their original order.</summary>
    string Places(TestGame state)
    {
        var owner = state.Avatars.AllAvatars[0];
        return $"{Names(owner.Artefacts)}|{Names(state.Artefacts.AllArtefacts)}";

        string Names(IEnumerable<Artefact> artefacts) => string.Concat(artefacts.Select(artefact => "abc"[ids.IndexOf(artefact.Id)]));
    }

    [Fact]
    public void An_artefact_is_always_either_worn_or_in_the_inventory_even_after_a_restart()
    {
        Check("|abc");
        var (one, two) = (game.Artefacts.AllArtefacts[0], game.Artefacts.AllArtefacts[1]);

        // The second slot is still locked, so nothing moves.
        game.Artefacts.AddToSlot(one, second);
        Check("|abc");
        game.Artefacts.AddToSlot(one, first);
        Check("a|bc");
        // The slot is taken by a, which goes to the end of the inventory: bc without b, then a,
        // gives ca.
        game.Artefacts.AddToSlot(two, first);
        Check("b|ca");
        second.Unlock();
        // Moves b into the empty second slot and leaves the first one free for a. With both slots
        // filled, the same call below swaps them.
        game.Artefacts.TransferSlots(first, second);
        game.Artefacts.AddToSlot(one, first);
        Check("ab|c");
        game.Artefacts.TransferSlots(first, second);
        Check("ba|c");
        game.Artefacts.RemoveFromSlot(first);
        Check("a|cb");
        // Deletes a while it is worn. The second call finds it neither on the minion nor in the
        // inventory and returns false, while b is deleted from the inventory.
        Assert.True(game.Artefacts.Remove(one, avatar));
        Assert.False(game.Artefacts.Remove(one, avatar));
        Assert.True(game.Artefacts.Remove(two, avatar));
        Check("|c");

        // Compares both states at once, so a move that works but isn't saved fails right at its
        // own step.
        void Check(string expected) => Assert.Equal((expected, expected), (Places(game), Places(game.Restart())));
    }

    [Fact]
    public void Upgrades_are_saved_for_worn_and_unworn_artefacts()
    {
        var artefact = game.Artefacts.AllArtefacts[0];
        artefact.Upgrade(1);
        Assert.Equal(2, game.Restart().Artefacts.AllArtefacts[0].Level);
        game.Artefacts.AddToSlot(artefact, first);
        first.Upgrade();
        Assert.Equal(3, game.Restart().Avatars.AllAvatars[0].Artefacts.Single().Level);
        game.Artefacts.RemoveFromSlot(first);
        artefact.Upgrade(1);
        // Taking the artefact off has put it at the end of the inventory, so it is no longer at
        // index 0.
        Assert.Equal(4, game.Restart().Artefacts.AllArtefacts[^1].Level);
    }

    [Fact]
    public void Artefact_levels_beyond_the_configured_tables_use_the_nearest_entry()
    {
        var levels = new ArtefactProgressionConfig { PowerFactor = [1, 1.25f, 1.5f], UpgradeSoulCosts = [100, 200, 400, 800] };
        var artefact = new Artefact(new ArtefactData("a;b;c;d", 0, Rarity.Common, 12, 0, 0, 0, level: 3), levels);
        // Level 3 uses the third factor: 12 percent times 1.5 is 0.18. Level 9 uses the same last
        // entry, and level 0 the first with a factor of 1.
        Assert.Equal(0.18f, artefact.Health, 0.001f);
        Assert.Equal(0.18f, artefact.HealthAtLevel(9), 0.001f);
        Assert.Equal(0.12f, artefact.HealthAtLevel(0), 0.001f);
        // The highest level is set by the three power factors, not by the four prices, so level 3
        // is already the last and shows the third price.
        Assert.Equal((true, 0L, 400L), (artefact.MaxUpgradeLevelReached, artefact.SeelPrice, artefact.UpgradeSoulCost.Souls));
        Assert.Equal(long.MaxValue, levels.GetSlotCost(0).Souls);
    }

    [Fact]
    public void Epic_artefacts_use_premium_base_items_and_all_others_use_normal_ones()
    {
        var premium = game.Config.Artefacts.FilteredBases(true).Select(item => item.Type).ToHashSet();
        var artefacts = Enumerable.Range(0, 2000).Select(seed => game.Artefacts.GenerateRandomArtefact(seed)!).ToList();
        // Comparing both sides for equality tests both directions: epic ones must have a premium
        // base, and others must not.
        Assert.All(artefacts, artefact => Assert.Equal(artefact.Rarity == Rarity.Epic, premium.Contains(artefact.BaseType)));
        // Around 60 percent of the 2000 should be common, with a tolerance of 100 either way.
        Assert.InRange(artefacts.Count(artefact => artefact.Rarity == Rarity.Common), 1100, 1300);
        Assert.Equal(4, artefacts.DistinctBy(artefact => artefact.Rarity).Count());
    }
}
