namespace Brindlefog;

/// <summary>A service that supports only some languages.</summary>
public interface ILanguageConstraint : IService
{
    /// <summary>Calls back exactly once, now or later.</summary>
    void GetValidLanguages(Action<IEnumerable<SystemLanguage>> onCompletion);
}
