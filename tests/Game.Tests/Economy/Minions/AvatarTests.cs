/*
 * Tests the rules for a single minion: shards, evolution, upgrades, artefact slots, skills,
 * summons and generated opponents. They run against a small configuration defined here, with one
 * minion called Mop in three evolution steps, so expected values can be worked out from the
 * numbers in it. Tests get their minion from the shared generator, mostly through Create, and
 * those that need more hand it their own AvatarData. The minion writes changes back into that
 * data, which is how a restart can be imitated.
 */
namespace Brindlefog.Tests;

public class AvatarTests
{
    /// <summary>
    /// An artefact of level 1 has its plain values, and level 2 multiplies them by 1.5.
    /// </summary>
    static readonly ArtefactsConfig artefacts = new()
    {
        Progression = new()
        {
            PowerFactor = [1, 1.5f],
            UpgradeSoulCosts = [10, 20, 30],
            SlotCosts = [new(Currency.Gold, 1), new(Currency.Gold, 2), new(Currency.Gold, 3)],
        },
    };

    /// <summary>Twenty-one levels that add ten percent each, and ten prices. The sixth differs for the first purchase.</summary>
    static readonly AvatarsConfig rules = new()
    {
        Avatars = [.. Enumerable.Range(0, 3).Select(Mop)],
        Progressions = [new()
        {
            // Tenths from 10 to 30 give factors from 1.0 at level 0 to 3.0 at level 20, the
            // highest level. Level 3 therefore means 1.3 times the base value.
            Levels = [.. Enumerable.Range(10, 21).Select(tenths => tenths / 10f).Select(
                factor => new AvatarProgressionLevelConfig(factor, factor, new(factor, 1, 0.5f, 1), new(factor, 1, 1, 1)))],
        }],
        ShardRequirements =
        [
            new(ShardProgressionType.Recruitable, 10), new(ShardProgressionType.Evolution, 30),
            new(ShardProgressionType.Evolution, 80), new(ShardProgressionType.Artefact, 20),
            new(ShardProgressionType.Artefact, 50), new(ShardProgressionType.Artefact, 100),
            new(ShardProgressionType.Avatar, 200),
        ],
        Costs = new()
        {
            Levels = [.. Enumerable.Range(0, 10).Select(level => new CostLevelConfig(
                new(Currency.Gold, level + 1), level == 5 ? new(Currency.Soul, 99) : null))],
            EvolutionCosts = [new(Currency.Soul, 1), new(Currency.Soul, 2)],
        },
        AbilityCosts = [new(ActionType.Rend, 1, 2, 0)],
        Specialization = new() { ProgressionLevelsPerUpgrade = 5, UnlockCostMultiplier = 2, UpgradeCostMultiplier = 1 },
    };

    static readonly AvatarGenerator generator = new(rules, new ArtefactGenerator(artefacts));

    /// <summary>Can only be won at its first evolution step.</summary>
    static AvatarConfig Mop(int step) => new()
    {
        ID = 10 + step,
        ShardId = 7,
        EvolutionLevel = step,
        Name = "Mop",
        Faction = AvatarFaction.Undead,
        Type = AvatarType.Tank,
        Rarity = Rarity.Rare,
        Health = 100 * (step + 1),
        Speed = 1,
        InGameReceivable = step == 0,
        Attack = new() { Value = 10, Cooldown = 2, SummonId = -1 },
        Special = new() { Value = 20, Cooldown = 3, SummonId = -1 },
        EvolutionSpecials = [.. Enumerable.Repeat(new EvolutionSpecialSelection(
            null,
            new ActionConfig { EffectType = ActionType.Heal, Value = 5, Cooldown = 6 },
            new ActionConfig { EffectType = ActionType.Rend, Value = 7 }), step)],
    };

    /// <summary>
    /// The one level applies to all four stats. With the defaults the minion has no shards and is
    /// at its first step.
    /// </summary>
    static Avatar Create(int shards = 0, int step = 0, int level = 0) => generator.Generate(new AvatarData
    {
        ShardId = 7,
        Shards = shards,
        EvolutionLevel = step,
        HealthUpgradeLevel = level,
        SpeedUpgradeLevel = level,
        AttackUpgradeLevel = level,
        SpecialUpgradeLevel = level,
    });

    /// <summary>
    /// Collects only what is raised after this call, in the order of the events, so it has to be
    /// called before the change under test.
    /// </summary>
    static List<string> RecordChanges(IPropertyNotifier source)
    {
        var changes = new List<string>();
        source.PropertyChanged += (_, change) => changes.Add(change.PropertyName);
        return changes;
    }

    [Fact]
    public void Shards_unlock_recruitment_evolutions_artefact_slots_and_splitting()
    {
        var avatar = Create(shards: 5);
        var changes = RecordChanges(avatar);
        // From 5 to 35 shards, which passes the thresholds 10 for recruiting, 20 for the first
        // slot and 30 for evolving.
        avatar.GainShards(30);

        Assert.Equal(["IsRecruitable", "CanEvolve", "Shards"], changes);
        // The second slot needs 50 shards, so 15 are missing. The value for recruiting below isn't
        // cut off at zero: 10 - 35 is -25.
        Assert.Equal((1, 15), (avatar.AllowedArtefactSlots, avatar.RequiredShardsForArtefactSlot(1)));
        Assert.Equal(-25, avatar.RemainingRequiredShardsForRecrution);
        Assert.Equal((ShardProgressionType.Artefact, 50), (avatar.ShardProgression.Type, avatar.ShardRequirement));
        Assert.True(avatar.IsNewlyRecruitable && avatar.IsNewlyEvolvable && avatar.HasNewArtefactSlot && avatar.HasUnviewedProgressions);
        avatar.MarkAsViewed();
        // From 35 to 55, which passes only the threshold of the second slot at 50.
        avatar.GainShards(20);
        Assert.False(avatar.HasUnviewedProgressions, "A single threshold has its own alert.");
        // The sum would overflow and stops at int.MaxValue instead. Splitting then leaves exactly
        // the 200 of the last threshold.
        avatar.GainShards(int.MaxValue);
        Assert.Equal((int.MaxValue, 200, true), (avatar.Shards, avatar.ShardRequirement, avatar.CanSplit));
        avatar.MarkAsSplit();
        Assert.Equal((200, false), (avatar.Shards, avatar.CanSplit));
    }

    [Fact]
    public void Evolving_raises_the_base_stats_and_keeps_the_upgrade_levels()
    {
        var avatar = Create(shards: 100, level: 3);
        // The index is the configured ID, 10 plus the step. Health is 100 * 1.3 = 130 here and 200
        // * 1.3 = 260 after the evolution.
        Assert.Equal((10, 130f, 1L), (avatar.Index, avatar.HealthValueAtCurrentLevel, avatar.EvolutionUpgradeCost.Souls));
        avatar.Evolve(1);
        Assert.Equal((11, 260f, 3), (avatar.Index, avatar.HealthValueAtCurrentLevel, avatar.HealthUpgradeLevel));
        Assert.Equal([10, 11], avatar.AllLowerIndexes);
        // Asks for more steps than exist and ends at step 2, the last one. There is no further
        // price, which shows as long.MaxValue.
        avatar.Evolve(5);
        Assert.Equal((2, false, long.MaxValue), (avatar.EvolutionLevel, avatar.CanEvolve, avatar.EvolutionUpgradeCost.Souls));
    }

    [Fact]
    public void An_upgrade_level_can_have_a_different_price_the_first_time_it_is_bought()
    {
        var avatar = Create(level: 5);
        // Level 5 leads to the sixth price, the only one with a separate cost for the first time:
        // 99 souls instead of 6 gold.
        Assert.Equal(99, avatar.AttackUpgradeCosts.Souls);
        avatar.UpgradeAttack(1);
        // Sets the level back to 0 but keeps 6 as the highest level reached, which is what marks
        // the sixth price as already paid once.
        avatar.ResetUpgrades();
        Assert.Equal((1, 0, 6), (avatar.AttackUpgradeCosts.Gold, avatar.Power, avatar.MaxReachedAttackUpgradeLevel));
        avatar.UpgradeAttack(5);
        // Back at level 5, but that upgrade was bought before, so the normal price of 6 gold
        // applies.
        Assert.Equal(6, avatar.AttackUpgradeCosts.Gold);
        avatar.UpgradeAttack(99);
        Assert.Equal((20, true), (avatar.AttackUpgradeLevel, avatar.MaxAttackUpgradeLevelReached));
        // There is no level after 20, so the next level shows the values of the current one: 10 *
        // 3.0.
        Assert.Equal(30, avatar.AttackActionAtNextLevel.Value);
        // Only ten prices are configured, so level 20 has none.
        Assert.Equal(long.MaxValue, avatar.AttackUpgradeCosts.Souls);
    }

    [Fact]
    public void Artefact_slots_can_only_be_unlocked_in_order_and_stay_unlocked_after_a_restart()
    {
        // A hundred shards are enough for all three slots, so only the order can hold back the
        // second and third. The data is kept in a variable to generate the minion from it again
        // later.
        var data = new AvatarData { ShardId = 7, Shards = 100 };
        var avatar = generator.Generate(data);
        var slots = avatar.ArtefactSlots.ToList();
        Assert.Equal([true, false, false], slots.Select(slot => slot.CanUnlock));
        var changes = RecordChanges(slots[1]);

        // Has no effect while the slots before it are locked.
        slots[2].Unlock();
        Assert.Equal(0, avatar.UnlockedArtefactSlots);
        slots[0].Unlock();
        Assert.Equal((1, true, 2L), (avatar.UnlockedArtefactSlots, slots[1].CanUnlock, slots[1].UnlockCost.Gold));
        Assert.Equal(["CanUnlock"], changes);
        // A new minion from the same data has its first slot open, so unlocking has been written
        // to the data.
        Assert.Equal([ArtefactSlot.Type.Unlocked, ArtefactSlot.Type.Unlockable, ArtefactSlot.Type.Unlockable],
            generator.Generate(data).ArtefactSlots.Select(slot => slot.LockType));
    }

    [Fact]
    public void Artefacts_improve_the_matching_stats_of_their_wearer_and_all_stats_of_its_summons()
    {
        var avatar = generator.Generate(new AvatarData
        {
            ShardId = 7,
            UnlockedArtefactSlots = 1,
            Artefacts = [new("a;b;c;d", 0, Rarity.Common, 10, 20, 30, 40, level: 1)],
        });
        var updates = 0;
        avatar.OnArtefactsUpdate += () => updates++;
        // Raises the artefact to level 2, so its bonuses of 10, 20, 30 and 40 percent become 15,
        // 30, 45 and 60.
        avatar.Artefacts.Single().Upgrade(1);
        var helper = generator.GenerateSummon(7, 1, 0, avatar);

        // Each bonus goes to its own stat: 100 * 1.15 health, 1 * 1.3 speed, 10 * 1.45 attack and
        // 20 * 1.6 special. The upgrade raises the event exactly once.
        Assert.Equal((115f, 1.3f, 14.5f, 32f, 1), (avatar.HealthValueAtCurrentLevel, avatar.SpeedValueAtCurrentLevel,
            avatar.AttackActionAtCurrentLevel.Value, avatar.SpecialActionAtCurrentLevel.Value, updates));
        // The summon is at step 1 with a base health of 200, and all its stats get the 60 percent
        // of the special bonus: 320, 1.6 and 16.
        Assert.Equal((320f, 1.6f, 16f, false), (helper.HealthValueAtCurrentLevel, helper.SpeedValueAtCurrentLevel,
            helper.AttackActionAtCurrentLevel.Value, helper.CanSplit));
    }

    [Fact]
    public void Evolution_skills_can_be_selected_upgraded_and_reset_for_a_full_refund()
    {
        var special = Create(step: 2).EvolutionSpecial;
        special.SelectEvolutionSpecial1(0);
        special.SelectEvolutionSpecial2(1);
        special.UpgradeEvolutionSpecial2(3);

        // One skill upgrade counts as five progression levels, so the 20 levels allow four
        // upgrades.
        Assert.Equal(4, special.MaxUpgradeLevel);
        Assert.Equal(5, special.EvolutionSpecial1AtCurrentLevel!.Value);
        // Three upgrades correspond to level 15 with a factor of 2.5, and 7 * 2.5 is 17.5.
        Assert.Equal(17.5f, special.EvolutionSpecial2AtCurrentLevel!.Value);
        var refund = special.GetResetReturnCurrency();
        // Unlocking counts twice and the three upgrades once each, which makes five times the Rend
        // price of 1 red and 2 blue. The other skill has no configured price and adds nothing.
        Assert.Equal((5, 10, 0), (refund.EvolutionRed, refund.EvolutionBlue, refund.EvolutionYellow));
        special.ResetSpecial();
        Assert.Equal((-1, -1), (special.EvolutionsSpecial1Idx, special.EvolutionsSpecial2Idx));
        Assert.True(special.GetResetReturnCurrency().IsEmpty);

        var evolvedOnce = Create(step: 1).EvolutionSpecial;
        evolvedOnce.SelectEvolutionSpecial1(1);
        // After one evolution there is only one skill to choose, so the second selection is
        // ignored and stays null.
        evolvedOnce.SelectEvolutionSpecial2(1);
        Assert.Equal((7f, null), (evolvedOnce.EvolutionSpecial1AtCurrentLevel!.Value, evolvedOnce.EvolutionSpecial2AtCurrentLevel));
    }

    /// <summary>The second step can't be won here, only bought, but needs opponents too.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_generated_opponent_resembles_the_players_minion_but_has_lower_levels(int step)
    {
        // Repeated because the levels are only known as a range, and a single opponent could be
        // within it by luck.
        for (var i = 0; i < 50; i++)
        {
            var opponent = generator.GenerateSimilar(Create(step: step, level: 2), 3);
            Assert.Equal((7, step), (opponent.ShardId, opponent.EvolutionLevel));
            // The player's minion has level 2, so 1 is the highest level that is still lower.
            Assert.InRange(opponent.HealthUpgradeLevel, 0, 1);
            Assert.All(opponent.EvolutionSpecials, special => Assert.InRange(special.Special, 0, 1));
        }
    }

    [Fact]
    public void Minions_are_found_only_by_their_exact_name()
    {
        // The index is the ID of the step, 10 + 2. A step that isn't configured gives -1, while an
        // unknown name throws, even if only the case differs.
        Assert.Equal((7, 12, -1), (generator.NameToShardId("Mop", 2), generator.toIndex(7, 2), generator.toIndex(7, 3)));
        Assert.Throws<ArgumentOutOfRangeException>(() => generator.NameToShardId("mop", 2));
    }
}
