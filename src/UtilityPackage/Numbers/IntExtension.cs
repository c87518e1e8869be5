/*
 * Counts the one bits including the sign bit, so -1 gives 32.
 */
namespace Brindlefog.Utilities;

public static class IntExtension
{
    public static int CountBits(this int number) => BitOperations.PopCount((uint)number);
}
