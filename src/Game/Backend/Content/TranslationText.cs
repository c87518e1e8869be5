namespace Brindlefog;

/// <summary>Shows a text of the <see cref="TranslationModule"/> in its label. Without such a module, the label keeps its text.</summary>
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
