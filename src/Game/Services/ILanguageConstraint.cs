namespace Brindlefog;

/// <summary>A service that speaks some languages only.</summary>
public interface ILanguageConstraint : IService
{
    /// <summary>Answers once, at once or later.</summary>
    void GetValidLanguages(Action<IEnumerable<SystemLanguage>> onCompletion);
}
