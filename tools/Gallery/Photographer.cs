namespace Gallery;

/// <summary>Draws an entry into a file, without a window.</summary>
static class Photographer
{
    public static void Save(Entry entry, string file, SKSizeI size, double after)
    {
        Figures.Library.WaitsForPictures = true;
        using var stage = new TestStage(size.Width, size.Height) { IsWatched = false };
        var shown = stage.Show(entry.Create());
        entry.Use(stage, shown);
        stage.Wait(after);
        stage.IsWatched = true;
        // What stands still is painted a little sharper from its third frame on.
        for (var i = 0; i < 2; i++)
            stage.Picture().Dispose();
        stage.SavePicture(file);
    }
}
