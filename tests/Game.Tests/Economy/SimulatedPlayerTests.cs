/*
 * Plays two games with seed 1 up to 1800 and compares their records in order, so chance from
 * outside the seed would show as a difference.
 */
using Brindlefog.Balance;

namespace Brindlefog.Tests;

/// <summary>The player of <c>tools/Balance</c>.</summary>
public class SimulatedPlayerTests
{
    [Fact]
    public void A_simulated_player_repeats_his_game_with_the_same_seed()
    {
        Assert.Equal(Play(), Play());

        static List<(int Stage, double Time)> Play()
        {
            var player = new Player(ShippedConfiguration.Shared, seed: 1);
            player.PlayUntil(1800);
            return player.Records;
        }
    }
}
