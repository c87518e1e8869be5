namespace Brindlefog.Balance;

static class ChanceExtension
{
    /// <summary>A whole number next to the value, so that the average comes out right.</summary>
    public static int Spread(this RandomGenerator chance, double value) => (int)value + (chance.Value() < value % 1 ? 1 : 0);
}
