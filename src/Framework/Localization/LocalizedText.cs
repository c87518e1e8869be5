namespace Brindlefog.Framework;

/// <summary>
/// A label that shows the text of a key, with its placeholders filled, and changes with the language. Most texts of the game
/// also have one of its styles: see <see cref="DynamicFont"/>.
/// </summary>
public class LocalizedText : Label
{
    string key = "";
    object?[] parameters = [];
    int shownLanguage = Localizer.LoadCount;

    public LocalizedText(string key = "", TextStyle? style = null) : base(style: style) => SetLocalizationKey(key);

    public void SetLocalizationKey(string key, params object?[] parameters)
    {
        (this.key, this.parameters) = (key, parameters);
        Translate();
    }

    /// <summary>For a key whose text lists the forms of a word with commas: only the first one, which stands alone, is shown.</summary>
    public bool ShowsFirstForm { get; set; }

    /// <summary>What is shown. Setting it shows a text that is ready: a number, a name, something put together.</summary>
    public new string Text { get => base.Text; set => SetLocalizedText(value); }

    /// <summary>Shows a text that is ready. No language changes it any more.</summary>
    public void SetLocalizedText(string? text)
    {
        key = "";
        Show(text ?? "");
    }

    /// <summary>Another language was chosen, perhaps while this node was switched off.</summary>
    protected virtual void OnLanguageChanged() => Translate();

    /// <summary>The way of every text, translated or ready, to the screen.</summary>
    protected virtual void Show(string text) => base.Text = text;

    protected override void OnActivated() => FollowLanguage();

    // Asking costs less than hundreds of texts that come and go on the list of a listener.
    protected override void OnUpdate() => FollowLanguage();

    void FollowLanguage()
    {
        if (shownLanguage == Localizer.LoadCount)
            return;
        shownLanguage = Localizer.LoadCount;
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
