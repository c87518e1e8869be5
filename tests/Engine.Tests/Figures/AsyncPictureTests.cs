/*
 * Loads a finished task and then a failed one: a single Get throws the error, and the next returns
 * the old value without requesting a redraw.
 */
namespace Engine.Tests;

public class AsyncPictureTests
{
    [Fact]
    public void A_failed_picture_throws_only_once_and_the_previous_one_stays()
    {
        var picture = new AsyncPicture<string>();
        picture.Load(1, Task.FromResult("old"));
        Assert.Equal("old", picture.Get(waits: false));
        picture.Load(2, Task.FromException<string>(new IOException()));
        Assert.Throws<IOException>(() => picture.Get(waits: false));
        Assert.Equal("old", picture.Get(waits: false));
        Assert.False(picture.NeedsRedraw);
    }
}
