namespace Brindlefog.Balance;

static class RandomRounding
{
    /// <summary>Rounds up or down at random, so that the average equals the value.</summary>
    public static int RoundRandomly(this RandomGenerator random, double value) => (int)value + (random.Value() < value % 1 ? 1 : 0);
}
