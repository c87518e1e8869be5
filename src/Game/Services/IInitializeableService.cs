namespace Brindlefog;

/// <summary>A service that has something to do before the game begins.</summary>
public interface IInitializeableService : IService
{
    bool IsInitialized { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    string InitializeMessage { get; }

    /// <summary>Lower ones come first.</summary>
    GameInitializingPriorities Priority { get; }

    Task Initialize();

    Task Deinitialize() => Task.CompletedTask;

    void OnEverythingInitialized()
    {
    }
}
