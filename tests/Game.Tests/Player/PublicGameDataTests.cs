/*
 * Checks that statistics which can't be read are dropped while valid ones keep counting.
 */
namespace Brindlefog.Tests;

public class PublicGameDataTests
{
    [Fact]
    public void Unknown_and_invalid_statistics_of_other_versions_are_ignored()
    {
        var data = JsonSerializer.Default.Deserialize<PublicGameData>(
            """{"stats":{"KiledMinion":3000000000,"WonChessGame":3,"26":5,"UseTrap":1.5,"Evaded":"many"}}""")!;
        // 3,000,000,000 exceeds a 32-bit integer, and adding 2 must stay exact. UseTrap restarts
        // from zero because 1.5 was ignored.
        data.TrackStatistic(StatisticType.KiledMinion, 2);
        data.TrackStatistic(StatisticType.UseTrap, 1);
        Assert.EndsWith(
            """
            "stats":{"KiledMinion":3000000002,"UseTrap":1}}
            """,
            JsonSerializer.Default.Serialize(data));
    }
}
