/*
 * Checks through a World how saved records survive loading, cloning and restarting. Each test
 * prepares a save by play, from JSON or from a generated record, and then compares the lists the
 * world shows with the expected ones. Records that the configuration does not know have to stay in
 * the save although they are hidden, and surplus or extreme values must be moved or clamped
 * without an exception.
 */
namespace Brindlefog.Tests;

/// <summary>What a saved game may hold after years of updates, moves and mishaps.</summary>
public class SaveRecordTests
{
    /// <summary>
    /// Goes through the game's serializer, so the JSON in the tests must use the property names of
    /// a real save.
    /// </summary>
    static World Load(string save) => new(JsonSerializer.Default.Deserialize<SaveData>(save)!);

    [Fact]
    public void A_new_game_is_written_and_read_again_as_it_was()
    {
        // Minion, squad, special, artefact and reward are added first, since the comparison below
        // says little about a save without content.
        var world = new World();
        world.Gain(3, 30).Evolve(1);
        world.Avatars.AddToActiveSquad(world.Avatars.AllAvatars[0]);
        world.Avatars.AllAvatars[0].EvolutionSpecial.SelectEvolutionSpecial1(1);
        world.Artefacts.GainArtefact(world.Artefacts.GenerateRandomArtefact(1)!);
        world.Rewards.Enqueue(new RewardConfig
        {
            AvatarBoni = { new(Rarity.All, AvatarFaction.All, AvatarType.All, 1) },
            EvolutionStoneBoni = { new(EvolutionStoneType.All, 1) },
        });
        // Serialized before the restart, so a change made while the new world starts would show as
        // a difference in the text.
        var text = JsonSerializer.Default.Serialize(world.Save);
        Assert.Equal(text, JsonSerializer.Default.Serialize(world.Restart().Save));
    }

    [Fact]
    public void An_unknown_minion_is_not_shown_and_stays_in_the_save()
    {
        var world = Load("""
            { "avatars": { "avatars": [
                { "id": "gone", "shardId": 12345, "shards": 9, "evolutionLevel": 1 },
                { "id": "here", "shardId": 3, "shards": 5 } ] },
              "groups": { "groups": [ { "members": [
                { "avatarID": "gone", "placement": 1 },
                { "avatarID": "here", "placement": 2 } ] } ] } }
            """);
        Assert.Equal("here", Assert.Single(world.Avatars.AllAvatars).Id);
        Assert.Equal("here", Assert.Single(world.Avatars.RaidAvatars).Id);
        // A copy of the save still has both records in their old order, though the world lists one
        // minion.
        Assert.Equal(["gone", "here"], world.Save.Clone().Avatars.Avatars.Select(avatar => avatar.Id));
        // Shards for an id without configuration must be accepted without showing a new minion.
        world.Avatars.GainSpecificShard(12345, 5);
        Assert.Single(world.Avatars.AllAvatars);
    }

    [Fact]
    public void Numbers_out_of_range_are_brought_back()
    {
        var world = Load("""
            { "avatars": { "filter": null, "avatars": [ {
                "shardId": 3, "evolutionLevel": 7, "attackUpgradeLevel": 9999, "speedUpgradeLevel": -4, "unlockedArtefactSlots": 77,
                "evolutionSpecials": [
                  { "special": 40, "evolution": 0, "level": 3 },
                  { "special": 0, "evolution": 1, "level": 2000000000 } ] } ] },
              "groups": { "raidGroupIndex": -3, "pvpGroupIndex": 2000000000 },
              "currency": { "gold": 9223372036854775807 } }
            """);
        var avatar = Assert.Single(world.Avatars.AllAvatars);
        // 7 is brought down to 2, 77 to 3, and -4 up to 0.
        Assert.Equal((2, 3, 0), (avatar.EvolutionLevel, avatar.UnlockedArtefactSlots, avatar.SpeedUpgradeLevel));
        Assert.True(avatar.HealthValueAtCurrentLevel > 0 && avatar.AttackActionAtNextLevel.Value > 0);
        Assert.True(avatar.MaxAttackUpgradeLevelReached);
        // Special 40 does not exist and gives null, whereas special 0 must survive a level of
        // 2000000000 with a positive value.
        Assert.Null(avatar.EvolutionSpecial.EvolutionSpecial1AtNextLevel);
        Assert.True(avatar.EvolutionSpecial.EvolutionSpecial2AtNextLevel!.Value > 0);
        // Index -3 becomes 0 and 2000000000 becomes 3, where an absent squad counts as empty.
        Assert.Equal((0, 3, 0), (world.Avatars.RaidSquadIndex, world.Avatars.PvPSquadIndex, world.Avatars.PvPAvatars.Count()));
        Assert.Equal((SortType.Usability, Currencies.LargestBalance), (world.Avatars.FilterData.SortType, world.Currencies.Gold));
    }

    [Fact]
    public void A_minion_with_a_thousand_artefacts_keeps_three_and_the_others_come_into_the_inventory()
    {
        var save = new SaveData();
        var record = AvatarGenerator.GenerateNew(3, 5);
        record.Artefacts.AddRange(Enumerable.Range(0, 1000).Select(
            i => new ArtefactData($"a{i}", "a;b;c;d", 0, Rarity.Common, 1, 1, 1, 1, 1)));
        save.Avatars.AddData(record);
        // Cloning and restarting loads the record twice, so artefacts that were moved once must
        // not be moved or counted again: 3 + 997 = 1000.
        var world = new World(save.Clone()).Restart();

        Assert.Equal(["a0", "a1", "a2"], world.Avatars.AllAvatars[0].Artefacts.Select(artefact => artefact.Id));
        Assert.Equal((3, 997), (world.Avatars.AllAvatars[0].UnlockedArtefactSlots, world.Artefacts.ArtefactCount));
        // The inventory begins with the fourth artefact, which shows that the surplus was moved in
        // order.
        Assert.Equal("a3", world.Artefacts.AllArtefacts[0].Id);
    }
}
