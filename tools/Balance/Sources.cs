/*
 * Walks up from the folder of the running program until one contains Brindlefog.slnx, and returns
 * its path.
 */
namespace Brindlefog.Balance;

/// <summary>Finds the repository, for reports that write content.</summary>
static class Sources
{
    public static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(Path.Combine(folder.FullName, "Brindlefog.slnx")))
            folder = folder.Parent;
        // Null here means that the root was passed without a match.
        return folder?.FullName ?? throw new InvalidOperationException(
            $"{AppContext.BaseDirectory} isn't in the repository, whose content this tool changes. Start it with dotnet run.");
    }
}
