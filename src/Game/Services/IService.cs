namespace Brindlefog;

/// <summary>Something of which there is only one, found through <see cref="ServiceManager"/> by any type that it implements.</summary>
public interface IService
{
    void OnRegister()
    {
    }

    void OnUnRegister()
    {
    }

    /// <summary>Called when all services that are registered together with this one are available.</summary>
    void OnAllRegistered()
    {
    }

    void OnBeforeSceneChanged()
    {
    }

    void OnAfterSceneChanged()
    {
    }

    void OnSceneReady()
    {
    }
}
