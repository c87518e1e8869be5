/*
 * Multiplies an alpha of 200 by factors inside and outside 0 to 1.
 */
namespace Engine.Tests;

public class ColorExtensionsTests
{
    [Theory]
    [InlineData(.5f, 100)]
    [InlineData(1.3f, 200)]
    [InlineData(-.1f, 0)]
    public void MultiplyAlpha_clamps_its_factor_between_0_and_1(float alpha, byte expected) =>
        Assert.Equal(expected, SKColors.White.WithAlpha(200).MultiplyAlpha(alpha).Alpha);
}
