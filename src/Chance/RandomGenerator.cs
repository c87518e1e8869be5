namespace Engine;

/// <summary>
/// The game's random numbers: xoshiro128**, seeded by splitmix64. Implemented here because saved seeds must give the same item,
/// enemy and quest on every machine and in every release. Every draw advances the state by one step.
/// </summary>
public sealed class RandomGenerator
{
    [ThreadStatic] static RandomGenerator? shared;

    uint a, b, c, d;

    public RandomGenerator(int seed) => Seed(seed);

    public RandomGenerator(RandomState state) => State = state;

    /// <summary>One generator for each thread, so that parallel fights and tests don't disturb each other's seeds.</summary>
    public static RandomGenerator Shared => shared ??= new(Random.Shared.Next());

    public RandomState State
    {
        get => new(a, b, c, d);
        set => (a, b, c, d) = (value.A, value.B, value.C, value.D);
    }

    public void Seed(int seed)
    {
        var mixer = unchecked((ulong)seed);
        var first = Mix(ref mixer);
        var second = Mix(ref mixer);
        (a, b, c, d) = ((uint)first, (uint)(first >> 32), (uint)second, (uint)(second >> 32));
    }

    /// <summary>
    /// An integer from <paramref name="minimum"/> up to, but not including, <paramref name="end"/>; the minimum
    /// if the range is empty.
    /// </summary>
    public int Range(int minimum, int end)
    {
        var length = (long)end - minimum;
        var bits = Next();
        return length <= 0 ? minimum : (int)(minimum + (long)((bits * (ulong)length) >> 32));
    }

    /// <summary>From 0 to 1, both inclusive.</summary>
    public float Value() => (Next() >> 8) / (float)0xFFFFFF;

    /// <summary>From <paramref name="minimum"/> to <paramref name="maximum"/>, both inclusive.</summary>
    public float Range(float minimum, float maximum) => minimum + (maximum - minimum) * Value();

    /// <summary>Picks an entry by weight, or default if all weights are 0. Always takes exactly one draw.</summary>
    public T? Pick<T>(IReadOnlyList<T> entries, Func<T, int> weight)
    {
        var draw = Range(0, entries.Sum(weight));
        foreach (var entry in entries)
        {
            if (draw < weight(entry))
                return entry;
            draw -= weight(entry);
        }
        return default;
    }

    uint Next()
    {
        var result = BitOperations.RotateLeft(b * 5, 7) * 9;
        var shifted = b << 9;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= shifted;
        d = BitOperations.RotateLeft(d, 11);
        return result;
    }

    static ulong Mix(ref ulong state)
    {
        var z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
