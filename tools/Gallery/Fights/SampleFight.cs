/*
 * Builds a battle from the shipped configuration out of names, steps and places. Create seeds the
 * battleground, then generates and lines up the player's squad and after it the enemies, both
 * through the same generators.
 */
namespace Gallery;

/// <summary>A real fight between interesting minions, the same one each time.</summary>
static class SampleFight
{
    /// <summary>
    /// Stands in when Create gets null for its own squad. An empty array isn't replaced and gives a
    /// squad without members.
    /// </summary>
    public static readonly (string Name, int Step, int Place)[] Own =
        [("Nibknuckle", 2, 2), ("Snuffwick", 1, 3), ("Hopsnipe", 1, 12), ("Granny Gnash", 1, 14), ("Splashington", 1, 7), ("Gerkin", 1, 8)];

    public static readonly (string Name, int Step, int Place)[] Enemies =
        [("Furnagut", 1, 2), ("Duskworth", 1, 3), ("Winkwick", 1, 13), ("Boohilda", 1, 8), ("Slabbert", 1, 4), ("Chipfrost", 1, 7)];

    public static Battle Create(
        int seed, (string Name, int Step, int Place)[]? own = null, (string Name, int Step, int Place)[]? enemies = null, int level = 10)
    {
        var config = ShippedConfiguration.Shared;
        var minions = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        var ground = new Battleground(new RandomGenerator(seed), Sounds.Play);
        var squads = new SquadGenerator(minions, ground, showBehaviourIconFunc: () => true);
        return new(ground, CreateSquad(own ?? Own, true), CreateSquad(enemies ?? Enemies, false), 90);

        ISquad CreateSquad((string Name, int Step, int Place)[] members, bool isPlayer)
        {
            var group = new AvatarGroupData();
            var avatars = new List<IAvatar>();
            foreach (var (name, step, placement) in members)
            {
                // The step goes in twice: it selects the shard together with the name, and it is
                // passed to the generator as well. The one level fills all four level arguments.
                var minion = minions.Generate(minions.NameToShardId(name, step), step, level, level, level, level, [new(0, 0, 1), new(1, 1, 1)]);
                avatars.Add(minion);
                // The squad needs the same minion in both the list and the group, which holds its
                // place.
                group.AddEntry(minion, placement);
            }
            var squad = squads.Generate(avatars, group, isPlayer);
            Battleground.LineUp(squad, isPlayer);
            return squad;
        }
    }
}
