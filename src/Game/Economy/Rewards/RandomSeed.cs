namespace Brindlefog;

/// <summary>Creates seeds for draws that happen later and must always give the same result.</summary>
static class RandomSeed
{
    public static int Next() => RandomGenerator.Shared.Range(int.MinValue, int.MaxValue);
}
