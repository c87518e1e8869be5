namespace Brindlefog;

/// <summary>Writes a text of the <see cref="TranslationModule"/> into the label in which it stands. Where there is no such module, the label keeps what it says.</summary>
public sealed class TranslationText(string key) : Behaviour
{
    TranslationModule? module;

    protected override void OnActivated()
    {
        module = ModuleManager.GetModule<TranslationModule>();
        if (module is null)
            return;
        module.OnLanguageLoaded += Show;
        if (module.IsTranslationLoaded())
            Show();
    }

    protected override void OnDeactivated() => module?.OnLanguageLoaded -= Show;

    void Show() => ((Label)Target).Text = module!.GetTranslation(key);
}
