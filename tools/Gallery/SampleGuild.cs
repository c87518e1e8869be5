/*
 * Puts a made-up guild into a GuildService. Join first builds the members and the guild and hands
 * them over with TakeOver; after that it can advance the quest and fill the chat, which both need
 * the guild in place. Members are addressed by position: the player is 0 and the others follow
 * from 1, with that number as their id.
 */
using Brindlefog.Guilds;

namespace Gallery;

/// <summary>A guild in the middle of its life: a quest half done, a boss half beaten, and something to talk about.</summary>
static class SampleGuild
{
    static readonly (string Name, int Picture, int Donated, int Wins, double Hours)[] others =
    [
        ("Lady Crumbworth", 3, 260, 31, .5),
        ("Professor Gravy", 7, 145, 12, 5),
        ("Old Button", 11, 0, 4, 30),
        ("Madam Puddle", 5, 75, 0, 80),
        ("Sir Wobble", 9, 20, 9, 1),
        ("Captain Noodle", 2, 310, 44, 20),
    ];

    /// <summary>
    /// Member 0 is the player and member n is others[n - 1], so reordering the others changes who
    /// says what.
    /// </summary>
    static readonly (int Member, string Text)[] evening =
    [
        (1, "Who left a boot in the soup?"),
        (2, "That was the soup."),
        (0, "I liked it."),
        (6, "The boss is awake. He asked for breakfast, and then for us."),
        (1, "Give him the boot."),
    ];

    /// <summary>
    /// The boss value is the hours until the time given to the boss fight; null means no fight.
    /// Returns the service that was passed in.
    /// </summary>
    public static GuildService Join(GuildService guilds, bool isAdmin, double? boss)
    {
        var now = DateTime.UtcNow;
        var bosses = ShippedConfiguration.Whole.Bosses.Bosses;
        var player = Member(guilds.UserId, new() { Name = "Soggy Turnip", ProfilePicture = 1 }, isAdmin, 0, 120, 17);
        // The first of the others leads when the player doesn't, so the guild has one admin either
        // way.
        var members = others.Select((other, index) => Member(
            $"{index + 1}", new() { Name = other.Name, ProfilePicture = other.Picture }, index == 0 && !isAdmin, other.Hours, other.Donated, other.Wins));
        // The second purchase belongs to the boss fight and is cut off below when there is none.
        GuildImprovementPurchase[] bought = [new(new(GuildImprovements.QuestRewards, 0), now, 1), new(new(GuildImprovements.BossFights, 0), now, 1)];

        guilds.TakeOver(new(
            new(
                "sample", "SevenSpoons", now.AddDays(-40), new("We eat first and ask later.", new(1, 2, 1, 3, 4, 5)), guilds.UserId, 3150, 8, [player, .. members], 430,
                bought[..(boss is null ? 1 : 2)], boss is { } hours ? new(now.AddHours(hours), bosses[0].Id, 3, bosses[0].KillsRequired * 3 / 5) : null),
            ShippedConfiguration.Whole.Guilds,
            () => DateTime.UtcNow));
        // Gives the tasks falling progress: full, three quarters, half, a quarter, then nothing.
        // All of it is credited to member 1.
        foreach (var (index, task) in guilds.QuestService.CurrentGuildQuest!.Tasks.Index())
            task.IncrementTrackedScore("1", task.RequiredScore * (4 - index) / 4);
        foreach (var (index, (member, text)) in evening.Index())
        {
            guilds.ChatService.Messages.Add(new()
            {
                MessageID = $"{index}",
                UserID = member == 0 ? guilds.UserId : $"{member}",
                Message = text,
                UserProfile = guilds.MyGuild!.Members[member].Profile,
                CreatedAt = now.AddMinutes((index - evening.Length) * 7),
            });
        }
        return guilds;

        // No donation gives an empty list rather than an entry of 0.
        GuildMember Member(string id, PublicProfileData profile, bool leads, double hours, int donated, int wins) => new(
            id, profile, leads ? GuildMemberRole.Admin : GuildMemberRole.Member, now.AddHours(-hours), now.AddDays(-30),
            donated == 0 ? [] : [new(donated, now)], wins, wins * 3);
    }
}
