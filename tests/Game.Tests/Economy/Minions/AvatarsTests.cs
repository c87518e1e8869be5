/*
 * Checks how the player's minion collection grows and how its squads, splits and published arena
 * data behave. The tests gain minions through the game fixture, call the avatars feature directly
 * and read the result back from its collection, squads or save data. xUnit creates a new instance
 * of the class for every test, so no minions or squads carry over between them.
 */
namespace Brindlefog.Tests;

public class AvatarsTests
{
    readonly TestGame game = new();

    [Fact]
    public void A_squad_has_a_limited_size_no_duplicates_and_one_place_for_each_minion()
    {
        var minions = Enumerable.Range(0, game.Config.SquadSize + 2).Select(shardId => game.Gain(shardId, 5)).ToList();
        // The list is offered twice. The first pass fills places 0 to SquadSize - 1 and offers two
        // minions too many, the second offers only duplicates or minions without a place.
        foreach (var minion in minions.Concat(minions))
            game.Avatars.AddToActiveSquad(minion);
        var squad = game.Avatars.ActiveGroup;
        Assert.Equal(Enumerable.Range(0, game.Config.SquadSize), squad.Members.Select(member => member.Placement));

        // Frees place 1 in the middle, which the next minion has to take. GetPlacement gives -1
        // for a minion outside the squad.
        game.Avatars.RemoveFromActiveSquad(minions[1]);
        game.Avatars.AddToActiveSquad(minions[^1]);
        Assert.Equal((1, -1), (squad.GetPlacement(minions[^1]), squad.GetPlacement(minions[1])));

        game.Avatars.ActiveSquadIndex = 2;
        game.Avatars.AddToActiveSquad(minions[0]);
        Assert.Equal([0, 2], game.Avatars.GetGroupIndexesForAvatar(minions[0]));
        game.Avatars.RemoveFromAllSquads([minions[0], minions[2]]);
        Assert.Empty(game.Avatars.GetGroupIndexesForAvatar(minions[0]));
        Assert.Equal(minions.Count, game.Avatars.RosterAvatars.Count());
    }

    [Fact]
    public void After_a_split_the_copy_gets_the_surplus_and_all_later_shards()
    {
        // 340 + 5 shards are 345. The old minion keeps 300, the copy starts with 45 and the 7
        // gained later make 52.
        var old = game.Gain(3, 340);
        game.Avatars.Split(old);
        game.Avatars.GainSpecificShard(3, 7);
        // The copy also gets the five shards that recruit a minion.
        Assert.Equal([300, 52], game.Avatars.AllAvatars.Select(avatar => avatar.Shards));
        Assert.NotEqual(old.Id, game.Avatars.AllAvatars[1].Id);
        old.Evolve(2);
        // Two minions now share shard 3. The card has to describe the copy, so evolving the old
        // one must not show on it.
        var card = new RevealedShardView.VM(game.Avatars, 3, gainedShards: 0);
        Assert.StartsWith("52 /", card.ShardsText);
        Assert.Equal(0, card.EvolutionLevel);
    }

    [Fact]
    public void New_shards_are_given_for_the_most_common_minion_that_the_player_does_not_have()
    {
        game.Gain(0, 1);
        game.Gain(2, 1);
        game.Avatars.GainNewShard(4);
        game.Avatars.GainNewShard(4);
        Assert.Equal([0, 2, 1, 3], game.Avatars.AllAvatars.Select(avatar => avatar.ShardId));
        var all = game.AvatarGenerator.ReceivableShards.ToList();
        // One call more than there are shards, so some calls find nothing left to give and must
        // not add a duplicate.
        for (var i = 0; i <= all.Count; i++)
            game.Avatars.GainNewShard(1);
        Assert.Equal(all.Order(), game.Avatars.AllAvatars.Select(avatar => avatar.ShardId).Order());
        Assert.Null(game.Avatars.NextUnreceivedShardId);
    }

    [Fact]
    public void The_published_data_contains_the_arena_squad_of_the_last_update()
    {
        game.Avatars.UpdatePublicGameData();
        Assert.Empty(game.Save.PublicGame.ArenaMinions);
        // AddToActiveSquad changes the squad at this index, so the arena squad must be the active
        // one first.
        game.Avatars.ActiveSquadIndex = game.Avatars.PvPSquadIndex;
        game.Gain(0, 5);
        var (first, second) = (game.Gain(3, 5), game.Gain(4, 5));
        game.Avatars.AddToActiveSquad(first);
        game.Avatars.UpdatePublicGameData();
        AssertPublished(first);

        game.Avatars.RemoveFromActiveSquad(first);
        game.Avatars.AddToActiveSquad(second);
        // Squad changes stay unpublished until the next UpdatePublicGameData.
        AssertPublished(first);
        game.Avatars.UpdatePublicGameData();
        AssertPublished(second);

        void AssertPublished(IAvatar minion)
        {
            Assert.Equal(minion.Id, Assert.Single(game.Save.PublicGame.ArenaMinions).Id);
            Assert.Equal([minion.Id], game.Save.PublicGame.ArenaGroup.AvatarIDs);
        }
    }
}
