/*
 * Tests how caches that share one ImageCacheBudget lose their images when its memory is full. Time
 * comes from a Clock that the tests set by hand, so "recently drawn" does not depend on how fast
 * they run. Show forces an image to be created, while a Find without atOnce just reveals whether
 * one is there.
 */
namespace Engine.Tests;

public sealed class ImageCacheBudgetTests
{
    const int Side = 10;

    sealed class Clock : TimeProvider
    {
        public long Seconds { get; set; }

        /// <summary>
        /// With one tick per second, timestamps are plain seconds.
        /// </summary>
        public override long TimestampFrequency => 1;

        public override long GetTimestamp() => Seconds;
    }

    [Fact]
    public void When_memory_is_full_images_that_were_not_drawn_recently_are_evicted()
    {
        var clock = new Clock();
        var budget = new ImageCacheBudget(maxBytes: 4 * 4 * Side * Side, clock);
        var images = Enumerable.Range(0, 9).Select(_ => CreateRed(budget)).ToArray();

        // Memory holds four images, but visible ones are never evicted.
        foreach (var image in images[..8])
            Assert.NotNull(Show(image));
        Assert.Equal(8, images.Count(IsCached));

        // A minute later the first eight images no longer count as recently drawn. Showing image 0
        // again renews it, so it survives the eviction that image 8 causes.
        clock.Seconds = 60;
        var visible = Show(images[0]);
        Assert.NotNull(Show(images[8]));
        Assert.Same(visible, Show(images[0]));
        // An eviction frees a quarter of the memory, so three images are left.
        Assert.Equal([0, 7, 8], Enumerable.Range(0, 9).Where(index => IsCached(images[index])));

        // Asking only once never creates an image.
        static bool IsCached(SizedImageCache images) => images.Find(Side, Side) is not null;
    }

    [Fact]
    public void An_image_is_not_evicted_while_it_is_being_drawn()
    {
        var clock = new Clock();
        var budget = new ImageCacheBudget(maxBytes: 4 * Side * Side, clock);
        var (drawn, other) = (CreateRed(budget), CreateRed(budget));
        using (drawn.AcquireLock())
        {
            var image = Show(drawn)!;
            clock.Seconds = 60;
            // The lock is held by this thread, so the competing image has to come from another.
            // The time limit turns a deadlock into a failure.
            var thread = new Thread(() => Show(other));
            thread.Start();
            Assert.True(thread.Join(TimeSpan.FromMinutes(2)));
            // SkiaSharp sets the handle of a disposed object to zero.
            Assert.NotEqual(0, image.Handle);
        }
    }

    static SizedImageCache CreateRed(ImageCacheBudget budget) => new(Picture.Compose(new(Side), static canvas => canvas.Clear(SKColors.Red)), budget);

    static SKImage? Show(SizedImageCache images) => images.Find(Side, Side, atOnce: true);
}
