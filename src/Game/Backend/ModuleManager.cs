namespace Brindlefog.Backend;

/// <summary>
/// The modules of this process, each found under the type it was registered with. Registering again
/// replaces the earlier one. For the main thread only.
/// </summary>
public static class ModuleManager
{
    static readonly OrderedDictionary<Type, IModule> modules = [];

    public static T RegisterModule<T>(T module) where T : class, IModule
    {
        modules[typeof(T)] = module;
        try
        {
            module.OnRegister();
        }
        catch (Exception exception)
        {
            Log.Warning($"Module cannot be registered! {exception}");
        }
        return module;
    }

    /// <summary>The module that is registered already, or a new one.</summary>
    public static T RegisterModule<T>() where T : class, IModule, new()
    {
        if (GetModule<T>() is not { } registered)
            return RegisterModule(new T());
        Log.Warning($"[Modules] - Module {typeof(T).Name} already registered!");
        return registered;
    }

    public static T? GetModule<T>() where T : class, IModule => (T?)modules.GetValueOrDefault(typeof(T));

    public static void UnregisterModule<T>() where T : class, IModule
    {
        if (modules.Remove(typeof(T), out var module))
            module.Dispose();
    }

    /// <summary>The last one first, since it may need the others.</summary>
    public static void UnregisterAllModules()
    {
        while (modules.Count > 0)
        {
            var module = modules.GetAt(modules.Count - 1).Value;
            modules.RemoveAt(modules.Count - 1);
            module.Dispose();
        }
    }

    public static void OnFinishLoading()
    {
        foreach (var module in modules.Values.ToList())
            module.OnGameInitialized();
    }
}
