/*
 * Checks raids through complete Features objects that are opened on one save: progress and
 * portals, the rotation of event raids, repair of invalid data, enemies and rewards. Open builds
 * new Features on the same SaveData, so opening twice shows what the save itself preserves. The
 * clock is the now field, which the Features read through a lambda; a test moves time by assigning
 * it and then calls Update(0) to let the raids react. xUnit creates an instance per test, so save
 * and clock start afresh, while the configuration is shared.
 */
namespace Brindlefog.Tests;

public class RaidsTests
{
    static readonly ConfigData config = ShippedConfiguration.Shared;

    readonly SaveData save = new();
    DateTime now = GameTime.ReleaseDate.AddDays(300).AddHours(1);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_raid_keeps_its_best_stage_after_a_reset_and_portals_lead_no_further(bool isEvent)
    {
        // Find opens new Features on the shared save, so isEvent picks which of the two raids goes
        // through the same steps.
        var raid = Find();
        Assert.Equal((0, 0, false), (raid.CurrentStageIndex, raid.MaxStageIndex, raid.CanPortal));

        for (var stage = 0; stage < 6; stage++)
            raid.CurrentStage.Complete();
        // Current and best stage are level before the reset, so a portal has nowhere to lead.
        // Afterwards the best is 6: Portal(5) moves 5 stages, and Portal(10) only the 1 that is
        // left.
        Assert.Equal(0, raid.Portal(5));
        raid.Reset();
        Assert.Equal((0, 6), (raid.CurrentStageIndex, raid.MaxStageIndex));
        Assert.Equal(5, raid.Portal(5));
        Assert.Equal(1, raid.Portal(10));
        Assert.Equal((6, false), (raid.CurrentStageIndex, raid.IsFinished));

        while (!raid.IsFinished)
            raid.CurrentStage.Complete();
        // Completing the last stage leaves the current index on it instead of moving past the end,
        // while the best index becomes the full stage count.
        Assert.Equal((raid.StageCount - 1, raid.StageCount, 1), (raid.CurrentStageIndex, raid.MaxStageIndex, raid.CurrentProgress));
        Assert.Equal(0, raid.Portal(1));
        // Reopened from the save, so the finished state has to be stored and not just held by the
        // raid object.
        Assert.True(Find().IsFinished);

        raid.Reset();
        raid.Portal(raid.StageCount);
        Assert.True(raid.IsFinished);

        Raid Find() => isEvent ? Open().EventRaid : Open().MainRaid;
    }

    [Fact]
    public void A_developer_can_skip_to_the_end_of_a_raid_and_back()
    {
        var raid = Open().MainRaid;
        // A target beyond the end is limited to the finished raid. Skipping back must clear that
        // state again: from StageCount - 10, one victory leads to StageCount - 9.
        raid.SkipTo(raid.StageCount + 100);
        Assert.Equal((true, 1), (raid.IsFinished, raid.CurrentProgress));
        raid.SkipTo(raid.StageCount - 10);
        Assert.False(raid.IsFinished);
        raid.CurrentStage.Complete();
        Assert.Equal(raid.StageCount - 9, raid.CurrentStageIndex);
    }

    [Fact]
    public void An_event_raid_is_running_even_if_the_clock_is_before_the_release_date()
    {
        // With the clock 400 days before the release the event still has to end within one event
        // duration from now.
        now = GameTime.ReleaseDate.AddDays(-400);
        var raids = Open();
        raids.Update(0);
        Assert.InRange(raids.ActiveEventEnd, now, now.AddSeconds(config.Raids.GeneralConfig.EventRaidDuration));
        Assert.NotEmpty(raids.EventRaid.Stages);
    }

    [Fact]
    public void A_victory_counts_for_the_best_stage_even_if_the_raid_was_reset_during_the_fight()
    {
        var raid = Open().MainRaid;
        raid.Stages[0].Complete();
        raid.Stages[1].Complete();
        // Two victories make index 2 the current stage. Holding on to it across the reset imitates
        // a running fight; its victory raises the best to 3 but must not move the current index
        // from 0.
        var foughtStage = raid.CurrentStage;
        raid.Reset();
        foughtStage.Complete();
        Assert.Equal((0, 3), (raid.CurrentStageIndex, raid.MaxStageIndex));
    }

    [Fact]
    public void A_stage_always_has_the_same_enemies_but_in_different_positions()
    {
        var stage = Open().EventRaid.Stages[30];
        // EnemySquad is read five times because each read places the enemies anew. The fixed
        // random seed in Open keeps the result repeatable.
        var squads = Enumerable.Range(0, 5).Select(_ => stage.EnemySquad).ToList();
        // Joining the names turns each squad into one text, so a single distinct text means equal
        // enemies in equal order.
        Assert.Single(squads.Select(squad => string.Join(", ", squad.Members.Select(enemy => ((IBattleAvatar)enemy).Name))).Distinct());
        Assert.NotEqual(squads[0].Members.Select(enemy => enemy.Placement), squads[1].Members.Select(enemy => enemy.Placement));
        Assert.All(squads, squad => Assert.Equal(squad.Size, squad.Members.Select(enemy => enemy.Placement).Distinct().Count()));

        // Another seed in the save has to lead to other enemies on the same stage.
        var other = Open(eventSeed: 77).EventRaid.Stages[30].EnemySquad;
        Assert.NotEqual(squads[0].Members.Select(enemy => enemy.Id), other.Members.Select(enemy => enemy.Id));
    }

    [Fact]
    public void An_event_raid_is_reset_at_regular_intervals_and_replaced_when_its_event_ends()
    {
        var raids = Open();
        var first = raids.EventRaid;
        // Entry 1 of the saved list belongs to the event raid and entry 0 to the main raid; other
        // tests here rely on that order.
        Assert.Equal(raids.CurrentEventId, save.Raids.Raids[1].Seed);
        first.CurrentStage.Complete();
        first.CurrentStage.Complete();

        // One second before the reset the two victories still stand. Twenty hours later the
        // current stage is back at 0, but the best stays 2.
        now = raids.ActiveEventReset.AddSeconds(-1);
        raids.Update(0);
        Assert.Equal(2, first.CurrentStageIndex);
        now = now.AddHours(20);
        raids.Update(0);
        Assert.Equal((0, 2), (first.CurrentStageIndex, first.MaxStageIndex));
        Assert.InRange(raids.ActiveEventReset, now, now.AddSeconds(config.Raids.GeneralConfig.EventRaidResetDuration));

        // Read before the event ends, because the name then refers to the event after the next
        // one.
        var nextName = raids.NextEventName;
        now = raids.ActiveEventEnd;
        raids.Update(0);
        Assert.NotSame(first, raids.EventRaid);
        Assert.Equal((nextName, 0, 0), (raids.EventRaid.Name, raids.EventRaid.CurrentStageIndex, raids.EventRaid.MaxStageIndex));
        // The ended event's entry is replaced rather than kept, so the list doesn't grow with
        // every event.
        Assert.Equal(2, save.Raids.Raids.Count);
    }

    [Fact]
    public void The_running_event_raid_returns_after_a_clock_that_was_ahead_is_corrected()
    {
        var expectedName = Open().EventRaid.Name;
        // One full duration ahead another event is running. Moving the clock back by the same
        // amount must bring back the first one, although the save has already seen the later
        // event.
        now = now.AddSeconds(config.Raids.GeneralConfig.EventRaidDuration);
        var raids = Open();
        raids.Update(0);
        Assert.NotEqual(expectedName, raids.EventRaid.Name);
        now = now.AddSeconds(-config.Raids.GeneralConfig.EventRaidDuration);
        raids.Update(0);
        Assert.Equal(expectedName, raids.EventRaid.Name);
        Assert.InRange(now, raids.ActiveEventStart, raids.ActiveEventEnd);
    }

    [Fact]
    public void Invalid_raid_data_in_a_save_is_repaired_when_it_is_loaded()
    {
        Open();
        // These are the objects in the save's list, so changing them damages the save directly,
        // and main.Seed can be checked after the repair.
        var (main, current) = (save.Raids.Raids[0], save.Raids.Raids[1]);
        (main.Stage, main.MaxStage, main.Seed) = (9999, -3, 1);
        save.Raids.Raids.Add(new RaidData(4711, 1, 1, 1));
        save.Raids.ActiveEventEnd = now.AddYears(9);
        current.Stage = -5;

        var raids = Open();
        raids.Update(0);
        // Stage 9999 counts as finished and the wrong seed is restored. The event end nine years
        // ahead is replaced by one within three days, and stage -5 becomes 0.
        Assert.Equal((true, Raids.MAIN_RAID_SEED), (raids.MainRaid.IsFinished, main.Seed));
        Assert.InRange(raids.RemainingEventRaidTimeInSeconds, 0, 9e9);
        Assert.InRange(raids.ActiveEventEnd, now, now.AddDays(3));
        Assert.Equal(0, raids.EventRaid.CurrentStageIndex);
    }

    /// <summary>
    /// A bracket is named by its last rank, so rank 4 belongs to bracket 10. Rank 501 falls into
    /// the open bracket, marked -1.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 10)]
    [InlineData(10, 10)]
    [InlineData(501, -1)]
    public void Each_rank_gets_the_reward_of_its_bracket(int rank, int bracket) =>
        Assert.Equal(bracket, Open().RewardForRaidAndRank(2, rank)!.Rank);

    [Fact]
    public void The_additional_shards_of_a_stage_are_won_once_and_later_victories_pay_the_usual_ones()
    {
        var stage = Open().MainRaid.Stages[11];
        // For the stage at index 11, the argument 11 yields the additional pack of 5 melee shards,
        // and 12 yields the configured pack.
        Assert.Equal((AvatarType.Melee, 5), (stage.GetShardPackReward(11)!.Type, stage.GetShardPackReward(11)!.Amount));
        Assert.Equal(config.Raids.MainRaid.Stages[11].Rewards.ShardPack, stage.GetShardPackReward(12));
    }

    /// <summary>
    /// The first row is a valid pack; each other row sets one value to 0, which alone has to make
    /// the pack empty.
    /// </summary>
    [Theory]
    [InlineData(15, 31, 7, 3, false)]
    [InlineData(0, 31, 7, 3, true)]
    [InlineData(15, 0, 7, 3, true)]
    [InlineData(15, 31, 0, 3, true)]
    [InlineData(15, 31, 7, 0, true)]
    public void A_shard_pack_that_no_minion_matches_is_empty(int rarity, int faction, int type, int amount, bool isEmpty) =>
        Assert.Equal(isEmpty, JsonSerializer.Default.Deserialize<ShardPackConfig>(
            $$"""{"rarity":{{rarity}},"faction":{{faction}},"type":{{type}},"amount":{{amount}}}""")!.IsEmpty);

    /// <summary>
    /// The first Features create the save's raid entries, so entry 1 exists when its seed is
    /// overwritten. The second call, without a seed, loads the changed save.
    /// </summary>
    Raids Open(int? eventSeed = null)
    {
        var raids = new Features(config, save, FeatureDependencies.Offline(new FakeViews()) with { Random = new(1), Now = () => now }).Raids;
        if (eventSeed is not { } seed)
            return raids;
        save.Raids.Raids[1].Seed = seed;
        return Open();
    }
}
