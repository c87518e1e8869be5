using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

public sealed partial class Localizer
{
    /// <summary>
    /// All texts, by language code and key. As JSON: <c>{"content": {"en": {"popup_button_ok": "OK"}}}</c>.
    /// </summary>
    public sealed class LanguageData
    {
        [JsonPropertyName("content")]
        readonly Dictionary<string, Dictionary<string, string?>?> translations = [];

        public LanguageData()
        {
        }

        public LanguageData(Dictionary<string, Dictionary<string, string?>?> translations) =>
            this.translations = translations;

        public IReadOnlyCollection<string> AvailableLanguages => translations.Keys;

        public IEnumerable<string> Keys => translations.Values.SelectMany(texts => texts?.Keys.AsEnumerable() ?? []).Distinct();

        public IReadOnlyDictionary<string, string?>? this[string language] => translations.GetValueOrDefault(language);

        /// <summary>The text, or a marker that makes a missing text visible on the screen.</summary>
        public string? this[string? language, string? key]
        {
            get
            {
                if (string.IsNullOrEmpty(language) || string.IsNullOrEmpty(key))
                    return "";

                if (translations.GetValueOrDefault(language) is not { } texts)
                {
                    Log.Error("Language Not Found: " + language);
                    return CreateMarker(language, key);
                }

                if (!texts.TryGetValue(key, out var text))
                {
                    Log.Error("Key Not Found: " + key);
                    return CreateMarker(language, key);
                }

                return text;
            }
        }

        /// <summary>
        /// A copy without white space around codes and keys. Throws if two of them become equal, or if a language has no texts.
        /// </summary>
        public LanguageData Cleanup()
        {
            var clean = new LanguageData();
            foreach (var (code, texts) in translations)
            {
                if (texts is null)
                    throw new ArgumentException($"The language '{code}' has no texts.");

                clean.translations.Add(code.Trim(), texts.ToDictionary(text => text.Key.Trim(), text => text.Value));
            }

            return clean;
        }

        /// <summary>A copy in which the texts of another set replace those with the same key.</summary>
        public LanguageData OverrideWith(LanguageData overrides)
        {
            var merged = new LanguageData(translations.ToDictionary());
            foreach (var (code, texts) in overrides.translations)
            {
                var mergedTexts = merged.translations[code] = new(translations.GetValueOrDefault(code) ?? []);
                foreach (var (key, text) in texts ?? [])
                    mergedTexts[key] = text;
            }
            return merged;
        }

        static string CreateMarker(string language, string key) => $"?{language}/{key}?";
    }
}
