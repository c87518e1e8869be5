namespace Brindlefog.Utilities;

public static partial class MathUtilities
{
    /// <summary>
    /// Shuffles the numbers from 0 up to a length without a list of them. For large lengths the multiplication may overflow; some results
    /// are negative then.
    /// </summary>
    public sealed class Permutation
    {
        readonly int offset;
        readonly int factor;
        readonly int length;
        readonly Lazy<int[]> sequence;

        public Permutation(int length, RandomSequence sequence)
        {
            this.length = length;
            offset = sequence.Range(0, length - 1);
            // This always ends, because the length minus 1 has no common factor with the length.
            do
                factor = sequence.Range(length > 4 ? 3 : 1, length);
            while (GetGreatestCommonFactor(factor, length) != 1);
            this.sequence = new(() => Shuffle(length, sequence));
        }

        public int GetPermutatedIndex(int i) => unchecked(factor * (i + offset)) % length;

        /// <summary>Shuffles better, but creates a list at the first call.</summary>
        public int GetPermutatedIndexAlt(int i) => sequence.Value[i];

        static int[] Shuffle(int length, RandomSequence sequence)
        {
            int[] numbers = [.. Enumerable.Range(0, length)];
            for (var i = 0; i < length; i++)
                Swap(ref numbers[i], ref numbers[sequence.Range(0, length)]);
            return numbers;
        }
    }
}
