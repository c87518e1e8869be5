using Gallery;

namespace Brindlefog.Tests;

public class GalleryTests
{
    public static TheoryData<string> Names => [.. Entry.FindAll().Select(entry => entry.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Everything_in_the_gallery_can_be_shown_in_windows_of_any_shape(string name)
    {
        var entry = Entry.FindAll().Single(entry => entry.Name == name);
        using var stage = new TestStage(640, 360);
        var shown = stage.Show(entry.Create());
        entry.Use(stage, shown);
        stage.Wait(.1);
        stage.Window.Resize(320, 240);
        stage.Wait(.1);
        using var picture = stage.Picture();
        Assert.Equal(320, picture.Width);
    }
}
