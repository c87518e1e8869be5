namespace Brindlefog;

/// <summary>A part of the game of which there is only one, found through <see cref="ModuleManager"/>.</summary>
public interface IModule
{
    void OnRegister()
    {
    }

    void OnGameInitialized()
    {
    }

    void Dispose()
    {
    }
}
