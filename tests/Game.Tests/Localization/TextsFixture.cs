using System.Globalization;
using System.Runtime.CompilerServices;

namespace Brindlefog.Tests;

/// <summary>
/// All tests of the game find its texts in English. A class that needs others belongs to this collection, which runs
/// alone, and leaves English behind.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class TextsFixture : ICollectionFixture<TextsFixture>, IDisposable
{
    public const string Name = "Texts";

    [ModuleInitializer]
    internal static void UseEnglish()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        new Localizer(Shipped(), "EN").ChangeLanguage("en");
    }

    public static Localizer.LanguageData Shipped() =>
        JsonSerializer.Default.Deserialize<Localizer.LanguageData>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "i18n.txt")))!;

    public void Dispose() => UseEnglish();
}
