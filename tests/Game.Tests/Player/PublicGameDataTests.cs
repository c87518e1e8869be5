namespace Brindlefog.Tests;

public class PublicGameDataTests
{
    [Fact]
    public void Totals_of_other_versions_are_read_as_far_as_they_are_known()
    {
        var seen = JsonSerializer.Default.Deserialize<PublicGameData>(
            """{"stats":{"KiledMinion":3000000000,"WonChessGame":3,"26":5,"UseTrap":1.5,"Evaded":"many"}}""")!;
        seen.TrackStatistic(StatisticType.KiledMinion, 2);
        seen.TrackStatistic(StatisticType.UseTrap, 1);
        Assert.EndsWith(
            """
            "stats":{"KiledMinion":3000000002,"UseTrap":1}}
            """,
            JsonSerializer.Default.Serialize(seen));
    }
}
