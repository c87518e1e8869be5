using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.v3;

namespace Brindlefog.Tests;

/// <summary>
/// All tests of the game find its texts in English, and no services but those of the game. A class that changes either belongs to
/// this collection, which runs alone. English comes back by itself after each of its tests.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true), EnglishAfterwards]
public sealed class TextsFixture
{
    public const string Name = "Texts";

    [ModuleInitializer]
    internal static void Begin()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        // A game that starts for the first time speaks as the system does.
        CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = new("en");
        UseEnglish();
        Log.Written += StopStrangers;
    }

    public static Localizer.LanguageData Shipped() =>
        JsonSerializer.Default.Deserialize<Localizer.LanguageData>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "i18n.txt")))!;

    static void UseEnglish() => new Localizer(Shipped(), "EN").ChangeLanguage("en");

    /// <summary>Otherwise others would fail, beside it or long after it.</summary>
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
