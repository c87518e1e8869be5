/*
 * Checks the wheel of fortune: which segment a draw hits, what a spin costs and wins, and when
 * free spins and ad spins come back. The constructor gives each test a game with 6 spins and 25
 * diamonds on a clock that only the test moves. Tests act through `Wheel`, which reads the current
 * `game`, so it follows when a test replaces `game` by a restarted one. Rewards wait in the save
 * until they are taken, which is why tests compare balances after `RewardsTests.TakeAll`.
 */
namespace Brindlefog.Tests;

public class DailySpinTests
{
    readonly ManualClock clock = new();
    TestGame game;

    public DailySpinTests()
    {
        game = new(clock: clock);
        game.Currencies.Set(new() { Spins = 6, Diamonds = 25 });
    }

    DailySpins Wheel => game.Features.DailySpins;

    /// <param name="draw">A random number from 0 to 999.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(249, 0)]
    [InlineData(250, 1)]
    [InlineData(499, 1)]
    [InlineData(500, 2)]
    [InlineData(999, 2)]
    public void Each_wheel_segment_is_drawn_with_its_configured_chance(int draw, int segment)
    {
        // The last numbers 1, 1 and 2 share the 1000 draws as 250, 250 and 500, so segment 1
        // begins at 250 and segment 2 at 500.
        game = new(config: CreateConfig(new(Currency.Gold, 1, 1), new(Currency.Soul, 1, 1), new(Currency.Diamond, 1, 2)));
        Assert.Equal(segment, Wheel.GetSegment(draw));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(5, 10)]
    public void A_spin_is_charged_and_rewarded_once_even_if_the_game_is_closed_while_the_wheel_turns(int spins, int diamonds)
    {
        IReadOnlyList<int> segments = [];
        Wheel.Spin(spins, diamonds, result => segments = result);
        // The result arrives during the call, and the game has been saved exactly once by then, so
        // closing it now loses nothing.
        Assert.Equal((spins, 1), (segments.Count, game.SaveCount));

        game = game.Restart();
        Assert.Equal((6 - spins, 25 - diamonds, spins), (game.Currencies.Spins, game.Currencies.Diamonds, Wheel.SpinsUsed));
        // A copy, because the expected rewards are added to it while the save itself must stay as
        // it is for the comparison.
        var owned = game.Save.Currency.Clone();
        foreach (var segment in segments)
            owned.Increment(Wheel.Rewards[segment].Currency, Wheel.Rewards[segment].Amount);
        RewardsTests.TakeAll(game);
        Assert.Equal($"{owned}", $"{game.Save.Currency}");
        // A second restart shows that rewards already taken do not come back from the save.
        game = game.Restart();
        RewardsTests.TakeAll(game);
        Assert.Equal($"{owned}", $"{game.Save.Currency}");
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 26)]
    public void A_spin_that_the_player_cannot_pay_in_full_costs_nothing_and_wins_nothing(int spins, int diamonds)
    {
        // Starts as null, so the test also fails if the callback is not called at all; a refused
        // spin must report an empty list.
        IReadOnlyList<int>? segments = null;
        Wheel.Spin(spins, diamonds, result => segments = result);
        Assert.Equal((0, 6, 25, 0), (segments!.Count, game.Currencies.Spins, game.Currencies.Diamonds, game.Save.Rewards.CurrencyRewards.Count));
    }

    [Fact]
    public void Free_spins_return_after_their_cooldown_and_ad_spins_return_in_batches()
    {
        Wheel.ClaimFreeSpin();
        // The second claim comes during the cooldown. Three claims therefore leave only 2 spins
        // among the rewards below.
        Wheel.ClaimFreeSpin();
        Assert.Equal((false, 240 * 60), (Wheel.CanCollectFreeSpin, Wheel.RemainingTimeTillNextFreeSpin));
        Wheel.ClaimAdSpin();
        Assert.Equal((false, 3), (Wheel.CanWatchAd, Wheel.NumberOfWatchableAds));
        Assert.Equal(2, game.Save.Rewards.CurrencyRewards.Sum(reward => reward.Spins));

        // Four hours are exactly the 240 * 60 seconds of the cooldown. The next ad then leaves 2
        // of the batch, and these need no further wait.
        clock.Advance(TimeSpan.FromHours(4));
        game = game.Restart();
        Assert.Equal((true, true), (Wheel.CanCollectFreeSpin, Wheel.CanWatchAd));
        Wheel.ClaimAdSpin();
        Assert.Equal((true, 2), (Wheel.CanWatchAd, Wheel.NumberOfWatchableAds));
    }

    [Fact]
    public void No_spin_cooldown_exceeds_its_full_length_after_a_wrong_clock_is_corrected()
    {
        // The claims are stored with times a year ahead. Seen from the clock of the new game, the
        // wait would be a year and four hours if it were not limited to its full length.
        clock.Advance(TimeSpan.FromDays(365));
        Wheel.ClaimFreeSpin();
        Wheel.ClaimAdSpin();
        game = new(game.Save.Clone(), clock: new ManualClock());
        Assert.Equal((240 * 60, 240 * 60), (Wheel.RemainingTimeTillNextFreeSpin, Wheel.RemainingTimeTillNextAd));
    }

    /// <summary>
    /// Replaces only the segments in the shipped configuration, by way of JSON, so that everything
    /// else keeps its real values.
    /// </summary>
    static ConfigData CreateConfig(params SpinReward[] segments) => ShippedConfiguration.Load(config =>
        config["dailySpin"]!["spinRewards"] = System.Text.Json.Nodes.JsonNode.Parse(JsonSerializer.Default.Serialize(segments)));
}
