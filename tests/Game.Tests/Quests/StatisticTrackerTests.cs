/*
 * Checks that each action of a player is counted in the right statistics, with the right amount
 * and nothing besides. The constructor prepares a game with minions, gold, a spin and open mines,
 * and only then subscribes to `OnTrackedEvent`, so the preparation is not counted. From there on
 * the handler adds up all amounts in `counted`. The table `actions` pairs each action with the
 * text expected from `counted`, and longer tests read single totals through `Count`.
 */
namespace Brindlefog.Tests;

public sealed class StatisticTrackerTests : IDisposable
{
    /// <summary>Actions of a player, and everything that is counted for them.</summary>
    static readonly Dictionary<string, (Action<StatisticTrackerTests> Do, string Counted)> actions = new()
    {
        ["spends gold"] = (test => test.game.Currencies.Remove(Currency.Gold, 60), "SpendGold 60"),
        ["earns more than is counted at once"] = (test => test.game.Currencies.Add(Currency.Gold, 3_000_000_000), "CollectGold 2147483647"),
        ["earns and spends souls"] = (test =>
        {
            test.game.Currencies.Add(Currency.Soul, 7);
            // Souls count only when they are earned; spending them adds no entry, unlike spending
            // gold.
            test.game.Currencies.Remove(Currency.Soul, 7);
        }, "CollectSoul 7"),
        ["collects shards of a greenskin"] = (test => test.Collect(AvatarFaction.Greenskins), "CollectAvatarShard 5, CollectGreenskinShard 5"),
        ["collects shards of a beast"] = (test => test.Collect(AvatarFaction.Beasts), "CollectAvatarShard 5, CollectBeastShard 5"),
        ["collects shards of a demon"] = (test => test.Collect(AvatarFaction.Demons), "CollectAvatarShard 5, CollectDemonShard 5"),
        ["collects shards of an undead"] = (test => test.Collect(AvatarFaction.Undead), "CollectAvatarShard 5, CollectUndeadShard 5"),
        ["collects shards of an elemental"] = (test => test.Collect(AvatarFaction.Elementals), "CollectAvatarShard 5, CollectElementalShard 5"),
        ["evolves a minion"] = (test => test.Minions[0].Evolve(1), "EvolvedMinion 1, CollectMinions 1"),
        ["upgrades a minion"] = (test => test.Minions[0].UpgradeSpeed(3), "UpgradeMinion 3"),
        ["splits a minion and upgrades the new one"] = (test =>
        {
            test.game.Avatars.Split(test.Minions[0]);
            // The new minion is the last in the list. Its upgrade must count, although it did not
            // exist when the counting began.
            test.Minions[^1].UpgradeHealth(1);
        }, "UpgradeMinion 1, CollectNewAvatar 1"),
        ["finds an artefact and upgrades it, before and after a minion wears it"] = (test =>
        {
            var (artefacts, slot) = (test.game.Artefacts, test.Minions[0].ArtefactSlots.First());
            artefacts.GainArtefact(artefacts.GenerateArtefact(1, Rarity.Rare)!);
            var artefact = artefacts.AllArtefacts[0];
            artefact.Upgrade(1);
            slot.Aquire();
            slot.Unlock();
            // The artefact is put on, taken off and put on again before the last upgrade. If each
            // change added another listener, that upgrade would count more than once; with the one
            // before, the total must be 2.
            artefacts.AddToSlot(artefact, slot);
            artefacts.RemoveFromSlot(slot);
            artefacts.AddToSlot(artefact, slot);
            slot.Upgrade();
        }, "CollectArtefact 1, UpgradeArtefact 2"),
        ["improves a mine"] = (test =>
        {
            test.game.Features.Dungeon.Buildings[0].UpgradeProduction(1);
            // Production and storage share one statistic, which counts levels: 1 + 2 = 3.
            test.game.Features.Dungeon.Buildings[0].UpgradeStorage(2);
        }, "UpgradeDungeon 3"),
        ["starts over and takes a portal over three stages"] = (test =>
        {
            test.game.Features.Reset.Perform();
            // The portal counts once as used and once for each of its three stages. The 50 souls
            // of the new start count both as souls and as reset souls.
            test.Road.Portal(3);
        }, "CollectSoul 50, WonMainRaidBattle 3, CollectResetSoul 50, UsePortal 1"),
        ["finishes a mission"] = (test =>
        {
            var mission = test.game.Features.Tavern.Missions[0];
            foreach (var chair in mission.Slots)
                chair.AddAvatar(test.Minions.First(minion => minion.IsAvailable && chair.Accepts(minion) && !mission.Party.Contains(minion)));
            mission.Start();
            mission.Finish();
            mission.Claim();
        }, "CompleteTavernMission 1"),
        ["spins the wheel"] = (test => test.game.Features.DailySpins.Spin(1, 0, _ => { }), "SpinWheel 1"),
        ["wins a whole event"] = (test =>
        {
            var raid = test.game.Features.Raids.EventRaid;
            // Reads the current stage anew each time, because completing one moves the raid on.
            // The event ends after 40 stages.
            while (!raid.IsFinished)
                raid.CurrentStage.Complete();
        }, "WonEventRaidBattle 40"),
        ["wins in an event that came while the game ran"] = (test =>
        {
            test.clock.Advance(TimeSpan.FromDays(20));
            // The update brings in the event of the new date. `EventRaid` is read only after it,
            // so the win belongs to a raid that was not there when the counting began.
            test.game.Features.Raids.Update(0);
            test.game.Features.Raids.EventRaid.CurrentStage.Complete();
        }, "WonEventRaidBattle 1"),
    };

    readonly ManualClock clock = new();
    readonly TestGame game;
    readonly Dictionary<StatisticType, long> counted = [];

    public StatisticTrackerTests()
    {
        game = new(clock: clock);
        game.Currencies.Set(new() { Gold = 100, Spins = 1 });
        // Loops over a copy, so that gaining shards cannot disturb the enumeration. The shards
        // provide the minions that the actions pick by position, state or faction.
        foreach (var shardId in game.AvatarGenerator.ReceivableShards.ToArray())
            game.Gain(shardId, 300);
        Road.SkipTo(10);
        foreach (var room in game.Features.Dungeon.Buildings)
            room.ForcedUnlock();
        // Has to come last. Whatever is gained, skipped or unlocked above would otherwise appear
        // in every result.
        game.Features.Statistics.OnTrackedEvent += (statistic, amount) => counted[statistic] = counted.GetValueOrDefault(statistic) + amount;
    }

    /// <summary>
    /// Passes only the names, which also identify the cases in the test report; the test looks up
    /// the action itself.
    /// </summary>
    public static TheoryData<string> Actions => [.. actions.Keys];

    Raid Road => game.Features.Raids.MainRaid;

    IReadOnlyList<IAvatar> Minions => game.Avatars.AllAvatars;

    public void Dispose() => game.Features.Dispose();

    [Theory]
    [MemberData(nameof(Actions))]
    public void Each_player_action_increases_exactly_its_own_statistics(string action)
    {
        actions[action].Do(this);
        // Sorted by the order of the enum and not by time, so expected texts must follow the enum.
        // An extra statistic fails the test just as a missing one does.
        Assert.Equal(actions[action].Counted, string.Join(", ", counted.OrderBy(entry => entry.Key).Select(entry => $"{entry.Key} {entry.Value}")));
    }

    [Theory]
    [InlineData(Building.ProductType.Gold, StatisticType.CollectGoldInGoldmine)]
    [InlineData(Building.ProductType.Diamond, StatisticType.CollectDiamondsInDiamondmine)]
    [InlineData(Building.ProductType.Soul, StatisticType.CollectSoulsInSoulmine)]
    [InlineData(Building.ProductType.Portal, StatisticType.CollectPortalsInPortalmine)]
    [InlineData(Building.ProductType.Artefact, StatisticType.CollectArtefactsInArtefactmine)]
    [InlineData(Building.ProductType.Trap, StatisticType.CollectTrapsInTrapmine)]
    public void Collecting_from_a_mine_is_counted_in_the_statistic_of_that_mine(Building.ProductType productType, StatisticType statistic)
    {
        var room = game.Features.Dungeon.Buildings.First(room => room.Product == productType);
        room.Collect();
        // Exactly one entry is allowed, so gold from a mine must not count as ordinary collected
        // gold as well.
        Assert.Equal([new(statistic, room.Storage)], counted);
    }

    [Fact]
    public void A_fight_counts_for_the_factions_in_the_squad_and_for_every_hit()
    {
        using var loop = new MainLoop();
        // Three beasts and two undead in each of 10 fights make the 30 and 20 expected below, and
        // no demons.
        foreach (var minion in (IAvatar[])[.. Of(AvatarFaction.Beasts).Take(3), .. Of(AvatarFaction.Undead).Take(2)])
        {
            minion.UpgradeHealth(20);
            minion.UpgradeAttack(20);
            game.Avatars.RaidGroup.AddEntry(minion, () => Battleground.PositionSlotCount);
        }
        var enemies = 0;
        var raid = new MainRaidVM(new(game.Features, new HeadlessBattleStarter(game.SquadGenerator.Ground), game.Views));
        // Drops the upgrades of the squad, which were counted too.
        counted.Clear();
        for (var fight = 0; fight < 10; fight++)
        {
            // Read before the fight, because a victory moves the road to the next stage with
            // another squad.
            enemies += Road.CurrentStage.EnemySquad.Size;
            raid.StartBattle();
        }
        Assert.Equal(
            (10, 10, 10, 30, 20, 0),
            (Count(StatisticType.CompleteMainRaidBattle), Count(StatisticType.WonMainRaidBattle), Count(StatisticType.ReachedNewMaxMainRaidLevel),
                Count(StatisticType.BattleWithBeasts), Count(StatisticType.BattleWithUndead), Count(StatisticType.BattleWithDemons)));
        Assert.InRange(Count(StatisticType.KiledMinion), enemies, 2 * enemies);
        // There must be some critical hits, but at least one hit has to be an ordinary one, so the
        // two statistics cannot be mixed up.
        Assert.InRange(Count(StatisticType.CausedCriticalDamage), 1, Count(StatisticType.CausedDamage) - 1);
        Assert.InRange(Count(StatisticType.Evaded), 1, 1000);
        // This battle is not fought; the fake starter reports two used traps, and these must be
        // counted.
        new MainRaidVM(new(game.Features, new FakeBattleStarter { TrapUses = 2 }, game.Views)).StartBattle();
        Assert.Equal(2, Count(StatisticType.UseTrap));
        // The total must also be in the save and survive a restart.
        Assert.Equal(Count(StatisticType.CausedDamage), game.Restart().Save.PublicGame.GetTrackedStatisticValue(StatisticType.CausedDamage));
    }

    [Fact]
    public void Gifts_for_new_players_are_not_counted_in_the_statistics()
    {
        game.Features.GiveStartingItems();
        Assert.Empty(counted);
        // An ordinary gain afterwards is counted, so the gifts do not switch the counting off for
        // good.
        game.Currencies.Add(Currency.Gold, 1);
        Assert.Single(counted);
    }

    [Fact]
    public void An_exception_in_one_subscriber_does_not_stop_the_others()
    {
        using var loop = new MainLoop();
        var calls = 0;
        // Subscribed before the one that counts, so the exception comes first and would keep the
        // second from being called.
        game.Features.Statistics.OnTrackedEvent += (_, _) => throw new InvalidOperationException("A faulty quest.");
        game.Features.Statistics.OnTrackedEvent += (_, _) => calls++;
        // The player still gets the yield of the mine, although a subscriber failed during the
        // call.
        Assert.NotEqual(0, game.Features.Dungeon.Buildings[0].Collect());
        Assert.Equal(1, calls);
    }

    /// <summary>
    /// Gives 0 for a statistic that never occurred, where the indexer would throw.
    /// </summary>
    long Count(StatisticType statistic) => counted.GetValueOrDefault(statistic);

    IEnumerable<IAvatar> Of(AvatarFaction faction) => Minions.Where(minion => minion.Faction == faction);

    /// <summary>
    /// Always 5 shards, the number in the expected texts. `First` needs at least one minion of the
    /// faction, which the shards from the constructor provide.
    /// </summary>
    void Collect(AvatarFaction faction) => game.Avatars.GainSpecificShard(Of(faction).First().ShardId, 5);
}
