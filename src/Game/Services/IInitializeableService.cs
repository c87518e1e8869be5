namespace Brindlefog;

/// <summary>A service that must be initialized before the game starts.</summary>
public interface IInitializeableService : IService
{
    bool IsInitialized { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    string InitializeMessage { get; }

    GameInitializingPriorities Priority { get; }

    Task Initialize();

    Task Deinitialize() => Task.CompletedTask;

    void OnEverythingInitialized()
    {
    }
}
