using System.Diagnostics;
using System.Text.RegularExpressions;
using DocsCheck;

// Follows the documentation literally, as a new developer would, so that outdated examples are found at once.

if (args is not [var folder])
{
    Console.Error.WriteLine("DocsCheck FOLDER   copies the repository to a new folder, makes the edits of all pages of docs that the README links to, and runs their commands");
    return 2;
}

try
{
    foreach (var file in Run(".", "git", "ls-files", "--cached", "--others", "--exclude-standard", "-z").Split('\0').Where(File.Exists))
    {
        var copy = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.Copy(file, copy, overwrite: true);
    }

    var pages = Regex.Matches(File.ReadAllText("README.md"), @"\((docs/[\w-]+\.md)\)").Select(link => new Page(link.Groups[1].Value)).ToList();
    foreach (var page in pages)
        page.Follow(folder);
    CheckMentions(pages);

    var commands = pages.SelectMany(page => page.Commands).Distinct().Select(command => command.Split(' ').Select(word => word.Trim('\'')).ToArray()).ToList();
    foreach (var project in commands.Select(command => command[Array.IndexOf(command, "--project") + 1]).Distinct())
        Run(folder, "dotnet", "build", "--nologo", "-v", "quiet", project);
    foreach (var command in commands)
        Run(folder, command[0], [command[1], "--no-build", .. command[2..]]);
    return 0;
}
catch (DocsException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

// Checks the names of files and of code that a page mentions.
void CheckMentions(List<Page> pages)
{
    var words = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .SelectMany(file => Regex.Matches(file + File.ReadAllText(file), @"\w+").Select(word => word.Value)).ToHashSet();
    var unknown = pages.SelectMany(page => page.Mentions.Where(mention => !IsThere(mention)).Select(mention => $"{page.Name}: there is no {mention}")).ToList();
    if (unknown.Count > 0)
        throw new DocsException(string.Join('\n', unknown));

    bool IsThere(string mention) => Regex.IsMatch(mention, @"^[\w.-]+/[\w./-]*$")
        ? Path.Exists(Path.Combine(folder, mention))
        : Regex.Matches(mention, @"\b[A-Z]\w*[a-z]\w*").All(word => words.Contains(word.Value));
}

static string Run(string place, string program, params string[] words)
{
    Console.WriteLine($"{program} {string.Join(' ', words)}");
    using var process = Process.Start(new ProcessStartInfo(program, words) { WorkingDirectory = place, RedirectStandardOutput = true })!;
    var output = process.StandardOutput.ReadToEnd();
    process.WaitForExit();
    return process.ExitCode == 0 ? output : throw new DocsException($"{output}\n{program} {string.Join(' ', words)} failed.");
}
