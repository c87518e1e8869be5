/*
 * Proves that the numbers on the minion screen are those the minion fights with, for every minion
 * that can be received. GetShownValues reads the texts of the view models, and GetValuesInFight
 * builds a real battle unit and formats its stats in the same way. Both return health, attack,
 * speed, skill values and attack rate in this order, so the arrays can be compared directly. The
 * comparison is made before the upgrades, after them and after an artefact is removed, on the same
 * screen.
 */
namespace Brindlefog.Tests;

public class DisplayedStatsTests
{
    public static TheoryData<int> Minions => [.. new TestGame().AvatarGenerator.ReceivableShards];

    /// <summary>Compares everything that the screen says about a fully evolved minion with two artefacts to its unit in a fight.</summary>
    [Theory, MemberData(nameof(Minions))]
    public void The_minion_screen_shows_the_same_stats_that_the_minion_has_in_a_fight(int shardId)
    {
        var game = new TestGame();
        // Has to cover all six upgrades below, because each click must succeed.
        game.Currencies.Set(new() { Gold = 1_000_000, Souls = 1_000_000, EvolutionBlue = 100, EvolutionRed = 100, EvolutionYellow = 100 });
        var avatar = CreateEquippedMinion(game, shardId);
        var armoury = new ArmouryView.VM(game.Artefacts, game.Currencies, game.Views);
        var screen = new AvatarDetailedView.VM(game.Avatars, avatar, game.Artefacts, armoury, game.Currencies, game.Views);
        UpgradeButton.VM[] upgrades =
        [
            screen.StatViewModel.HealthUpgradeViewModel.UpgradeButtonViewModel, screen.StatViewModel.AttackUpgradeViewModel.UpgradeButtonViewModel,
            screen.StatViewModel.SpeedUpgradeViewModel.UpgradeButtonViewModel, screen.StatViewModel.SkillViewModel.UpgradeButtonViewModel,
            screen.SpecialViewModel.AvatarSpecialView1.UpgradeButtonModel, screen.SpecialViewModel.AvatarSpecialView2.UpgradeButtonModel,
        ];

        Assert.Equal(GetValuesInFight(game, avatar), GetShownValues(avatar, screen, 0));
        // Must be read before the clicks, as the view models follow the minion and would then
        // promise the level after.
        var promised = GetShownValues(avatar, screen, 1);

        Assert.All(upgrades, upgrade => Assert.True(upgrade.Click()));
        // The promised values have no attack rate, so the last entry of the current ones is cut
        // off.
        Assert.Equal(promised, GetShownValues(avatar, screen, 0)[..^1]);
        Assert.Equal(GetValuesInFight(game, avatar), GetShownValues(avatar, screen, 0));

        // The open screen must follow the lost bonus without being created again.
        game.Artefacts.RemoveFromSlot(avatar.ArtefactSlots.First());
        Assert.Equal(GetValuesInFight(game, avatar), GetShownValues(avatar, screen, 0));
    }

    /// <summary>
    /// Gives the stats different levels, so a row that reads the wrong level gives a different
    /// number. The parity of the shard picks the evolution skills: minion 3 gets options 1 and 0,
    /// minion 4 gets 0 and 1. Both have to be selected, since GetShownValues relies on their
    /// descriptions.
    /// </summary>
    static IAvatar CreateEquippedMinion(TestGame game, int shardId)
    {
        var avatar = game.Gain(shardId, 300);
        avatar.Evolve(2);
        avatar.UpgradeHealth(7);
        avatar.UpgradeAttack(5);
        avatar.UpgradeSpeed(3);
        avatar.UpgradeSpecial(4);
        avatar.EvolutionSpecial.SelectEvolutionSpecial1(shardId % 2);
        avatar.EvolutionSpecial.SelectEvolutionSpecial2(1 - shardId % 2);
        foreach (var slot in avatar.ArtefactSlots.Take(2))
        {
            // The slot is unlocked before the artefact goes in. Index 0 must hold another artefact
            // on the second pass, or the minion wouldn't end up with two.
            slot.Unlock();
            game.Artefacts.GainArtefact(game.Artefacts.GenerateArtefact(shardId + slot.SlotNumber, Rarity.Epic)!);
            game.Artefacts.AddToSlot(game.Artefacts.AllArtefacts[0], slot);
        }
        return avatar;
    }

    /// <param name="upgrades">0 for the current values, 1 for those after an upgrade, which don't include the attack rate.</param>
    static string[] GetShownValues(IAvatar avatar, AvatarDetailedView.VM screen, int upgrades)
    {
        var stats = screen.StatViewModel;
        DetailStatRowUpgradeButtonView.VM[] upgradable = [stats.HealthUpgradeViewModel, stats.AttackUpgradeViewModel];
        // The default skill comes first, then the two evolution skills, which has to match the
        // order of the unit's actions in GetValuesInFight.
        SkillDescription[] skills =
        [
            stats.SkillViewModel.SkillDescription, screen.SpecialViewModel.AvatarSpecialView1.SelectedSkillDescription!,
            screen.SpecialViewModel.AvatarSpecialView2.SelectedSkillDescription!,
        ];
        return
        [
            .. upgradable.Select(row => upgrades == 0 ? row.ValueText : row.NextValueText),
            // Three decimals, otherwise an upgrade wouldn't show.
            $"{(upgrades == 0 ? stats.SpeedUpgradeViewModel.Value : avatar.SpeedValueAtNextLevel):0.000}",
            .. skills.SelectMany(skill => skill.SkillStatDescriptions).Select(row => upgrades == 0 ? row.Value : row.NextValue),
            .. upgrades == 0 ? [stats.AttackRateViewModel.ValueText] : Array.Empty<string>(),
        ];
    }

    /// <summary>
    /// Generates a squad with only this minion, so the unit is its first member. The first action
    /// is skipped because the attack is already covered by its value and its rate. The rate is the
    /// inverse of the cooldown: 0.4 gives "2.5".
    /// </summary>
    static string[] GetValuesInFight(TestGame game, IAvatar avatar)
    {
        var squad = game.SquadGenerator.Generate([avatar], CreateGroup(avatar), isPlayer: true);
        var unit = (BattleAvatar)squad.Members[0];
        unit.InitializeSquads(squad, new Squad());
        return
        [
            Stringonicer.MakePreciseNumberString(unit.MaxHealth),
            Stringonicer.MakePreciseNumberString(unit.AttackAction.Value),
            $"{unit.Speed:0.000}",
            .. unit.Actions.Skip(1).SelectMany(skill => GetSkillValues(squad, unit, (ActionBehaviour)skill)),
            string.Format(Localizer.Culture, "{0:0.#}", 1 / unit.AttackAction.Cooldown),
        ];
    }

    /// <summary>The values of a skill that summons are those of the summoned unit.</summary>
    static IEnumerable<string> GetSkillValues(ISquad squad, BattleAvatar unit, ActionBehaviour skill)
    {
        // Only the current values are read here, so the same skill can stand for the next level
        // too.
        if (!((IAction)skill).IsSummon)
            return SkillDescription.ForAction(skill, skill).SkillStatDescriptions.Select(row => row.Value);
        // The helper gets the level of the skill that summons it, and each of the three skills has
        // its own.
        var level = skill.Slot switch
        {
            SpecialActionType.DefaultSpecial => unit.SpecialUpgradeLevel,
            SpecialActionType.Evolution1Special => unit.SpecialEvolution1UpgradeLevel,
            _ => unit.SpecialEvolution2UpgradeLevel,
        };
        unit.Summon(skill.SummonId, skill.SummonEvo, _ => level, default);
        // A summoned unit is added at the end of the squad, so it must be read before another
        // skill summons the next one. Attack, health and speed follow the order of the rows on the
        // screen.
        var helper = (BattleAvatar)squad.Members[^1];
        return [$"{helper.AttackAction.Value:#,##0.#}", $"{helper.MaxHealth:#,##0}", $"{helper.Speed:0.##}"];
    }

    static AvatarGroupData CreateGroup(IAvatar avatar)
    {
        var group = new AvatarGroupData();
        group.AddEntry(avatar, 0);
        return group;
    }
}
