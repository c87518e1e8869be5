namespace Brindlefog.Tests;

public sealed class ReminderTests
{
    static readonly Dictionary<string, Func<Features, IReminderSource>> sources = new()
    {
        ["newcomer"] = _ => new ComeBackReminders(() => false),
        ["regular"] = _ => new ComeBackReminders(() => true),
        ["arena"] = game => new ArenaReminders(game.Arena, game.MapUnlocks),
        ["films"] = game => new AdFreeReminders(game.Ads),
        ["no films"] = game => new AdFreeReminders(WithoutAds(game)),
        ["event"] = game => new EventRaidReminders(game.Raids, game.MapUnlocks),
        ["mines"] = game => new DungeonReminders(WithEmptyFirstMine(game), game.MapUnlocks),
        ["quests"] = game => new QuestReminders(game.DailyQuests, game.WeeklyQuests, game.DailySpins, game.MapUnlocks),
        ["tavern"] = game => new TavernReminders(game.Tavern, game.MapUnlocks),
        ["guild"] = game => new GuildQuestReminders(game.Guilds),
    };

    /// <summary>Notifications for a player who leaves at ten on a Monday morning, each with its delay in hours.</summary>
    [Theory]
    [InlineData("newcomer", 1, "Tonka Is Waiting 0.25; Tonka Is Waiting 1; Tonka Is Waiting 24; Tonka Is Waiting 2880; Tonka Is Waiting 120")]
    [InlineData("regular", 150, "It Is Quiet Here 0.25; It Is Quiet Here 1; It Is Quiet Here 24; It Is Quiet Here 2880; It Is Quiet Here 120")]
    [InlineData("arena", 1, "")]
    [InlineData("arena", 150, "The Season Is Ending 74; A New Arena Season 110")]
    [InlineData("films", 150, "The Ads Are Back 2")]
    [InlineData("no films", 150, "")]
    [InlineData("event", 1, "")]
    [InlineData("event", 150, "A New Event Raid 62")]
    [InlineData("mines", 150, "Gold Mine: Full to the Roof 8")]
    [InlineData("quests", 1, "")]
    [InlineData("quests", 150, "Five Hours Left 9; New Daily Quests 21; The Weekly Quest Is Over 160")]
    [InlineData("tavern", 1, "")]
    [InlineData("tavern", 150, "New Notes on the Wall 14")]
    [InlineData("guild", 150, "")]
    public void Each_feature_provides_the_expected_reminders_for_an_absent_player(string source, int stage, string told)
    {
        var clock = new ManualClock();
        var game = new TestGame(clock: clock).Features;
        game.Raids.MainRaid.SkipTo(stage);
        game.Ads.ExtendAdsFreeExpirationDate(7200);
        game.Update(1);

        var reminders = sources[source](game).GetReminders().Where(reminder => reminder.Delay > 0);
        Assert.Equal(told, string.Join("; ", reminders.Select(reminder => FormattableString.Invariant($"{reminder.Title} {reminder.Delay / 3600:0.##}"))));
    }

    static Ads WithoutAds(Features game)
    {
        game.Ads.ExtendAdsFreeExpirationDate(-1);
        return game.Ads;
    }

    static Dungeon WithEmptyFirstMine(Features game)
    {
        var mine = game.Dungeon.Buildings[0];
        mine.IncreaseUnlockProgress(mine.RemainingUnlocks);
        mine.Collect();
        return game.Dungeon;
    }
}
