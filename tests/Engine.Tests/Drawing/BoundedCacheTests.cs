namespace Engine.Tests;

public class BoundedCacheTests
{
    /// <summary>
    /// Otherwise the sheets of a large window would fill the memory. Their size is only known after they were rendered in the background.
    /// </summary>
    [Theory]
    [InlineData(1, 10)]
    [InlineData(20, 20)]
    public void The_cache_holds_fewer_items_if_each_takes_more_of_its_capacity(int weight, int expectedCreations)
    {
        var items = new BoundedCache<int, Task>(40, item => item.IsCompleted ? weight : 0);
        var creations = 0;
        for (var round = 0; round < 2; round++)
        {
            for (var key = 0; key < 10; key++)
            {
                var rendering = new TaskCompletionSource();
                items.Get(key, _ =>
                {
                    creations++;
                    return rendering.Task;
                });
                rendering.SetResult();
            }
        }
        Assert.Equal(expectedCreations, creations);
    }
}
