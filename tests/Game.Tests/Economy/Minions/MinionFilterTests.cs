/*
 * Checks the filter bar above a list of minions: what a click on a type button does to the saved
 * filter, and which order each sort type gives. Both tests use the view model without a screen.
 */
namespace Brindlefog.Tests;

public class MinionFilterTests
{
    const AvatarType All = AvatarType.All, Melee = AvatarType.Melee, Ranged = AvatarType.Ranged, Tank = AvatarType.Tank;

    /// <summary>
    /// A click on the only selected type goes back to All, and from All it selects just that type.
    /// Otherwise it adds or removes the type, and a set that becomes complete equals All.
    /// </summary>
    [Theory]
    [InlineData(All, Melee, Melee)]
    [InlineData(Melee, Melee, All)]
    [InlineData(Melee, Ranged, Melee | Ranged)]
    [InlineData(Melee | Ranged, Melee, Ranged)]
    [InlineData(Melee | Ranged, Tank, All)]
    [InlineData(AvatarType.None, Tank, Tank)]
    public void Clicking_a_type_button_changes_the_saved_filter(AvatarType before, AvatarType clicked, AvatarType after)
    {
        var saved = new FilterData(SortType.Power, before, AvatarFaction.All);
        var filter = new MinionFilterUI.VM(saved);
        filter.ToggleAvatarType(clicked);
        Assert.Equal((after, after), (saved.FilterType, filter.ShownTypes));
    }

    [Fact]
    public void Each_sort_type_gives_the_expected_order_and_keeps_the_order_of_equal_minions()
    {
        var game = new TestGame();
        foreach (var (shard, shards) in new[] { (4, 30), (2, 60), (9, 30), (1, 4) })
            game.Gain(shard, shards);
        game.Avatars.AllAvatars.Single(avatar => avatar.ShardId == 9).UpgradeHealth(3);
        var filter = new MinionFilterUI.VM(new(SortType.Shards, All, AvatarFaction.All));
        // Minions 4 and 9 both have 30 shards and stay in the order in which they were gained.
        Assert.Equal([2, 4, 9, 1], Sorted(SortType.Shards));
        // The three health upgrades lift minion 9 to the top.
        Assert.Equal([9, 4, 2, 1], Sorted(SortType.Power));
        Assert.Equal([1, 2, 4, 9], Sorted(SortType.Index));
        Assert.Equal([4, 2, 9, 1], Sorted(SortType.Usability));

        int[] Sorted(SortType order)
        {
            // The filter is shared by the calls, so the sort type is set before every sort.
            filter.SortType = order;
            return [.. filter.FilterAndSort(game.Avatars.AllAvatars, avatar => avatar).Select(avatar => avatar.ShardId)];
        }
    }
}
