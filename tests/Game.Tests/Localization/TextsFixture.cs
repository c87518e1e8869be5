using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.v3;

namespace Brindlefog.Tests;

/// <summary>
/// Tests expect the game's texts in English, and no services of other tests in <see cref="ServiceManager"/>. A class that changes either
/// belongs to this collection, which runs alone. English is restored after each of its tests.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true), RestoreEnglish]
public sealed class TextsFixture
{
    public const string Name = "Texts";

    [ModuleInitializer]
    internal static void Initialize()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        // The first start uses the language of the system.
        CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = new("en");
        UseEnglish();
        Log.Written += ThrowOutsideCollection;
    }

    public static Localizer.LanguageData ReadShippedTexts() =>
        JsonSerializer.Default.Deserialize<Localizer.LanguageData>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "i18n.txt")))!;

    static void UseEnglish() => new Localizer(ReadShippedTexts(), "EN").ChangeLanguage("en");

    /// <summary>Throws if a test outside the collection changes the language. Otherwise other tests would fail, even much later.</summary>
    static void ThrowOutsideCollection(LogLine line)
    {
        if (!line.Text.StartsWith(Localizer.LanguageLogPrefix, StringComparison.Ordinal))
            return;
        if (TestContext.Current.TestCollection is { } collection && collection.TestCollectionDisplayName != Name)
            throw new InvalidOperationException(
                $"All tests share the same texts. Add a class that changes their language to the collection {nameof(TextsFixture)}.{nameof(Name)}.");
    }

    sealed class RestoreEnglishAttribute : BeforeAfterTestAttribute
    {
        public override void After(MethodInfo methodUnderTest, IXunitTest test) => UseEnglish();
    }
}
