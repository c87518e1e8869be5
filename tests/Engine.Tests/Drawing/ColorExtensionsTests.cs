namespace Engine.Tests;

public class ColorExtensionsTests
{
    [Theory]
    [InlineData(.5f, 100)]
    [InlineData(1.3f, 200)]
    [InlineData(-.1f, 0)]
    public void A_fade_that_overshoots_stops_at_the_colours_own_opacity(float alpha, byte expected) =>
        Assert.Equal(expected, SKColors.White.WithAlpha(200).Faded(alpha).Alpha);
}
