namespace Gallery;

/// <summary>The result of a fight with the guild's boss.</summary>
abstract class BossResult(int kills, int boss, bool isReported = true) : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create()
    {
        var shell = new SampleShell(server: new() { HoursToBoss = -5, LosesReports = !isReported });
        var features = shell.Features;
        var rules = features.Config.Bosses.Bosses[boss];
        var enemies = new BossGenerator(features.Config.Bosses, features.AvatarGenerator, features.SquadGenerator).GenerateSquad(rules, features.Guilds.MyGuild!.BossFight!.FightNr);
        while (enemies.Boss!.Level <= kills)
            enemies.Members[0].ReceiveDamage(DamageResult.Guaranteed(int.MaxValue));
        var fight = new Battlefield.VM(
            new BattleSettings(features.Avatars.RaidSquad, enemies, features.Traps, (Backgrounds)rules.Background, 60), features.SquadGenerator.Ground, shell.Views);
        return shell.Show(fight, new BossBattleResultUI.VM(fight.Battle.BattleResult, features.Ads, features.Currencies, features.Guilds, shell.Views, () => { }));
    }
}

sealed class BossWon() : BossResult(6, boss: 1);

sealed class BossLost() : BossResult(0, boss: 3);

/// <summary>The report hasn't reached the server yet.</summary>
sealed class BossReportLost() : BossResult(4, boss: 4, isReported: false);
