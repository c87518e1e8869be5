namespace Gallery;

/// <summary>A guild's boss against a squad.</summary>
abstract class BossFight(int boss, double seconds, int level = 45) : Entry("Fights")
{
    Battlefield.VM fight = null!;

    public override Node Create()
    {
        var shell = new SampleShell();
        var config = ShippedConfiguration.Shared;
        var own = SampleFight.Create(7, [.. SampleFight.Own, ("Boohilda", 1, 18), ("Slabbert", 1, 1), ("Filchfur", 1, 4)], [], level).OwnSquad;
        var ground = own.Members[0].Ground;
        var minions = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        var rules = config.Bosses.Bosses[boss];
        var enemies = new BossGenerator(config.Bosses, minions, new SquadGenerator(minions, ground)).GenerateSquad(rules, 1);
        fight = new(new BattleSettings(own, enemies, shell.Features.Traps, (Backgrounds)rules.Background, config.Bosses.FightDuration) { Type = BattleType.Boss }, ground, shell.Views);
        return shell.Show(fight);
    }

    public override void Use(TestStage stage, Node shown)
    {
        if (seconds == 0)
            return;
        fight.StartBattle();
        stage.Wait(seconds);
    }
}

sealed class BossBefore() : BossFight(1, 0);

sealed class BossGrizzlebed() : BossFight(0, 9);

sealed class BossGobblemore() : BossFight(1, 21);

sealed class BossBombardon() : BossFight(2, 14);

sealed class BossUndertow() : BossFight(3, 30);

sealed class BossBelladoom() : BossFight(4, 25, level: 110);
