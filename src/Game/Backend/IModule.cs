namespace Brindlefog;

/// <summary>A part of the game of which there is one, found from anywhere through <see cref="ModuleManager"/>.</summary>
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
