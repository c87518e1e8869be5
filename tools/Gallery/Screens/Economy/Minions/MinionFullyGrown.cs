namespace Gallery;

/// <summary>The largest numbers and the longest texts: ready to be copied, some upgrades complete, others too expensive.</summary>
sealed class MinionFullyGrown() : Entry("Screens")
{
    const int Hopsnipe = 7;

    public override double ScreenshotDelay => 2;

    public override Node Create() => MinionDetail.Show(avatar =>
    {
        if (avatar.ShardId != Hopsnipe)
            return false;
        avatar.GainShards(300);
        avatar.Evolve(2 - avatar.EvolutionLevel);
        while (!avatar.MaxHealthUpgradeLevelReached)
            avatar.UpgradeHealth(1);
        avatar.UpgradeAttack(68);
        avatar.UpgradeSpecial(41);
        return true;
    });
}
