/*
 * Checks products at the limits of their types: an overflow gives the nearest limit instead of
 * wrapping around or becoming infinite, and other products stay as they are. MultiplyFloored also
 * has to keep all digits of a long when the factor is a float.
 */
namespace Brindlefog.Tests;

public class OverflowUtilityTests
{
    [Theory]
    [InlineData(2.5f, 4, 10)]
    [InlineData(16_385.3f, 1.1f, 16_385.3f * 1.1f)]
    [InlineData(7_000_000.5f, 3.3f, 7_000_000.5f * 3.3f)]
    [InlineData(12, 0, 0)]
    [InlineData(3e38f, 2, float.MaxValue)]
    [InlineData(-3e38f, 2, float.MinValue)]
    [InlineData(-3e38f, -2, float.MaxValue)]
    public void Float_products_are_clamped_only_if_they_overflow(float value, float factor, float product) =>
        Assert.Equal(product, OverflowUtility.MultiplyOverflowSafe(value, factor));

    /// <summary>
    /// The negation of int.MinValue is 2,147,483,648, one more than int can hold.
    /// </summary>
    [Theory]
    [InlineData(-7, 3, -21)]
    [InlineData(5, 0, 0)]
    [InlineData(100_000, 100_000, int.MaxValue)]
    [InlineData(-100_000, 100_000, int.MinValue)]
    [InlineData(int.MinValue, -1, int.MaxValue)]
    public void Integer_products_are_clamped_only_if_they_overflow(int value, int factor, int product) =>
        Assert.Equal(product, OverflowUtility.MultiplyOverflowSafe(value, factor));

    /// <summary>
    /// The factor counts as the decimal number it is written as: the float nearest to 1.15 is
    /// slightly smaller, and its exact product with 100 would be rounded down to 114. A calculation
    /// in float would also turn 123,456,789 into 123,456,792.
    /// </summary>
    [Theory]
    [InlineData(123_456_789, 1f, 123_456_789)]
    [InlineData(100, 1.15f, 115)]
    [InlineData(3, 1.5f, 4)]
    [InlineData(5_000_000_000_000_001, 20.98f, 104_900_000_000_000_020)]
    [InlineData(long.MaxValue, 3e30f, long.MaxValue)]
    public void Products_are_exact_and_rounded_down(long amount, float factor, long product) =>
        Assert.Equal(product, OverflowUtility.MultiplyFloored(amount, factor));
}
