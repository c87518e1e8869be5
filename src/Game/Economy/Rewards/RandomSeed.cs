namespace Brindlefog;

/// <summary>Seeds for what is drawn later and must then come out the same each time.</summary>
static class RandomSeed
{
    public static int Next() => RandomGenerator.Shared.Range(int.MinValue, int.MaxValue);
}
