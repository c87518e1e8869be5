namespace Brindlefog.Utilities;

public static partial class MathUtilities
{
    /// <summary>Mixes the numbers from 0 up to a length without making a list of them. The product may wrap around; then some are negative.</summary>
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
            // The last number below the length has no factor in common with it, so that one is always found.
            do
                mul = sequence.Range(len > 4 ? 3 : 1, len);
            while (GetGreatestCommonFactor(mul, len) != 1);
            this.sequence = new(() => Shuffle(len, sequence));
        }

        public int GetPermutatedIndex(int i) => unchecked(mul * (i + init)) % len;

        /// <summary>Mixed better, by a list that is made the first time.</summary>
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
