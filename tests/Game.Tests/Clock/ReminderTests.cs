/*
 * Tests which reminders each feature would send to a player who leaves now. Each case names a
 * source in the dictionary, which builds it from the features of a TestGame at the given stage.
 * The titles and delays are then joined into one line of text and compared.
 */
namespace Brindlefog.Tests;

public sealed class ReminderTests
{
    /// <summary>
    /// Looked up by name, because the arguments of an attribute must be constants and cannot hold a
    /// function.
    /// </summary>
    static readonly Dictionary<string, Func<Features, IReminderSource>> sources = new()
    {
        ["newcomer"] = _ => new ComeBackReminders(() => false),
        ["regular"] = _ => new ComeBackReminders(() => true),
        ["arena"] = features => new ArenaReminders(features.Arena, features.MapUnlocks),
        ["ad-free for two hours"] = features => new AdFreeReminders(features.Ads),
        ["ad-free for ever"] = features => new AdFreeReminders(WithoutAds(features)),
        ["event"] = features => new EventRaidReminders(features.Raids, features.MapUnlocks),
        ["mines"] = features => new DungeonReminders(WithEmptyFirstMine(features), features.MapUnlocks),
        ["quests"] = features => new QuestReminders(features.DailyQuests, features.WeeklyQuests, features.DailySpins, features.MapUnlocks),
        ["tavern"] = features => new TavernReminders(features.Tavern, features.MapUnlocks),
        ["guild"] = features => new GuildQuestReminders(features.Guilds),
    };

    /// <summary>Notifications for a player who leaves at ten on a Monday morning, each with its delay in hours.</summary>
    [Theory]
    [InlineData("newcomer", 1, "Tonka Is Waiting 0.25; Tonka Is Waiting 1; Tonka Is Waiting 24; Tonka Is Waiting 2880; Tonka Is Waiting 120")]
    [InlineData("regular", 150, "It Is Quiet Here 0.25; It Is Quiet Here 1; It Is Quiet Here 24; It Is Quiet Here 2880; It Is Quiet Here 120")]
    [InlineData("arena", 1, "")]
    [InlineData("arena", 150, "The Season Is Ending 74; A New Arena Season 110")]
    [InlineData("ad-free for two hours", 150, "The Ads Are Back 2")]
    [InlineData("ad-free for ever", 150, "")]
    [InlineData("event", 1, "")]
    [InlineData("event", 150, "A New Event Raid 62")]
    [InlineData("mines", 150, "Gold Mine: Full to the Roof 8")]
    [InlineData("quests", 1, "")]
    [InlineData("quests", 150, "Five Hours Left 9; New Daily Quests 21; The Weekly Quest Is Over 160")]
    [InlineData("tavern", 1, "")]
    [InlineData("tavern", 150, "New Notes on the Wall 14")]
    [InlineData("guild", 150, "")]
    public void Each_feature_provides_the_expected_reminders_for_an_absent_player(string source, int stage, string expected)
    {
        var clock = new ManualClock();
        var features = new TestGame(clock: clock).Features;
        features.Raids.MainRaid.SkipTo(stage);
        // 7200 seconds are the two hours of the ad-free case.
        features.Ads.ExtendAdsFreeExpirationDate(7200);
        features.Update(1);

        // Sources may also return reminders whose time has passed. They are left out here, as
        // Notifications does not show them either.
        var reminders = sources[source](features).GetReminders().Where(reminder => reminder.Delay > 0);
        // The invariant culture keeps the decimal point the same on each computer. Two decimals of
        // an hour hide differences of a few seconds, such as the one second of the update.
        Assert.Equal(expected, string.Join("; ", reminders.Select(reminder => FormattableString.Invariant($"{reminder.Title} {reminder.Delay / 3600:0.##}"))));
    }

    static Ads WithoutAds(Features features)
    {
        // A duration of -1 means for ever. It overrides the two hours that the test has already
        // granted, so no end is left to remind of.
        features.Ads.ExtendAdsFreeExpirationDate(-1);
        return features.Ads;
    }

    static Dungeon WithEmptyFirstMine(Features features)
    {
        var mine = features.Dungeon.Buildings[0];
        mine.IncreaseUnlockProgress(mine.RemainingUnlocks);
        // Collecting empties the unlocked mine, so the reminder gives the full time it takes to
        // fill, 8 hours.
        mine.Collect();
        return features.Dungeon;
    }
}
