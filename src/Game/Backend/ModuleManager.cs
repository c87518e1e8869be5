namespace Brindlefog;

/// <summary>
/// The modules of the game that runs on this thread, found by the type under which they were registered. Registering a type again replaces
/// the earlier module.
/// </summary>
public static class ModuleManager
{
    [ThreadStatic]
    static OrderedDictionary<Type, IModule>? threadModules;

    static OrderedDictionary<Type, IModule> Modules => threadModules ??= [];

    /// <summary>The module stays registered even if its <see cref="IModule.OnRegister"/> throws.</summary>
    public static T RegisterModule<T>(T module) where T : class, IModule
    {
        Modules[typeof(T)] = module;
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

    /// <summary>Returns the registered module, or registers a new one.</summary>
    public static T RegisterModule<T>() where T : class, IModule, new()
    {
        if (GetModule<T>() is not { } existing)
            return RegisterModule(new T());
        Log.Warning($"[Modules] - Module {typeof(T).Name} already registered!");
        return existing;
    }

    public static T? GetModule<T>() where T : class, IModule => (T?)Modules.GetValueOrDefault(typeof(T));

    public static void UnregisterModule<T>() where T : class, IModule
    {
        if (Modules.Remove(typeof(T), out var module))
            module.Dispose();
    }

    /// <summary>In reverse order, because later modules may need earlier ones.</summary>
    public static void UnregisterAllModules()
    {
        while (Modules.Count > 0)
        {
            var module = Modules.GetAt(Modules.Count - 1).Value;
            Modules.RemoveAt(Modules.Count - 1);
            module.Dispose();
        }
    }

    public static void OnFinishLoading()
    {
        foreach (var module in Modules.Values.ToList())
            module.OnGameInitialized();
    }
}
