namespace Brindlefog.Utilities;

public static partial class MathUtilities
{
    /// <summary>
    /// Shuffles the numbers from 0 up to a length without a list of them. For large lengths the multiplication may overflow; some results
    /// are negative then.
    /// </summary>
    public sealed class Permutation
    {
        readonly int init;
        readonly int mul;
        readonly int len;
        readonly Lazy<int[]> sequence;

        public Permutation(int len, RandomSequence sequence)
        {
            this.len = len;
            init = sequence.Range(0, len - 1);
            // This always ends, because the length minus 1 has no common factor with the length.
            do
                mul = sequence.Range(len > 4 ? 3 : 1, len);
            while (GetGreatestCommonFactor(mul, len) != 1);
            this.sequence = new(() => Shuffle(len, sequence));
        }

        public int GetPermutatedIndex(int i) => unchecked(mul * (i + init)) % len;

        /// <summary>Shuffles better, but creates a list at the first call.</summary>
        public int GetPermutatedIndexAlt(int i) => sequence.Value[i];

        static int[] Shuffle(int len, RandomSequence sequence)
        {
            int[] numbers = [.. Enumerable.Range(0, len)];
            for (var i = 0; i < len; i++)
                Swap(ref numbers[i], ref numbers[sequence.Range(0, len)]);
            return numbers;
        }
    }
}
