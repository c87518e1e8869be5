/*
 * Lets a guild player reach milestones in a game with the real server and compares them with the
 * events that arrive at the fake analytics service. The constructor sets up consent, then the
 * player, and last the tracking, which watches the player's current features. A restart replaces
 * these features, so the tracking must be disposed and created again with it. The helpers at the
 * end each reach one kind of milestone, and the waits give events time to arrive.
 */
namespace Brindlefog.Tests;

/// <summary>What the analytics service learns of a player's whole game, with the real server.</summary>
[Collection(TextsFixture.Name)]
public sealed class TrackingTests : IDisposable
{
    /// <summary>
    /// The start of each boss fight milestone, which is followed by a number.
    /// </summary>
    const string BossFight = "BossFightTrackable_";

    readonly FakeAnalytics analytics = new();
    readonly GuildTestSession session = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("brindlefog-");
    readonly GuildTestPlayer player;
    Tracking tracking;

    public TrackingTests()
    {
        // Must come before SetConsent, which fetches the consent service from the ServiceManager.
        ConsentManager.RequireConsent(new Preferences(new DataFolder(folder.FullName)), SDKIdentifier.AttributionSDK);
        SetConsent(true);
        player = session.AddPlayer(1_000_000);
        // Puts every shipped avatar into the archive, so that all its collections can be claimed
        // later.
        player.Features.Save.Archive.TryUpdateIDs(ShippedConfiguration.Shared.Avatars.Avatars.Select(avatar => avatar.ID));
        player.Restart();
        tracking = new(new Setup(analytics.Settings), player.Features);
    }

    /// <summary>
    /// Read anew each time, because a restart gives the player new features.
    /// </summary>
    Features Game => player.Features;

    CheatsViewModel Cheats => new(Game, new(), _ => { }, session.Views);

    /// <summary>
    /// The tracking stops before the session and the server that it uses. The ServiceManager is
    /// static, so its services are removed, or they would stay for the next test.
    /// </summary>
    public void Dispose()
    {
        tracking.Dispose();
        ServiceManager.UnRegisterAll();
        session.Dispose();
        analytics.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Each_milestone_is_reported_once_even_after_a_restart()
    {
        WinStages(50, 150, 250);
        // Five resets but four milestones: 10, 50, 150 and 250 lie below 25, 100, 200 and 300, and
        // 300 adds nothing new.
        ResetAfterStages(10, 50, 150, 250, 300);
        Game.Dungeon.ForcedUnlock();
        foreach (var collection in Game.Archive.Collections)
            collection.Claim();
        Game.Currencies.Spins = 1;
        Game.DailySpins.Spin(1, 0, _ => { });
        BuyTicket(Currency.Ticket);
        BuyTicket(Currency.GuildBossTicket);
        // Exactly one step of the tutorial may be configured to report its completion, or Single
        // throws.
        Game.Tutorial.Complete(Game.Tutorial.Steps.Single(step => step.Config.SendComplete));
        FinishTavernMissions();
        ReachGuildMilestones();
        // The guild improvements come from the configuration, with levels counted from 0, so new
        // ones are expected without a change here.
        string[] expected =
        [
            "LevelFiftyAchievedTrackable", "LevelOneHundredAndFiftyAchievedTrackable", "LevelTwoHundredAndFiftyAchievedTrackable",
            "ResetRaidBelowLevelTwentyFife", "ResetRaidBelowLevelOneHundred", "ResetRaidBelowLevelTwoHundred", "ResetRaidBelowLevelThreeHundred",
            "GoldMineAchievedTrackable", "DiamondMineAchievedTrackable", "SoulMineAchievedTrackable",
            "PortalMineAchievedTrackable", "ArtefactMineAchievedTrackable", "TrapMineAchievedTrackable",
            .. Enumerable.Range(0, 15).Select(number => $"ArchiveCollectionTrackable_{number}"),
            "SpinTrackable", "TutorialDoneTrackable", "BoughtTicketsTrackable_Ticket", "BoughtTicketsTrackable_GuildBossTicket",
            "TavernFourHoursMissionTrackable", "TavernEightHoursMissionTrackable", "TavernTwelveHoursMissionTrackable",
            "JoinedGuild", "DonatedToGuild", "UsedGuildChat", "GuildMissionParticipated",
            .. Game.Config.Guilds.ProgressionConfig.Improvements.SelectMany(improvement =>
                improvement.Levels.Select((_, level) => $"PurchaseGuildImprovementTrackable_{improvement.ID}_{level}")),
            "BossDone",
        ];
        // Waits for at least the expected number, so that a milestone too many shows up in the
        // comparison. Both sides are sorted because the order of arrival isn't part of the rule.
        session.WaitUntil(() => Milestones.Count >= expected.Length);
        Assert.Equal(expected.Order(), Milestones.Order());
        var bossFights = analytics.Milestones.Where(milestone => milestone.StartsWith(BossFight, StringComparison.Ordinal));
        // The same fight number may arrive several times, so only the different ones are compared,
        // in the order in which they first came. ReachGuildMilestones sends 3 and 10 kills, and 4
        // and 11 are one more than these.
        Assert.Equal([BossFight + 0, BossFight + 4, BossFight + 11], bossFights.Distinct());

        // The previous session reports nothing more, and the new one reports nothing twice.
        tracking.Dispose();
        player.Restart();
        tracking = new(new Setup(analytics.Settings), Game);
        session.WaitUntil(() => Game.Guilds.IsSynced);
        session.Run(Game.Guilds.PayForDonationAsync(1));
        session.Run(player.Chat.SendChatMessage("Still here."));
        // Goes back to the start, so that level 50 is really won a second time.
        Game.Raids.MainRaid.SkipTo(0);
        WinStages(50);
        // A spin is reported every time, so it comes last: once it has arrived as the only new
        // milestone, the donation, the message and the stage before it were rightly left out.
        Game.Currencies.Spins = 1;
        Game.DailySpins.Spin(1, 0, _ => { });
        session.WaitUntil(() => Milestones.Count > expected.Length);
        Assert.Equal("SpinTrackable", Milestones[^1]);
        Assert.Equal(expected.Length + 1, Milestones.Count);
    }

    [Fact]
    public void Guild_milestones_reached_before_consent_are_reported_once_the_player_agrees()
    {
        SetConsent(false);
        player.CreateGuild();
        session.Run(Game.Guilds.PayForDonationAsync(1));
        // The mines unlocked here never arrive, not even after consent. Only the three guild
        // milestones are made up for.
        Game.Dungeon.ForcedUnlock();
        Assert.Empty(analytics.Milestones);
        SetConsent(true);
        session.WaitUntil(() => analytics.Milestones.Count == 3);
        Assert.Equal(["JoinedGuild", "GuildMissionParticipated", "DonatedToGuild"], analytics.Milestones);
        Assert.All(analytics.Requests, request => Assert.StartsWith("Signature secret_id=\"1\"", request.Headers["Authorization"], StringComparison.Ordinal));
    }

    /// <summary>All except boss fights, whose number varies.</summary>
    IReadOnlyList<string> Milestones => [.. analytics.Milestones.Where(milestone => !milestone.StartsWith(BossFight, StringComparison.Ordinal))];

    [Fact]
    public void Each_reached_arena_league_is_reported_once()
    {
        // Stops in league 4. The pattern also matches when there is no entry yet, so the first
        // season is always played; the limit of 8 keeps a failing test from running forever.
        for (var season = 0; season < 8 && Game.Arena.OwnEntry is not { League: 4 }; season++)
        {
            Game.Arena.AddScore(1000);
            session.WaitUntil(() => Game.Arena.OwnEntry is { Score: >= 1000 });
            // Ends the week's season. A score below 1000 then shows that the entry of the next
            // season has come from the server.
            session.Clock.Advance(TimeSpan.FromDays(7));
            // Makes the arena ask the server now.
            Game.Arena.Update(10);
            session.WaitUntil(() => Game.Arena.OwnEntry is { Score: < 1000 });
        }
        session.WaitUntil(() => analytics.Milestones.Count == 4);
        Assert.Equal(["ArenaLeagueFourAchieved", "ArenaLeagueThreeAchieved", "ArenaLeagueTwoAchieved", "ArenaLeagueOneAchieved"], analytics.Milestones);
    }

    static void SetConsent(bool isAgreed) => ServiceManager.GetService<SDKConsentService>().SetUserHasAllowedToTrack(SDKIdentifier.AttributionSDK, isAgreed);

    void WinStages(params ReadOnlySpan<int> levels)
    {
        foreach (var level in levels)
        {
            // Stages count from 0, so level 50 is stage 49. Skipping there first means that only
            // this one has to be completed.
            Game.Raids.MainRaid.SkipTo(level - 1);
            Game.Raids.MainRaid.CompleteStage(level - 1);
        }
    }

    void ResetAfterStages(params ReadOnlySpan<int> levels)
    {
        foreach (var level in levels)
        {
            Game.Raids.MainRaid.SkipTo(level - 1);
            Game.Reset.Perform();
        }
    }

    void BuyTicket(Currency ticket)
    {
        // With no tickets left, removing one opens the conversion popup, and converting there buys
        // the ticket. The cast fails if another screen is on top.
        Game.Currencies[ticket] = 0;
        Game.Currencies.Remove(ticket, 1);
        ((CurrencyConversionPopupUI.VM)session.Views.GetTop()!).Convert();
    }

    void FinishTavernMissions()
    {
        // Missions need minions that their slots accept, so the player gets all of them at the
        // highest level.
        Cheats.GainAllMinionsAtMaxLvl();
        HashSet<TimeSpan> done = [];
        while (done.Count < 3)
        {
            // The list is copied first, because done grows and missions are claimed inside the
            // loop. Two missions of the same duration can therefore both be in it.
            foreach (var mission in Game.Tavern.Missions.Where(mission => !done.Contains(mission.Duration)).ToList())
            {
                foreach (var slot in mission.Slots)
                {
                    // Minions already in the party are left out, so that none fills two slots. If
                    // no minion fits, the slot stays empty.
                    var worker = Game.Avatars.AllAvatars.FirstOrDefault(minion =>
                        minion.IsAvailable && slot.Accepts(minion) && !mission.Party.Contains(minion));
                    if (worker is not null)
                        slot.AddAvatar(worker);
                }
                mission.Start();
                mission.Finish();
                // The order matters: an unfinished mission must not mark its duration as done. Of
                // two finished missions with the same duration, only the first is claimed.
                if (!mission.IsFinished || !done.Add(mission.Duration))
                    continue;
                mission.Claim();
            }
            // Brings new missions for the durations that are still missing.
            Game.Tavern.Refresh();
        }
    }

    void ReachGuildMilestones()
    {
        player.CreateGuild();
        session.Run(Game.Guilds.PayForDonationAsync(100_000));
        // Buying a level can make others available, so the list is read again until it is empty. A
        // purchase that fails ends the test here instead of repeating forever.
        while (player.Guild.GetCurrentAvailableImprovementLevels().FirstOrDefault() is { } level)
            Assert.Equal(GuildResult.Done, session.Run(Game.Guilds.BuyImprovementLevelAsync(level)));
        session.WaitUntil(() => player.Chat.IsConnected);
        session.Run(player.Chat.SendChatMessage("Good evening."));
        session.WaitUntil(() => player.Quests.CurrentGuildQuest is not null);
        // A single step in the first task is enough to count as taking part in the quest.
        player.TrackStatistic(player.Quests.CurrentGuildQuest!.Tasks[0].TrackedStatistic, 1);
        // The kills below belong to the current fight, so the wait for the boss has to be over
        // first.
        session.Run(Game.Guilds.SkipWaitingForBoss());
        foreach (var kills in (int[])[3, 10])
            session.Run(Game.Guilds.SendBossKillResult(kills, player.Guild.BossFight!.FightNr));
        session.Run(Cheats.SkipCurrentBoss());
    }

    sealed record Setup(AnalyticsSettings Analytics) : ITrackerSetup
    {
        public string AnalyticsAppToken => "game";

        /// <summary>
        /// With a secret, requests are signed; its first number appears as the secret_id in the
        /// Authorization header.
        /// </summary>
        public IReadOnlyList<long> AnalyticsAppSecret => [1, 2, 3, 4, 5];

        public string? UserId => "17";

        public int GameId => 7;
    }
}
