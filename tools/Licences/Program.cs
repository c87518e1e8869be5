/*
 * Writes a text file with the licence of each package that owns a file in a given list, plus the
 * licence of the font. Returns 2 if the arguments are wrong and 0 at the end.
 */
using Licences;

if (args is not [var list, var output])
{
    Console.Error.WriteLine("""
        Licences LIST FOLDER   writes the licences of third-party packages to the folder

        LIST is a text file with a path in each line. The licences are those of the packages that contain these files. Publishing the game
        runs this tool.
        """);
    return 2;
}

Directory.CreateDirectory(output);
var texts = Path.Combine(AppContext.BaseDirectory, "Texts");
// The package with the font has another licence than the font.
File.Copy(Path.Combine(texts, "Open Sans.txt"), Path.Combine(output, "Open Sans.txt"), overwrite: true);
// FindFolder gives null for a file outside of any package, and OfType drops it. Distinct leaves
// one folder for the many files of a package.
foreach (var folder in File.ReadLines(list).Select(Package.FindFolder).OfType<string>().Distinct())
{
    var package = new Package(folder);
    File.WriteAllText(Path.Combine(output, $"{package.Name}.txt"), package.FindLicence(texts));
}
return 0;
