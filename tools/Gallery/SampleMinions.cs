/*
 * Gives the player shards of fifty kinds and spreads levels, evolutions and occupations over the
 * minions by remainders of the index, so the result mixes many states without chance.
 */
namespace Gallery;

/// <summary>Minions in every state that a card or a screen can show.</summary>
static class SampleMinions
{
    /// <summary>Gives the player some minions of every kind.</summary>
    public static IReadOnlyList<IAvatar> Fill(Features features)
    {
        var avatars = features.Avatars;
        int[] shards = [104, 60, 33, 41, 12, 4, 9, 26, 300, 18, 175, 7, 2, 50, 31];
        for (var i = 0; i < 50; i++)
        {
            avatars.GainSpecificShard(i, shards[i % shards.Length]);
            // Relies on the gained minion being the last in the list.
            var avatar = avatars.AllAvatars[^1];
            if (!avatar.IsRecruitable)
                continue;
            // Levels run from 0 to 22. Index 5 gives 12 for health, 6 for attack and 4 for speed.
            var level = i * 7 % 23;
            avatar.UpgradeHealth(level);
            avatar.UpgradeAttack(level / 2);
            avatar.UpgradeSpeed(level / 3);
            if (i % 3 == 0 && avatar.CanEvolve)
                avatar.Evolve(1);
            // Counts what is missing up to evolution 2, and the maximum avoids a negative number.
            if (i % 11 == 8)
                avatar.Evolve(Math.Max(0, 2 - avatar.EvolutionLevel));
            // Different remainders of 17 keep a minion from having two occupations at once.
            avatar.IsOnAMission = i % 17 == 2;
            avatar.IsOnReplication = i % 17 == 9;
            avatar.IsInDungeonBuilding = i % 17 == 13;
        }
        return avatars.AllAvatars;
    }
}
