namespace Brindlefog.Tests;

public class AvatarsTests
{
    readonly TestGame world = new();

    [Fact]
    public void A_squad_has_a_limited_size_no_duplicates_and_one_place_for_each_minion()
    {
        var minions = Enumerable.Range(0, world.Config.SquadSize + 2).Select(shardId => world.Gain(shardId, 5)).ToList();
        foreach (var minion in minions.Concat(minions))
            world.Avatars.AddToActiveSquad(minion);
        var squad = world.Avatars.ActiveGroup;
        Assert.Equal(Enumerable.Range(0, world.Config.SquadSize), squad.Members.Select(member => member.Placement));

        world.Avatars.RemoveFromActiveSquad(minions[1]);
        world.Avatars.AddToActiveSquad(minions[^1]);
        Assert.Equal((1, -1), (squad.GetPlacement(minions[^1]), squad.GetPlacement(minions[1])));

        world.Avatars.ActiveSquadIndex = 2;
        world.Avatars.AddToActiveSquad(minions[0]);
        Assert.Equal([0, 2], world.Avatars.GetGroupIndexesForAvatar(minions[0]));
        world.Avatars.RemoveFromAllSquads([minions[0], minions[2]]);
        Assert.Empty(world.Avatars.GetGroupIndexesForAvatar(minions[0]));
        Assert.Equal(minions.Count, world.Avatars.RosterAvatars.Count());
    }

    [Fact]
    public void After_a_split_the_copy_gets_the_surplus_and_all_later_shards()
    {
        var old = world.Gain(3, 340);
        world.Avatars.Split(old);
        world.Avatars.GainSpecificShard(3, 7);
        Assert.Equal([300, 52], world.Avatars.AllAvatars.Select(avatar => avatar.Shards));
        Assert.NotEqual(old.Id, world.Avatars.AllAvatars[1].Id);
        old.Evolve(2);
        var card = new RevealedShardView.VM(world.Avatars, 3, gainedShards: 0);
        Assert.StartsWith("52 /", card.ShardsText);
        Assert.Equal(0, card.EvolutionLevel);
    }

    [Fact]
    public void New_shards_are_given_for_the_most_common_minion_that_the_player_does_not_have()
    {
        world.Gain(0, 1);
        world.Gain(2, 1);
        world.Avatars.GainNewShard(4);
        world.Avatars.GainNewShard(4);
        Assert.Equal([0, 2, 1, 3], world.Avatars.AllAvatars.Select(avatar => avatar.ShardId));
        var all = world.AvatarGenerator.ReceivableShards.ToList();
        for (var i = 0; i <= all.Count; i++)
            world.Avatars.GainNewShard(1);
        Assert.Equal(all.Order(), world.Avatars.AllAvatars.Select(avatar => avatar.ShardId).Order());
        Assert.Null(world.Avatars.NextUnreceivedShardId);
    }

    [Fact]
    public void The_published_data_contains_the_arena_squad_of_the_last_update()
    {
        world.Avatars.UpdatePublicGameData();
        Assert.Empty(world.Save.PublicGame.ArenaMinions);
        world.Avatars.ActiveSquadIndex = world.Avatars.PvPSquadIndex;
        world.Gain(0, 5);
        var (first, second) = (world.Gain(3, 5), world.Gain(4, 5));
        world.Avatars.AddToActiveSquad(first);
        world.Avatars.UpdatePublicGameData();
        AssertPublished(first);

        world.Avatars.RemoveFromActiveSquad(first);
        world.Avatars.AddToActiveSquad(second);
        AssertPublished(first);
        world.Avatars.UpdatePublicGameData();
        AssertPublished(second);

        void AssertPublished(IAvatar minion)
        {
            Assert.Equal(minion.Id, Assert.Single(world.Save.PublicGame.ArenaMinions).Id);
            Assert.Equal([minion.Id], world.Save.PublicGame.ArenaGroup.AvatarIDs);
        }
    }
}
