/*
 * Tests the replicator's rules without a screen: who may be copied, what it costs, how long it
 * takes and what a save must preserve. The usual path is to choose a minion for the slot, change
 * the number of cards, start, let the time pass and claim. Time has two sources, the manual clock
 * and the seconds given to Update, and Pass moves both together, while some tests move the clock
 * alone to imitate a closed or sleeping game. The tests replace the game field when they restart
 * or load, so slots are read through properties.
 */
namespace Brindlefog.Tests;

public class ReplicatorTests
{
    readonly ManualClock clock = new();
    TestGame game;

    public ReplicatorTests() => game = new(clock: clock);

    Replicator Replicator => game.Features.Replicator;

    ReplicatorSlot Slot => Replicator.Slots[0];

    [Fact]
    public void A_replication_survives_a_restart_at_every_step()
    {
        var (minion, other) = (Gain(Rarity.Common, 16), Gain(Rarity.Rare, 5));
        game.Avatars.AddToActiveSquad(minion);
        Slot.UpdateSlotAvatar(minion);
        // The second card doubles the values: two cards at 4 souls each and twice 30 minutes.
        // Finishing costs 12 diamonds for the hour and 3 for the last 15 minutes.
        Slot.AddSoul();
        Slot.Start();
        Assert.Equal((8L, 2, TimeSpan.FromHours(1), 1f, 12), (Slot.AddedSouls, Slot.RewardCards, Slot.RemainingDuration, Slot.Progress, Slot.FinishDiamondCost));
        Assert.Empty(game.Avatars.RaidAvatars);

        game = game.Restart();
        Assert.Equal([minion.Id], Busy());
        // Both calls must be ignored while the copying runs: the minion can't be exchanged and
        // there is nothing to claim yet.
        Slot.UpdateSlotAvatar(game.Avatars.AllAvatars.First(avatar => avatar.Id == other.Id));
        Slot.Claim();
        Pass(minutes: 45);
        // Progress counts down. It is 1 at the start and .25 when 15 of 60 minutes remain.
        Assert.Equal((minion.Id, .25f, 3, false), (Slot.SlotAvatar!.Id, Slot.Progress, Slot.FinishDiamondCost, Replicator.HasFinishedReplicatedMinion));

        // Only the clock moves here, with no update before the restart, so the loaded game has to
        // notice by itself that the time is over.
        clock.Advance(TimeSpan.FromMinutes(15));
        game = game.Restart();
        Assert.True(Replicator.HasFinishedReplicatedMinion);
        Assert.Equal([minion.Id], Busy());
        Slot.Claim();
        // The second claim must not pay again: 16 shards and two cards make the 18 checked at the
        // end.
        Slot.Claim();
        Assert.Equal((false, false, null), (Replicator.HasFinishedReplicatedMinion, Slot.IsStarted, Slot.SlotAvatar));
        Assert.Empty(Busy());

        // The reward was claimed but not yet taken, so it has to survive this restart too.
        game = game.Restart();
        RewardsTests.TakeAll(game);
        Assert.Equal([18, 5], game.Avatars.AllAvatars.Select(avatar => avatar.Shards));
    }

    /// <summary>Souls per card: the root of the shards, times 1, 2.83, 5.2 or 8 by rarity.</summary>
    [Theory]
    [InlineData(Rarity.Common, 1, 0, 1, 1, 30)]
    [InlineData(Rarity.Common, 100, 0, 10, 1, 30)]
    [InlineData(Rarity.Common, 100, 4, 50, 5, 150)]
    [InlineData(Rarity.Common, 100, -4, 10, 1, 30)]
    [InlineData(Rarity.Rare, 49, 1, 38, 2, 60)]
    [InlineData(Rarity.UltraRare, 100, 18, 969, 19, 570)]
    [InlineData(Rarity.Epic, 100, 25, 1600, 20, 600)]
    public void The_price_in_souls_grows_with_the_rarity_and_the_shards_of_a_minion(Rarity rarity, int shards, int steps, long souls, int cards, int minutes)
    {
        // Raises the slot's limit far enough for the minions with 100 shards.
        Slot.Upgrade(100);
        Slot.UpdateSlotAvatar(Gain(rarity, shards));
        // The selection itself stands for one card, so 4 steps make 5. The number stays between 1
        // and 20: 4 steps down still leave 1, and 25 steps up stop at 20.
        for (var i = 0; i < Math.Abs(steps); i++)
        {
            if (steps > 0)
                Slot.AddSoul();
            else
                Slot.RemoveSoul();
        }
        // The price of a card is rounded down before it is multiplied. For 49 rare shards it is 7
        // * 2.83, cut to 19, so two cards cost 38 and not 39. Each card takes 30 minutes.
        Assert.Equal((souls, cards, TimeSpan.FromMinutes(minutes)), (Slot.AddedSouls, Slot.RewardCards, Slot.Duration));
    }

    [Fact]
    public void The_number_of_cards_is_recalculated_for_another_minion()
    {
        var (cheap, expensive) = (Gain(Rarity.Common, 16), Gain(Rarity.Epic, 16));
        Slot.UpdateSlotAvatar(cheap);
        // 8 cards at 4 souls pay for one at 32.
        for (var i = 0; i < 7; i++)
            Slot.AddSoul();
        Slot.UpdateSlotAvatar(expensive);
        Assert.Equal((32L, 1, true), (Slot.AddedSouls, Slot.RewardCards, Slot.CanStart));

        // Without a minion the slot has no price and no cards, and starting it does nothing.
        Slot.ResetOnAvailable();
        Slot.Start();
        Assert.Equal((0L, 0, false), (Slot.AddedSouls, Slot.RewardCards, Slot.IsStarted));
    }

    [Theory]
    [InlineData("has too many shards")]
    [InlineData("works in a mine")]
    [InlineData("is in another slot")]
    [InlineData("has found other work since")]
    public void A_minion_that_is_busy_or_has_too_many_shards_cannot_be_replicated(string reason)
    {
        // In the other cases the minion has exactly the permitted number of shards, so that its
        // work is the sole reason for the refusal.
        var minion = Gain(Rarity.Common, reason == "has too many shards" ? Slot.MaxCards + 1 : Slot.MaxCards);
        Replicator.BuySlot(Replicator.Slots[1]);
        if (reason == "works in a mine")
            minion.IsInDungeonBuilding = true;
        if (reason == "is in another slot")
        {
            Replicator.Slots[1].UpdateSlotAvatar(minion);
            Replicator.Slots[1].Start();
        }
        Slot.UpdateSlotAvatar(minion);
        // The flag is set after the minion was chosen, so Start has to check again whether it is
        // still free.
        if (reason == "has found other work since")
            minion.IsOnAMission = true;
        Slot.Start();
        Assert.False(Slot.IsStarted);
    }

    [Fact]
    public void A_chosen_minion_can_still_be_replicated_after_the_player_has_bought_more_of_its_shards()
    {
        var minion = Gain(Rarity.Common, Slot.MaxCards);
        Slot.UpdateSlotAvatar(minion);
        // Puts the minion one shard over the limit. The limit applies when a minion is chosen and
        // not again at the start, unlike the check for other work.
        game.Features.Avatars.GainSpecificShard(minion.ShardId, 1);
        Slot.Start();
        Assert.True(Slot.IsStarted);
    }

    [Theory]
    [InlineData("awake")]
    [InlineData("asleep")]
    [InlineData("the program is closed")]
    [InlineData("the clock stood a year ahead")]
    [InlineData("paid for")]
    public void A_replication_finishes_on_time_even_if_the_game_was_closed_or_the_clock_was_wrong(string condition)
    {
        Slot.UpdateSlotAvatar(Gain(Rarity.Common, 5));
        Slot.Start();
        if (condition == "the clock stood a year ahead")
        {
            // Moves the start into the future, as a clock set back by a year would. The update
            // with no time passed must correct it, so that the usual 30 minutes apply from here.
            game.Save.Replicator.Slots[0].StartDate += TimeSpan.FromDays(365);
            game.Features.Update(0);
        }
        // One card takes 30 minutes, so a minute is missing here. The cases differ in how that
        // minute passes, or in paying to skip it.
        Pass(minutes: 29);
        Assert.False(Slot.IsFinished);
        if (condition == "paid for")
            Slot.Finish();
        else if (condition == "awake")
            for (var i = 0; i < 60; i++)
                Pass(minutes: 1 / 60.0);
        else
            clock.Advance(TimeSpan.FromMinutes(1));
        if (condition == "the program is closed")
            game = game.Restart();
        else
            game.Features.Update(60);
        Assert.Equal((true, true, TimeSpan.Zero), (Slot.IsFinished, Replicator.HasFinishedReplicatedMinion, Slot.RemainingDuration));
    }

    [Fact]
    public void One_slot_is_for_sale_until_all_are_bought()
    {
        Slot.UpdateSlotAvatar(Gain(Rarity.Common, 5));
        var slotCounts = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            // At first there are one open slot and one for sale. Buying the last slot adds the
            // next until there are four, and the third purchase opens the fourth. Later attempts
            // must change nothing.
            Assert.Equal(i < 3 ? 1 : 0, Replicator.Slots.Count(slot => !slot.IsUnlocked));
            Replicator.BuySlot(Replicator.Slots[^1]);
            slotCounts.Add(Replicator.Slots.Count);
        }
        Assert.Equal([3, 4, 4, 4, 4], slotCounts);
        // Buying slots must not disturb the minion already chosen in the first one.
        Assert.NotNull(Slot.SlotAvatar);
        Slot.Upgrade(Slot.RemainingUpgrades);
        Assert.Equal((400, 0), (Slot.MaxCards, Slot.RemainingUpgrades));
    }

    [Theory]
    [InlineData("null", "0 open, 1")]
    [InlineData("""[ { "configId": 0, "isUnlocked": true } ]""", "0 open, 1")]
    [InlineData("""[ { "configId": 0, "isUnlocked": true }, { "configId": 9, "isUnlocked": true, "isStarted": true }, { "configId": 1, "isUnlocked": true } ]""", "0 open, 1 open, 2")]
    public void Missing_slots_are_added_to_a_save_and_unknown_ones_are_kept(string slots, string expected)
    {
        // With two dollar signs, single braces are plain JSON and double ones insert the value.
        var save = JsonSerializer.Default.Deserialize<SaveData>($$"""{ "replicator": { "slots": {{slots}}, "filter": null } }""")!;
        game = new(save, clock: clock);
        game.Features.Update(1);
        Assert.Equal(expected, string.Join(", ", Replicator.Slots.Select(slot => $"{slot.Index}{(slot.IsUnlocked ? " open" : "")}")));
        // The unknown slot 9 is absent from the playable slots but must remain in the save, still
        // started.
        Assert.Equal(slots.Contains('9'), game.Save.Clone().Replicator.Slots.Any(slot => slot is { ConfigId: 9, IsStarted: true }));
    }

    [Fact]
    public void A_slot_becomes_free_again_even_if_its_minion_is_no_longer_configured()
    {
        var minion = Gain(Rarity.Common, 5);
        Slot.UpdateSlotAvatar(minion);
        Slot.Start();
        // The search text must match the serialized form exactly, including the comma. If it
        // didn't, the minion would stay known and the next check would fail.
        var save = JsonSerializer.Default.Serialize(game.Save).Replace($"\"shardId\":{minion.ShardId},", "\"shardId\":12345,");
        game = new(JsonSerializer.Default.Deserialize<SaveData>(save), clock: clock);
        Assert.Equal((true, null), (Slot.IsStarted, Slot.SlotAvatar));
        // The slot goes on without its minion. After the 30 minutes of one card, claiming must
        // free it for another.
        Pass(minutes: 30);
        Slot.Claim();
        Slot.UpdateSlotAvatar(Gain(Rarity.Rare, 5));
        Assert.True(Slot.CanStart);
    }

    /// <summary>
    /// Takes the first configured minion of the rarity, so two calls with the same rarity add
    /// shards to the same minion.
    /// </summary>
    IAvatar Gain(Rarity rarity, int shards) => game.Gain(game.AvatarGenerator.AllConfigs.First(config => config.Rarity == rarity).ShardId, shards);

    /// <summary>
    /// Clock and update get the same span, like a game that is running. Moving just one of them
    /// would imitate sleep or a wrong clock.
    /// </summary>
    void Pass(double minutes)
    {
        clock.Advance(TimeSpan.FromMinutes(minutes));
        game.Features.Update(minutes * 60);
    }

    List<string> Busy() => [.. game.Avatars.AllAvatars.Where(avatar => avatar.IsOnReplication).Select(avatar => avatar.Id)];
}
