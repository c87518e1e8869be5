namespace Brindlefog;

/// <summary>Tells of every text that comes onto the screen.</summary>
public interface ITranslatedTextService : IService
{
    event Action<Label>? SpawnedTextEvent;
}
