using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.v3;

namespace Brindlefog.Tests;

/// <summary>
/// By default tests find the game's texts in English, and no services but the game's own. A class that changes either belongs to this
/// collection, which runs alone. English is restored after each of its tests.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true), EnglishAfterwards]
public sealed class TextsFixture
{
    public const string Name = "Texts";

    [ModuleInitializer]
    internal static void Begin()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        // The first start uses the language of the system.
        CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = new("en");
        UseEnglish();
        Log.Written += StopStrangers;
    }

    public static Localizer.LanguageData Shipped() =>
        JsonSerializer.Default.Deserialize<Localizer.LanguageData>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "i18n.txt")))!;

    static void UseEnglish() => new Localizer(Shipped(), "EN").ChangeLanguage("en");

    /// <summary>Stops a test outside the collection that changes the language. Others would fail, even much later.</summary>
    static void StopStrangers(LogLine line)
    {
        if (line.Text.StartsWith(Localizer.NewLanguage, StringComparison.Ordinal) && TestContext.Current.TestCollection is { } tests && tests.TestCollectionDisplayName != Name)
            throw new InvalidOperationException($"All tests read the same texts. Who changes their language belongs to the collection {nameof(TextsFixture)}.{nameof(Name)}.");
    }

    sealed class EnglishAfterwardsAttribute : BeforeAfterTestAttribute
    {
        public override void After(MethodInfo methodUnderTest, IXunitTest test) => UseEnglish();
    }
}
