namespace Gallery;

/// <summary>The result of a fight with the guild's boss.</summary>
abstract class BossResult(int kills, int boss, bool isReported = true) : Entry("Screens")
{
    public override double ScreenshotDelay => 3;

    public override Node Create()
    {
        var shell = new SampleShell(server: new() { HoursToBoss = -5, LosesReports = !isReported });
        var game = shell.Features;
        var rules = game.Config.Bosses.Bosses[boss];
        var enemies = new BossGenerator(game.Config.Bosses, game.AvatarGenerator, game.SquadGenerator).GenerateSquad(rules, game.Guilds.MyGuild!.BossFight!.FightNr);
        while (enemies.Boss!.Level <= kills)
            enemies.Members[0].ReceiveDamage(DamageResult.Guaranteed(int.MaxValue));
        var fight = new Battlefield.VM(
            new BattleSettings(game.Avatars.RaidSquad, enemies, game.Traps, (Backgrounds)rules.Background, 60), game.SquadGenerator.Ground, shell.Views);
        return shell.Show(fight, new BossBattleResultUI.VM(fight.Battle.BattleResult, game.Ads, game.Currencies, game.Guilds, shell.Views, () => { }));
    }
}

sealed class BossWon() : BossResult(6, boss: 1);

sealed class BossLost() : BossResult(0, boss: 3);

/// <summary>The report hasn't reached the server yet.</summary>
sealed class BossReportLost() : BossResult(4, boss: 4, isReported: false);
