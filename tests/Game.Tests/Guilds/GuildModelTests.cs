/*
 * Checks the rules of guilds, quests and rewards on objects built in memory, without a server.
 * Create builds a guild from the few values a test cares about, the shipped configuration and a
 * clock that stands still at now, so that limits counted in days can be tested exactly.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

public class GuildModelTests
{
    static readonly DateTime now = new(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>Bought improvements and their effects: extra members, reward factor, emblem collections, boss fights.</summary>
    [Theory]
    [InlineData("", 0, 1, "", false)]
    [InlineData("ImprovementMemberCount_0 ImprovementMemberCount_2 ImprovementMemberCount_1", 4, 1, "", false)]
    [InlineData("ImprovementMemberCount_99", 10, 1, "", false)]
    [InlineData("ImprovementOfOldTimes_3 ImprovementQuestRewards_1 ImprovementEmblem2_0", 0, 1.25f, "2", false)]
    [InlineData("ImprovementEmblem1_0 ImprovementEmblem2_0 ImprovementBossFights_0", 0, 1, "1 2", true)]
    public void Each_bought_improvement_has_its_effect_and_unknown_ones_have_none(string bought, int extraMembers, float factor, string emblems, bool hasBossFights)
    {
        // Without RemoveEmptyEntries the empty text would give one purchase with an empty name
        // instead of none.
        var guild = Create(bought: bought.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Assert.Equal(
            (extraMembers, factor, emblems, hasBossFights),
            (guild.BonusMembers, guild.QuestRewardModifier, string.Join(' ', guild.UnlockedEmblemCollection), guild.HasUnlockedBossFights));
    }

    /// <summary>
    /// A threshold belongs to the higher level: 399 points are level 0 and 400 are level 1. At
    /// level 10 there is no next level, which long.MaxValue expresses.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 400)]
    [InlineData(399, 0, 400)]
    [InlineData(400, 1, 1200)]
    [InlineData(50_000, 10, long.MaxValue)]
    public void Experience_points_determine_the_level_of_a_guild(long xp, int level, long next) =>
        Assert.Equal((level, next), (Create(xp).CurrentLevel, Create(xp).RequiredXP));

    /// <summary>Days since each member's last login, the admin first, and the next admin. Null if he stays.</summary>
    [Theory]
    [InlineData("13.9 0 0", null)]
    [InlineData("14 0 1", "2")]
    [InlineData("14 0 3.1", "1")]
    [InlineData("20 20 20", null)]
    public void An_inactive_admin_is_replaced_by_the_newest_active_member(string days, string? successor)
    {
        var daysSinceLogin = days.Split(' ').Select(text => double.Parse(text, System.Globalization.CultureInfo.InvariantCulture));
        // A higher index means a later joining date, so member 2 is the newest. He is passed over
        // when he has been away for 3.1 days, and member 1 follows. The admin keeps his role at
        // 13.9 days and loses it at 14.
        var guild = Create(members: [.. daysSinceLogin.Select((away, index) => new GuildMember(
            $"{index}", new(), index == 0 ? GuildMemberRole.Admin : GuildMemberRole.Member, now.AddDays(-away), now.AddDays(index - 30), [], 0, 0))]);
        // Null has two causes: in the first row the admin is still valid, in the last one nobody
        // is active enough to follow him.
        Assert.Equal(successor, guild.HasValidAdmin ? null : guild.FindNewAdmin()?.UserID);
    }

    [Fact]
    public void Progress_counts_for_the_first_unfinished_task_of_its_kind()
    {
        var quest = new GuildQuest<string>(new(1), new(0, null, [new(0, "SpinWheel", 5, ""), new(1, "UsePortal", 5, ""), new(2, "SpinWheel", 5, "")]));
        // Each step adds 3 and a task needs 5, so a task is finished by its second step (6). Steps
        // one and two go to task 0, the next two to task 2, and then no SpinWheel task is left.
        foreach (var expected in (int?[])[0, 0, 2, 2, null])
        {
            Assert.Equal(expected, quest.TaskFor("SpinWheel")?.TaskID);
            quest.TaskFor("SpinWheel")?.IncrementTrackedScore("1", 3);
        }
        // Nothing has counted for the UsePortal task between them.
        Assert.False(quest.IsFinished);
    }

    [Fact]
    public void Multiplied_rewards_are_rounded_to_the_nearest_whole_amount()
    {
        var reward = new RewardConfig { CurrencyBoni = [new(Currency.Gold, 3), new(Currency.Soul, 5)], PassBoni = [new([])] };
        var multiplied = reward.Multiply(1.5f);
        // 4.5 becomes 4 and 7.5 becomes 8, so halves go to the even neighbour.
        Assert.Equal([4, 8], multiplied.CurrencyBoni.Select(entry => entry.Amount));
        Assert.Single(multiplied.PassBoni);
    }

    /// <summary>
    /// The members default to an empty list, so a test that asks for an admin has to pass its own.
    /// </summary>
    static Guild Create(long xp = 0, string[]? bought = null, IReadOnlyList<GuildMember>? members = null) => new(
        new("g", "Spoons", now, new(null, null), CreatorId: "1", xp, CurrentQuestID: 1, members ?? [], DiamondBalance: 0,
            [.. (bought ?? []).Select(feature => new GuildImprovementPurchase(GuildImprovementId.FromFeatureId(feature), now, 1))], BossFight: null),
        ShippedConfiguration.Shared.Guilds,
        () => now);
}
