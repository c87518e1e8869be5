namespace Gallery;

/// <summary>Draws an entry into a file, without a window.</summary>
static class Photographer
{
    public static void Save(Entry entry, string file, SKSizeI size, double after)
    {
        Figures.Library.WaitsForPictures = true;
        using var stage = new TestStage(size.Width, size.Height);
        var shown = stage.Show(entry.Create());
        entry.Use(stage, shown);
        stage.Wait(after);
        stage.SavePicture(file);
    }
}
