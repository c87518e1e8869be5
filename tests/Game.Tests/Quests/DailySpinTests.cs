namespace Brindlefog.Tests;

public class DailySpinTests
{
    readonly ManualClock clock = new();
    World world;

    public DailySpinTests()
    {
        world = new(clock: clock);
        world.Currencies.Set(new() { Spins = 6, Diamonds = 25 });
    }

    DailySpins Wheel => world.Features.DailySpins;

    public static TheoryData<int, int> Draws => new() { { 0, 0 }, { 249, 0 }, { 250, 1 }, { 499, 1 }, { 500, 2 }, { 999, 2 } };

    [Theory]
    [MemberData(nameof(Draws))]
    public void A_board_comes_as_often_as_its_chance_says(int draw, int board) =>
        Assert.Equal(board, new World(config: With(new(Currency.Gold, 1, 1), new(Currency.Soul, 1, 1), new(Currency.Diamond, 1, 2))).Features.DailySpins.BoardAt(draw));

    /// <summary>The game is closed while the wheel turns.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 10)]
    public void What_was_paid_is_won_once_however_the_turn_ends(int spins, int diamonds)
    {
        IReadOnlyList<int> boards = [];
        Wheel.Spin(spins, diamonds, landed => boards = landed);
        Assert.Equal((spins, 1), (boards.Count, world.Saves));

        world = world.Restart();
        Assert.Equal((6 - spins, 25 - diamonds, spins), (world.Currencies.Spins, world.Currencies.Diamonds, Wheel.SpinsUsed));
        var owned = world.Save.Currency.Clone();
        foreach (var board in boards)
            owned.Increment(Wheel.Rewards[board].Currency, Wheel.Rewards[board].Amount);
        RewardsTests.TakeAll(world);
        Assert.Equal($"{owned}", $"{world.Save.Currency}");
        world = world.Restart();
        RewardsTests.TakeAll(world);
        Assert.Equal($"{owned}", $"{world.Save.Currency}");
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 26)]
    public void Whoever_cannot_pay_for_all_of_it_pays_nothing(int spins, int diamonds)
    {
        IReadOnlyList<int>? boards = null;
        Wheel.Spin(spins, diamonds, landed => boards = landed);
        Assert.Equal((0, 6, 25, 0), (boards!.Count, world.Currencies.Spins, world.Currencies.Diamonds, world.Save.Rewards.CurrencyRewards.Count));
    }

    [Fact]
    public void Free_spins_come_after_their_rest_and_advertisements_in_bunches()
    {
        Wheel.ClaimFreeSpin();
        Wheel.ClaimFreeSpin();
        Assert.Equal((false, 240 * 60), (Wheel.CanCollectFreeSpin, Wheel.RemainingTimeTillNextFreeSpin));
        Wheel.ClaimAdSpin();
        Assert.Equal((false, 3), (Wheel.CanWatchAd, Wheel.NumberOfWatchableAds));
        Assert.Equal(2, world.Save.Rewards.CurrencyRewards.Sum(reward => reward.Spins));

        clock.Pass(TimeSpan.FromHours(4));
        world = world.Restart();
        Assert.Equal((true, true), (Wheel.CanCollectFreeSpin, Wheel.CanWatchAd));
        Wheel.ClaimAdSpin();
        Assert.Equal((true, 2), (Wheel.CanWatchAd, Wheel.NumberOfWatchableAds));
    }

    /// <summary>The clock was a year ahead and is corrected.</summary>
    [Fact]
    public void No_rest_is_longer_than_a_whole_one()
    {
        clock.Pass(TimeSpan.FromDays(365));
        Wheel.ClaimFreeSpin();
        Wheel.ClaimAdSpin();
        world = new(world.Save.Clone(), clock: new ManualClock());
        Assert.Equal((240 * 60, 240 * 60), (Wheel.RemainingTimeTillNextFreeSpin, Wheel.RemainingTimeTillNextAd));
    }

    static ConfigData With(params SpinReward[] boards) => ShippedConfiguration.Load(config =>
        config["dailySpin"]!["spinRewards"] = System.Text.Json.Nodes.JsonNode.Parse(JsonSerializer.Default.Serialize(boards)));
}
