namespace Gallery;

/// <summary>A squad of seven, and everybody else.</summary>
sealed class Trainer() : Entry("Screens")
{
    public override Node Create() => Show(members: 7);

    /// <param name="members">Of the squad.</param>
    /// <param name="hasStartedOver">Whether all that they had learnt is gone.</param>
    public static Node Show(int members, bool hasStartedOver = false)
    {
        var shell = new SampleShell();
        var features = shell.Features;
        var minions = SampleMinions.All(features);
        features.Avatars.RemoveFromAllSquads(minions);
        foreach (var avatar in minions.Where(avatar => avatar is { IsRecruitable: true, IsAvailable: true }).Take(members))
            features.Avatars.AddToActiveSquad(avatar);
        if (hasStartedOver)
        {
            foreach (var avatar in features.Avatars.ActiveAvatars)
                avatar.UpgradeHealth(99);
            features.Avatars.Reset();
            features.Currencies.Gold = 88_000_000;
        }
        return shell.Show(shell.Home(), shell.Trainer());
    }
}
