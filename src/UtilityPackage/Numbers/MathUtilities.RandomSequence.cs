namespace Brindlefog.Utilities;

public static partial class MathUtilities
{
    /// <summary>Random numbers that repeat with the same seed.</summary>
    public sealed class RandomSequence(int? seed = null)
    {
        readonly Random random = seed is { } value ? new(value) : new();

        public float Range(float min, float max) => (float)(min + random.NextDouble() * (max - min));

        /// <summary>Up to, but not including, <paramref name="max"/>.</summary>
        public int Range(int min, int max) => random.Next(min, max);

        public float NextDouble() => random.NextSingle();
    }
}
