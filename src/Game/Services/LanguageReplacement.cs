namespace Brindlefog;

/// <summary>Changes the node in which it stands with the language of the services.</summary>
public abstract class LanguageReplacement : Behaviour
{
    /// <summary>Whether what lies below the node changes too.</summary>
    public bool IncludeChildren { get; init; }

    protected abstract void TryApplyReplacement();

    protected override void OnFirstUpdate()
    {
        if (!ServiceManager.HasService<LanguageService>())
            return;
        var languages = ServiceManager.GetService<LanguageService>();
        languages.EventLoadedLanguageData += TryApplyReplacement;
        languages.EventUsedLanguageChanged += TryApplyReplacement;
        Lifetime.Register(() =>
        {
            languages.EventLoadedLanguageData -= TryApplyReplacement;
            languages.EventUsedLanguageChanged -= TryApplyReplacement;
        });
    }
}
