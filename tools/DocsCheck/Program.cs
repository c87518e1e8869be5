/*
 * Copies the repository's files to the given folder, then lets each page linked in the README
 * apply its edits there, in the order of the links. Only then does it check the mentions, build
 * the projects and run the commands, since all three can depend on files that the edits create or
 * change. Run throws a DocsException when a program fails, and the catch block turns it into a
 * message and exit code 1.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using DocsCheck;

// Follows the documentation literally, as a new developer would, to find examples that are outdated.

if (args is not [var folder] || !File.Exists("README.md"))
{
    Console.Error.WriteLine("""
        dotnet run --project tools/DocsCheck -- FOLDER

        Copies the repository to this new folder, makes all edits there that the pages in docs describe, and runs the commands of these
        pages. Start it in the folder of the repository.
        """);
    return 2;
}

try
{
    // With -z, git separates names by NUL and doesn't quote unusual characters. File.Exists drops
    // the empty text after the last NUL, and files that are in the index but deleted from disk.
    foreach (var file in Run(".", "git", "ls-files", "--cached", "--others", "--exclude-standard", "-z").Split('\0').Where(File.Exists))
    {
        var copy = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.Copy(file, copy, overwrite: true);
    }

    var pages = Regex.Matches(File.ReadAllText("README.md"), @"\((docs/[\w-]+\.md)\)").Select(link => new Page(link.Groups[1].Value)).ToList();
    foreach (var page in pages)
        page.ApplyEdits(folder);
    CheckMentions(pages);

    // No shell takes part, so the quotes around words have to be removed here.
    var commands = pages.SelectMany(page => page.Commands).Distinct()
        .Select(command => command.Split(' ').Select(word => word.Trim('\'')).ToArray()).ToList();
    // Building each project once up front allows the runs below to use --no-build.
    foreach (var project in commands.Select(command => command[Array.IndexOf(command, "--project") + 1]).Distinct())
        Run(folder, "dotnet", "build", "--nologo", "-v", "quiet", project);
    // The option goes right after the verb: "dotnet run --project X -- check" becomes "dotnet run
    // --no-build --project X -- check". After the "--" it would reach the program instead of
    // dotnet.
    foreach (var command in commands)
        Run(folder, command[0], [command[1], "--no-build", .. command[2..]]);
    return 0;
}
catch (DocsException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

// Checks that the files and identifiers that the pages mention exist.
void CheckMentions(List<Page> pages)
{
    // The path is searched along with the text, so names of files count as identifiers too.
    var identifiers = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .SelectMany(file => Regex.Matches(file + File.ReadAllText(file), @"\w+").Select(word => word.Value)).ToHashSet();
    var problems = pages
        .SelectMany(page => page.Mentions.Where(mention => !Exists(mention)).Select(mention => $"{page.Name}: there is no {mention}"))
        .ToList();
    if (problems.Count > 0)
        throw new DocsException(string.Join('\n', problems));

    // A mention with a slash, such as "docs/a.md", must exist as a path. In others, only words
    // with a capital first and a small letter later are looked up: "Figure.Pose(null)" needs
    // Figure and Pose, but not null.
    bool Exists(string mention) => Regex.IsMatch(mention, @"^[\w.-]+/[\w./-]*$")
        ? Path.Exists(Path.Combine(folder, mention))
        : Regex.Matches(mention, @"\b[A-Z]\w*[a-z]\w*").All(word => identifiers.Contains(word.Value));
}

static string Run(string workingDirectory, string program, params string[] arguments)
{
    Console.WriteLine($"{program} {string.Join(' ', arguments)}");
    var start = new ProcessStartInfo(program, arguments) { WorkingDirectory = workingDirectory, RedirectStandardOutput = true };
    using var process = Process.Start(start)!;
    // Reading comes before waiting, because a program that fills the pipe would otherwise block
    // and never exit.
    var output = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    return process.ExitCode == 0 ? output : throw new DocsException($"{output}\n{program} {string.Join(' ', arguments)} failed.");
}
