/*
 * Builds a fight between a fixed squad and a boss generated from the shipped configuration, and
 * shows it in the sample shell. Each derived class only picks the boss, the moment of the picture
 * and sometimes the level. Create must run before Use, which starts the fight that Create stored
 * and lets it run.
 */
namespace Gallery;

/// <summary>A guild's boss against a squad.</summary>
/// <param name="boss">Index of the boss in the configuration.</param>
/// <param name="seconds">Until the picture is taken. 0 for a picture before the fight.</param>
abstract class BossFight(int boss, double seconds, int level = 45) : Entry("Fights")
{
    /// <summary>
    /// Set by Create, null until then.
    /// </summary>
    Battlefield.VM fight = null!;

    public override Node Create()
    {
        var shell = new SampleShell();
        var config = ShippedConfiguration.Shared;
        // Only the player's squad of this sample is used, so the enemies are left empty. The
        // boss's squad is generated below.
        var own = SampleFight.Create(7, [.. SampleFight.Own, ("Boohilda", 1, 18), ("Slabbert", 1, 1), ("Filchfur", 1, 4)], [], level).OwnSquad;
        var ground = own.Members[0].Ground;
        var minions = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        var bossConfig = config.Bosses.Bosses[boss];
        var enemies = new BossGenerator(config.Bosses, minions, new SquadGenerator(minions, ground)).GenerateSquad(bossConfig, 1);
        var settings = new BattleSettings(own, enemies, shell.Features.Traps, (Backgrounds)bossConfig.Background, config.Bosses.FightDuration)
        {
            Type = BattleType.Boss,
        };
        fight = new(settings, ground, shell.Views);
        return shell.Show(fight);
    }

    public override void Use(TestStage stage, Node shown)
    {
        // Without a start the screen stays at the placement of the minions.
        if (seconds == 0)
            return;
        fight.StartBattle();
        stage.Wait(seconds);
    }
}

/// <summary>
/// The same boss as in BossGobblemore, but before the fight.
/// </summary>
sealed class BossBefore() : BossFight(1, 0);

sealed class BossGrizzlebed() : BossFight(0, 9);

sealed class BossGobblemore() : BossFight(1, 21);

sealed class BossBombardon() : BossFight(2, 14);

sealed class BossUndertow() : BossFight(3, 30);

/// <summary>
/// The squad has level 110 here and not the default of 45.
/// </summary>
sealed class BossBelladoom() : BossFight(4, 25, level: 110);
