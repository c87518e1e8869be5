/*
 * Pins down the numbers that a seed produces and the limits of Range and Value. The seeds are
 * fixed, so a failure can be repeated.
 */
namespace Engine.Tests;

public class RandomGeneratorTests
{
    [Fact]
    public void The_same_seed_gives_the_same_numbers_in_every_release()
    {
        var random = new RandomGenerator(420);
        var numbers = Enumerable.Range(0, 6).Select(_ => random.Range(0, 1_000_000)).ToArray();
        Assert.Equal([321984, 75794, 90834, 490920, 821489, 911734], numbers);
    }

    [Fact]
    public void Random_numbers_cover_their_whole_range_and_never_leave_it()
    {
        var random = new RandomGenerator(1);
        var dice = Enumerable.Range(0, 1000).Select(_ => random.Range(1, 7)).ToHashSet();
        Assert.Equal([1, 2, 3, 4, 5, 6], dice.Order());
        Assert.Equal(5, random.Range(5, 5));
        // The range is wider than int.MaxValue, so computing its width as an int would overflow.
        // About a quarter of its numbers lie below the limit.
        Assert.Contains(Enumerable.Range(0, 100), _ => random.Range(int.MinValue, int.MaxValue) < -1_000_000_000);
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(random.Value(), 0f, 1f));
    }
}
