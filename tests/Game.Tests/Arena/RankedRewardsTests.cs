/*
 * Checks how ranks are turned into text and rewards: in the rows of the reward list, in the rank
 * groups of a leaderboard, and for a player who has no rank yet.
 */
namespace Brindlefog.Tests;

public class RankedRewardsTests
{
    [Fact]
    public void Each_row_of_the_reward_list_begins_at_the_rank_after_the_previous_row()
    {
        var game = new TestGame();
        var reward = new RewardConfig
        {
            CurrencyBoni = [new(Currency.Gold, 100)],
            AvatarBoni = [new(Rarity.All, AvatarFaction.All, AvatarType.All, 5), new(Rarity.Rare, AvatarFaction.Undead, AvatarType.All, 5, shardId: 3)],
            ArtefactBoni = [new(Rarity.Epic, 1)],
            AdFreeBoni = [new(-1), new(3600)],
        };
        var dialog = new RankedEventRewardListDialog.VM(
            "Gold", new[] { 1, 2, 3, 10, -1 }.Select(rank => new RankedEventReward(rank, reward)), game.Avatars, game.Views);
        // Each reward names only its last rank, so a row starts one after the previous: 3 is
        // followed by "4 - 10". The rank -1 leaves the last row open, shown with its first rank,
        // 11.
        Assert.Equal(["1", "2", "3", "4 - 10", "> 11"], dialog.EntryVMs.Select(line => line.RankString));

        // The dialog can show every kind of reward.
        using var stage = new TestStage();
        var view = new RankedEventRewardListDialog { PinnedTo = Anchors.Fill };
        view.Setup(dialog);
        stage.Show(view);
    }

    /// <summary>
    /// A last rank of 0 or -1 makes the group open-ended, so it contains even the largest rank. An
    /// own rank of -1 belongs to no group, not even the open one.
    /// </summary>
    [Theory]
    [InlineData(4, 10, 10, "4-10", true)]
    [InlineData(4, 10, 11, "4-10", false)]
    [InlineData(1, 1, 1, "1", true)]
    [InlineData(11, 0, int.MaxValue, ">11", true)]
    [InlineData(11, -1, -1, ">11", false)]
    public void A_rank_group_shows_its_range_and_whether_it_contains_the_players_rank(int first, int last, int own, string text, bool isOwn)
    {
        var group = new EventRaidLeaderboardGroup.VM(0, first, last, own);
        Assert.Equal((text, isOwn), (group.RankText, group.IsOwnRankGroup));
    }

    /// <summary>New entries have the rank 0 or -1.</summary>
    [Theory]
    [InlineData(-1, "?", -1)]
    [InlineData(0, "?", -1)]
    [InlineData(1, "1", 1)]
    [InlineData(4, "4", 10)]
    public void A_player_without_a_rank_is_offered_the_reward_for_the_last_ranks(int rank, string shown, int bracket)
    {
        var arena = new TestGame().Features.Arena;
        var entry = new ArenaEntry("7", null, IsOwnEntry: true, "", rank, Index: -1, Score: 0, LeagueOnServer: 2);
        Assert.Equal(shown, new LeaderboardEntryUI.VM(entry, 1).RankText);
        // Rank 4 falls into the bracket that ends at 10, while 0 and -1 get the open bracket -1.
        Assert.Equal(bracket, arena.EventRewardForLeagueAndRank(2, rank)!.Rank);
    }
}
