namespace Brindlefog;

/// <summary>Changes its node when the language of the services changes.</summary>
public abstract class LanguageReplacement : Behaviour
{
    /// <summary>Whether to change the node's descendants, too.</summary>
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
