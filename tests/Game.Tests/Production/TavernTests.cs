/*
 * Tests the rules of tavern missions without a screen: starting, finishing, claiming, renewal at
 * fixed intervals, and what survives a restart or a changed configuration. The game runs on a
 * manual clock that outlives restarts; Pass moves the clock and then updates the tavern, which is
 * when time takes effect on the board. Since claims and renewals rebuild the board, and a restart
 * replaces the whole game, Tavern and its missions are looked up again by index after such steps.
 * StartMission fills the slots with the first suitable free minions.
 */
namespace Brindlefog.Tests;

public class TavernTests
{
    readonly ManualClock clock = new();
    /// <summary>
    /// Not readonly, because Restart and some tests swap in a game loaded from the save while the
    /// clock goes on.
    /// </summary>
    TestGame game;

    public TavernTests()
    {
        game = new(clock: clock);
        // Minions of every faction and type, so that every requirement can be met.
        foreach (var minion in game.AvatarGenerator.ReceivableConfigs.Select(config => config.ShardId).Distinct())
            game.Gain(minion, 30);
    }

    Tavern Tavern => game.Features.Tavern;

    [Fact]
    public void A_mission_survives_a_restart_at_every_step()
    {
        Assert.Equal(
            [MissionDifficulty.Easy, MissionDifficulty.Medium, MissionDifficulty.Medium, MissionDifficulty.Hard],
            Tavern.Missions.Select(mission => mission.Difficulty));
        Assert.True(Tavern.HasNewMissions);
        StartMission(0);
        var party = Tavern.Missions[0].Party.Select(minion => minion.Id).ToList();
        Assert.Equal(party, Busy());
        // A minion on a mission must not fight in the raid at the same time.
        Assert.DoesNotContain(game.Avatars.RaidAvatars, minion => party.Contains(minion.Id));

        Restart();
        Assert.Equal(party, Busy());
        Pass(hours: 1);
        // One of four hours has passed, hence a quarter of the progress and three hours left.
        Assert.Equal((.25f, TimeSpan.FromHours(3), false), (Tavern.Missions[0].Progress, Tavern.Missions[0].RemainingDuration, Tavern.HasFinishedMissions));
        // Claiming too early must do nothing; otherwise the mission would not be there to finish
        // three hours later.
        Tavern.Missions[0].Claim();
        Pass(hours: 3);
        Assert.True(Tavern.HasFinishedMissions);

        Restart();
        Assert.Equal((true, party.Count), (Tavern.HasFinishedMissions, Busy().Count));
        // Holds on to the finished mission, since the claim puts a new one in its place.
        var (done, gold) = (Tavern.Missions[0], game.Currencies.Gold);
        done.Claim();
        // The second claim of the same object must neither pay nor save again: one save since the
        // restart.
        done.Claim();
        Assert.Equal((0, 1), (Busy().Count, game.SaveCount));
        Assert.Equal((MissionDifficulty.Easy, false), (Tavern.Missions[0].Difficulty, Tavern.Missions[0].IsStarted));

        Restart();
        Assert.Equal(4, Tavern.Missions.Count);
        // Claimed rewards wait in the save until they are taken, so the gold is compared only
        // after this.
        RewardsTests.TakeAll(game);
        Assert.Equal(gold + done.Rewards.Where(reward => reward.Currency == Currency.Gold).Sum(reward => reward.TotalAmount), game.Currencies.Gold);
    }

    [Fact]
    public void A_mission_finished_with_diamonds_stays_finished_after_a_restart()
    {
        StartMission(3);
        Pass(hours: 1);
        Tavern.Missions[3].Finish();
        Restart();
        Pass(hours: 1);
        Assert.True(Tavern.Missions[3].IsFinished);
        // Finishing a mission does not free its minions; only the claim does.
        Assert.NotEmpty(Busy());
    }

    /// <summary>Each claim rebuilds the board, while its caller still holds the old one.</summary>
    [Fact]
    public void Claiming_missions_from_an_outdated_list_loses_no_reward()
    {
        StartMission(1);
        StartMission(2);
        Pass(hours: 8);
        // ToList copies the list, so the second claim reaches a mission object from before the
        // board was rebuilt. It has no effect, and that mission is still offered by
        // FinishedMissions below.
        foreach (var mission in Tavern.FinishedMissions.ToList())
            mission.Claim();
        Assert.Single(game.Save.Rewards.CurrencyRewards);
        Tavern.FinishedMissions.Single().Claim();
        Assert.Equal((2, 0), (game.Save.Rewards.CurrencyRewards.Count, Busy().Count));
    }

    [Fact]
    public void New_missions_replace_only_those_that_were_not_started()
    {
        StartMission(1);
        StartMission(2);
        // Clears the flag, so that HasNewMissions can only come from the renewal later on.
        Tavern.MarkAsViewed();
        var previousIds = Ids();
        // From ten o'clock this leads to 23:00 on the same day, just before the renewal at
        // midnight.
        Pass(hours: 13);
        Assert.Equal(previousIds, Ids());
        // Now 113 hours after the start, at 03:00 five days later. Missions 1 and 2 are long
        // finished but unclaimed, so they keep their places.
        Pass(hours: 100);
        Assert.Equal([false, true, true, false], previousIds.Zip(Ids(), (previous, current) => previous == current));
        Assert.True(Tavern.HasNewMissions);
        Assert.Equal(clock.Now.Date.AddDays(1) - clock.Now, Tavern.RemainingDuration);

        StartMission(0);
        StartMission(3);
        // With all four missions started there is nothing left to replace.
        Assert.False(Tavern.CanReroll);
    }

    [Fact]
    public void Mission_times_are_corrected_if_the_clock_was_a_year_ahead()
    {
        clock.Advance(TimeSpan.FromDays(365));
        // Gives the board a time stamp a year ahead, as the start below does for the mission.
        Tavern.Update();
        StartMission(0);
        var correctedClock = new ManualClock();
        // Loads the save with a clock that is back at ten o'clock. The mission then has its full
        // four hours again, and the board 14 hours until midnight.
        game = new(game.Save.Clone(), clock: correctedClock);
        Tavern.Update();
        Assert.Equal(TimeSpan.FromHours(4), Tavern.Missions[0].RemainingDuration);
        Assert.Equal(TimeSpan.FromHours(14), Tavern.RemainingDuration);
    }

    /// <summary>Intervals are counted from midnight, and the clock of the test starts at ten o'clock.</summary>
    [Theory]
    [InlineData(3600, 1)]
    [InlineData(7200, 2)]
    [InlineData(0, 0)]
    public void Missions_are_not_replaced_before_their_interval_ends_and_never_if_it_is_zero(double interval, double remainingHours)
    {
        var tavern = new TestGame(config: ShippedConfiguration.Load(config => config["missions"]!["interval"] = interval), clock: clock).Features.Tavern;
        var first = tavern.Missions;
        tavern.Update();
        tavern.Update();
        Assert.Same(first, tavern.Missions);
        // At ten o'clock, an hourly interval ends at 11:00 and a two-hour one at 12:00. For a zero
        // interval it is enough that the remaining time isn't positive.
        Assert.Equal(remainingHours, Math.Max(0, tavern.RemainingDuration.TotalHours));
    }

    [Fact]
    public void Missions_without_a_template_are_replaced_unless_they_were_already_started()
    {
        StartMission(0);
        var previousId = Ids()[3];
        // Shifts each template id by 1000, so that no saved mission finds its template again.
        var others = ShippedConfiguration.Load(config =>
        {
            foreach (var mission in config["missions"]!["missions"]!.AsArray())
                (mission!["id"], mission["from"]) = ((int)mission["id"]! + 1000, 300);
        });
        game = game.Restart(others);
        Assert.Equal(
            [MissionDifficulty.Easy, MissionDifficulty.Medium, MissionDifficulty.Medium, MissionDifficulty.Hard],
            Tavern.Missions.Select(mission => mission.Difficulty));
        Assert.NotEqual(previousId, Ids()[3]);
        Pass(hours: 4);
        // The started mission must stay claimable without its template, pay its reward and free
        // its minions.
        Tavern.Missions[0].Claim();
        Assert.Empty(Busy());
        Assert.Single(game.Save.Rewards.CurrencyRewards);
    }

    [Fact]
    public void A_mission_can_be_claimed_although_one_of_its_minions_is_no_longer_configured()
    {
        StartMission(3);
        var (gone, others) = (Tavern.Missions[3].Party.First().ShardId, Busy().Count - 1);
        // Edits the save as text. The quotes and the trailing comma make the whole number match,
        // so shard 1 does not also hit shard 12.
        var save = JsonSerializer.Default.Serialize(game.Save).Replace($"\"shardId\":{gone},", "\"shardId\":12345,");
        game = new(JsonSerializer.Default.Deserialize<SaveData>(save), clock: clock);
        // The minion without a configuration is dropped, while the rest of its party stays on the
        // mission.
        Assert.Equal(others, Busy().Count);
        Pass(hours: 12);
        Tavern.Missions[3].Claim();
        Assert.Empty(Busy());
    }

    [Fact]
    public void A_mission_starts_only_with_suitable_minions_that_are_not_busy()
    {
        var mission = Tavern.Missions[3];
        // Nobody has been placed yet, so starting must be refused.
        mission.Start();
        Assert.False(mission.IsStarted);
        foreach (var minion in game.Avatars.AllAvatars)
        {
            foreach (var chair in mission.Slots.Where(chair => chair.IsEmpty))
                Assert.Equal(chair.Requirement.IsMetBy(minion), chair.Accepts(minion));
        }
        Fill(mission);
        // Made busy after it was placed: Start has to check the party again and can't rely on the
        // check made by the slot.
        mission.Party.First().IsInDungeonBuilding = true;
        mission.Start();
        Assert.False(mission.IsStarted);
    }

    /// <summary>
    /// None acts as a wildcard for type or faction, and both parts must fit. For the greenskin tank
    /// used here, Tank with Undead fails on the faction alone.
    /// </summary>
    [Theory]
    [InlineData(AvatarType.None, AvatarFaction.None, true)]
    [InlineData(AvatarType.Melee, AvatarFaction.None, false)]
    [InlineData(AvatarType.Tank, AvatarFaction.None, true)]
    [InlineData(AvatarType.Tank, AvatarFaction.Undead, false)]
    [InlineData(AvatarType.Tank, AvatarFaction.Greenskins, true)]
    [InlineData(AvatarType.None, AvatarFaction.Greenskins, true)]
    public void A_requirement_can_name_a_type_a_faction_both_or_neither(AvatarType type, AvatarFaction faction, bool isMet)
    {
        var minion = game.Avatars.AllAvatars.First(minion => minion is { Type: AvatarType.Tank, Faction: AvatarFaction.Greenskins });
        Assert.Equal(isMet, new MissionRequirement(type, faction).IsMetBy(minion));
    }

    [Fact]
    public void Replacing_a_running_mission_with_an_easier_one_frees_its_minions()
    {
        StartMission(0);
        Tavern.ReplaceMissionByFulfillable(0, game.Avatars.AllAvatars);
        Assert.Empty(Busy());
        var requirement = Assert.Single(Tavern.Missions[0].Slots).Requirement;
        // The easier mission has one slot, open to any type, with the faction of the first minion
        // handed in.
        Assert.Equal(new(AvatarType.None, game.Avatars.AllAvatars[0].Faction), requirement);
    }

    [Fact]
    public void Reminders_announce_new_missions_and_the_end_of_each_running_one()
    {
        StartMission(0);
        StartMission(3);
        Tavern.Missions[3].Finish();
        Pass(hours: 1);
        var reminders = new TavernReminders(Tavern, game.Features.MapUnlocks);
        // The raid has not come far enough for the tavern yet, so nothing is announced although a
        // mission is running.
        Assert.Empty(reminders.GetReminders());
        game.Features.Raids.MainRaid.SkipTo(150);
        // It is eleven o'clock: 13 hours until new missions at midnight and 3 hours left for
        // mission 0. Mission 3 is already finished and gets no reminder.
        Assert.Equal([13 * 3600, 3 * 3600], reminders.GetReminders().Select(reminder => reminder.Delay));
    }

    void Restart() => game = game.Restart();

    /// <summary>
    /// Advancing the clock alone changes nothing on the board until Update runs.
    /// </summary>
    void Pass(double hours)
    {
        clock.Advance(TimeSpan.FromHours(hours));
        Tavern.Update();
    }

    void StartMission(int slot)
    {
        Fill(Tavern.Missions[slot]);
        Tavern.Missions[slot].Start();
        Assert.True(Tavern.Missions[slot].IsStarted);
    }

    void Fill(TavernMission mission)
    {
        // Minions already in the party are skipped, so that none is chosen for two slots. First
        // throws if no minion fits, which is why the constructor gains so many.
        foreach (var chair in mission.Slots)
            chair.AddAvatar(game.Avatars.AllAvatars.First(minion => minion.IsAvailable && chair.Accepts(minion) && !mission.Party.Contains(minion)));
    }

    List<string> Busy() => [.. game.Avatars.AllAvatars.Where(minion => minion.IsOnAMission).Select(minion => minion.Id)];

    /// <summary>
    /// Sorted by slot, so the index in the list is the place on the board whatever the order in the
    /// save.
    /// </summary>
    List<string> Ids() => [.. game.Save.Tavern.Missions.OrderBy(mission => mission.Slot).Select(mission => mission.Id)];
}
