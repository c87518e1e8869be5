namespace Brindlefog;

/// <summary>
/// The services of the game that runs on this thread, found by any type that they implement. The type under which a service was registered
/// takes precedence, then the order of registration.
/// </summary>
public static class ServiceManager
{
    const string ContainerName = "SERVICES";

    [ThreadStatic] static OrderedDictionary<Type, IService>? servicesOfThread;
    [ThreadStatic] static List<IService>? registrationGroup;
    [ThreadStatic] static Action? allRegistered;
    [ThreadStatic] static Action? allUnregistered;

    /// <summary>Each subscriber is called only once.</summary>
    public static event Action? EventAllRegistered { add => allRegistered += value; remove => allRegistered -= value; }

    /// <inheritdoc cref="EventAllRegistered"/>
    public static event Action? EventAllUnregistered { add => allUnregistered += value; remove => allUnregistered -= value; }

    static OrderedDictionary<Type, IService> Services => servicesOfThread ??= [];

    static List<IService> CurrentServiceRegistrationGroup => registrationGroup ??= [];

    /// <returns>The registered service. If there already was one of this type, it stays.</returns>
    public static T Register<T>(T service) where T : class, IService
    {
        if (FindDuplicate<T>() is { } existing)
            return existing;
        Services.Add(typeof(T), service);
        CurrentServiceRegistrationGroup.Add(service);
        service.OnRegister();
        return service;
    }

    /// <summary>Registers the one that is already on the stage, or a new one.</summary>
    public static T Register<T>() where T : class, IService, new()
    {
        if (FindDuplicate<T>() is { } existing)
            return existing;
        if (!typeof(T).IsAssignableTo(typeof(Node)))
            return Register(new T());
        var root = Stage.Current.Root;
        if (root.FindDescendants<T>(onlyActive: true).FirstOrDefault() is { } node)
            return Register(node);
        if (root.Children.FirstOrDefault(child => child.Name == ContainerName) is not { } container)
            root.Add(container = new Node { Name = ContainerName });
        var service = new T();
        container.Add((Node)(object)service);
        return Register(service);
    }

    /// <exception cref="InvalidOperationException">There is no such service.</exception>
    public static T GetService<T>() where T : class => Find<T>() ?? throw new InvalidOperationException($"Service {typeof(T).Name} NOT registered!");

    /// <summary>In the order of registration.</summary>
    public static List<T> GetServices<T>() where T : class => [.. Services.Values.OfType<T>()];

    public static List<T> GetServices<T>(Func<IService, bool> predicate) where T : class => [.. Services.Values.Where(predicate).Cast<T>()];

    public static bool HasService<T>() where T : class => Find<T>() is not null;

    public static bool HasService(Func<IService, bool> predicate) => Services.Values.Any(predicate);

    public static void UnRegister<T>() where T : class, IService
    {
        if (Services.TryGetValue(typeof(T), out var service))
            service.OnUnRegister();
        Services.Remove(typeof(T));
    }

    /// <summary>Ignored unless it was registered under its own type.</summary>
    public static void UnRegister(IService service)
    {
        if (!Services.ContainsKey(service.GetType()))
            return;
        service.OnUnRegister();
        Services.Remove(service.GetType());
    }

    public static void UnRegisterAll()
    {
        foreach (var service in Services.Values)
        {
            (service as Node)?.Destroy();
            service.OnUnRegister();
        }
        Services.Clear();
        RaiseOnce(ref allUnregistered);
    }

    /// <summary>Call this after registering a group of services.</summary>
    public static void OnRegisteredAll()
    {
        Log.Info("[ Services ] - everything registered");
        CurrentServiceRegistrationGroup.ForEach(service => service.OnAllRegistered());
        RaiseOnce(ref allRegistered);
        CurrentServiceRegistrationGroup.Clear();
    }

    public static void OnBeforeSceneChanged() => NotifyServices("before scene changed", service => service.OnBeforeSceneChanged());

    public static void OnAfterSceneChanged()
    {
        NotifyServices("after scene changed", service => service.OnAfterSceneChanged());
        OnSceneReady();
    }

    public static void OnSceneReady() => NotifyServices("scene ready", service => service.OnSceneReady());

    static T? FindDuplicate<T>() where T : class
    {
        if (!Services.TryGetValue(typeof(T), out var existing))
            return null;
        Log.Warning($"[Services] - Service {typeof(T).Name} already registered!");
        return (T)existing;
    }

    static T? Find<T>() where T : class => Services.TryGetValue(typeof(T), out var service) ? (T)service : Services.Values.OfType<T>().FirstOrDefault();

    static void NotifyServices(string eventName, Action<IService> notify)
    {
        Log.Info($"[ Services ] - {eventName}");
        foreach (var service in Services.Values)
            notify(service);
    }

    static void RaiseOnce(ref Action? handlers)
    {
        var once = handlers;
        handlers = null;
        once?.Invoke();
    }
}
