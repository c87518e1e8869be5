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
        readonly Lazy<int[]> shuffledNumbers;

        public Permutation(int length, RandomSequence random)
        {
            this.length = length;
            offset = random.Range(0, length - 1);
            // Factors below 3 would hardly shuffle, but a short length may have no others. The loop always ends, because the length minus 1
            // has no common factor with the length.
            do
                factor = random.Range(length > 4 ? 3 : 1, length);
            while (GetGreatestCommonFactor(factor, length) != 1);
            shuffledNumbers = new(() => Shuffle(length, random));
        }

        public int GetPermutatedIndex(int i) => unchecked(factor * (i + offset)) % length;

        /// <summary>Shuffles better, but creates a list at the first call.</summary>
        public int GetPermutatedIndexAlt(int i) => shuffledNumbers.Value[i];

        static int[] Shuffle(int length, RandomSequence random)
        {
            int[] numbers = [.. Enumerable.Range(0, length)];
            for (var i = 0; i < length; i++)
                Swap(ref numbers[i], ref numbers[random.Range(0, length)]);
            return numbers;
        }
    }
}
