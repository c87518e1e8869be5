namespace Brindlefog.Framework;

/// <summary>
/// A label that shows the translated text of a key and follows the language. Most texts use <see cref="DynamicFont"/>, which adds the
/// game's styles.
/// </summary>
public class LocalizedText : Label
{
    string key = "";
    object?[] parameters = [];
    int shownLoadCount = Localizer.LoadCount;

    public LocalizedText(string key = "", TextStyle? style = null) : base(style: style) => SetLocalizationKey(key);

    /// <summary>Shows the text of a key. An empty key keeps the text that is shown.</summary>
    public void SetLocalizationKey(string key, params object?[] parameters)
    {
        (this.key, this.parameters) = (key, parameters);
        Translate();
    }

    /// <summary>For keys whose text lists the forms of a word, separated by commas: only shows the first form.</summary>
    public bool ShowsFirstForm { get; set; }

    /// <summary>The shown text. Set it for texts that need no translation, such as numbers and names.</summary>
    public new string Text { get => base.Text; set => SetLocalizedText(value); }

    /// <summary>Shows a text that needs no translation. It no longer changes with the language.</summary>
    public void SetLocalizedText(string? text)
    {
        key = "";
        Show(text ?? "");
    }

    /// <summary>Called when the language has changed, or when the node is activated after such a change.</summary>
    protected virtual void OnLanguageChanged() => Translate();

    /// <summary>Every text passes through here before it is shown, translated or not.</summary>
    protected virtual void Show(string text) => base.Text = text;

    protected override void OnActivated() => UpdateLanguage();

    // Polling costs less than an event with hundreds of texts that subscribe and unsubscribe.
    protected override void OnUpdate() => UpdateLanguage();

    void UpdateLanguage()
    {
        if (shownLoadCount == Localizer.LoadCount)
            return;
        shownLoadCount = Localizer.LoadCount;
        OnLanguageChanged();
    }

    void Translate()
    {
        if (key.Length == 0)
            return;
        var text = parameters.Length == 0 ? Localizer.L(key) : Localizer.LocalizeFormatted(key, parameters);
        Show(ShowsFirstForm ? text.Split(',')[0] : text);
    }
}
