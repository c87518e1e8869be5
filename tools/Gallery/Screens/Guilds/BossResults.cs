namespace Gallery;

/// <summary>The result of a fight with the guild's boss.</summary>
/// <param name="boss">Index of the boss in the configuration.</param>
/// <param name="isReported">Whether the server gets the report about the fight.</param>
abstract class BossResult(int kills, int boss, bool isReported = true) : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create()
    {
        var shell = new SampleShell(server: new() { HoursToBoss = -5, LosesReports = !isReported });
        var features = shell.Features;
        var bossConfig = features.Config.Bosses.Bosses[boss];
        var enemies = new BossGenerator(features.Config.Bosses, features.AvatarGenerator, features.SquadGenerator)
            .GenerateSquad(bossConfig, features.Guilds.MyGuild!.BossFight!.FightNr);
        while (enemies.Boss!.Level <= kills)
            enemies.Members[0].ReceiveDamage(DamageResult.Guaranteed(int.MaxValue));
        var settings = new BattleSettings(features.Avatars.RaidSquad, enemies, features.Traps, (Backgrounds)bossConfig.Background, 60);
        var fight = new Battlefield.VM(settings, features.SquadGenerator.Ground, shell.Views);
        return shell.Show(fight, new BossBattleResultUI.VM(fight.Battle.BattleResult, features.Ads, features.Currencies, features.Guilds, shell.Views, () => { }));
    }
}

sealed class BossWon() : BossResult(6, boss: 1);

sealed class BossLost() : BossResult(0, boss: 3);

/// <summary>The report hasn't reached the server yet.</summary>
sealed class BossReportLost() : BossResult(4, boss: 4, isReported: false);
