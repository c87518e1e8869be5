/*
 * Shows the trainer with a squad of a chosen size, which Show builds from the sample minions.
 */
namespace Gallery;

/// <summary>With seven minions in the squad.</summary>
sealed class Trainer() : Entry("Screens")
{
    public override Node Create() => Show(members: 7);

    /// <param name="members">Number of minions in the squad.</param>
    public static Node Show(int members)
    {
        var shell = new SampleShell();
        var features = shell.Features;
        var minions = SampleMinions.Fill(features);
        // Empties the squads first, so that only the members added below count. Take accepts a
        // shortage: with too few minions the squad is smaller.
        features.Avatars.RemoveFromAllSquads(minions);
        foreach (var avatar in minions.Where(avatar => avatar is { IsRecruitable: true, IsAvailable: true }).Take(members))
            features.Avatars.AddToActiveSquad(avatar);
        return shell.Show(shell.Home(), shell.Trainer());
    }
}
