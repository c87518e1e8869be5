namespace Brindlefog.Balance;

/// <summary>The folder with the sources, for what is written back into the content.</summary>
static class Sources
{
    public static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(Path.Combine(folder.FullName, "Brindlefog.slnx")))
            folder = folder.Parent;
        return folder?.FullName ?? throw new InvalidOperationException("The tool doesn't lie below the sources.");
    }
}
