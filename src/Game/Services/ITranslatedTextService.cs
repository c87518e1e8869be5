namespace Brindlefog;

/// <summary>Raises an event for every text that appears on the screen.</summary>
public interface ITranslatedTextService : IService
{
    event Action<Label>? SpawnedTextEvent;
}
