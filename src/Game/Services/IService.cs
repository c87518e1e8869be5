namespace Brindlefog;

/// <summary>Something of which there is one, found through <see cref="ServiceManager"/> by whatever it can do.</summary>
public interface IService
{
    void OnRegister()
    {
    }

    void OnUnRegister()
    {
    }

    /// <summary>All services that came together with this one are there.</summary>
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
