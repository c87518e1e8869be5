namespace Brindlefog.Framework;

/// <summary>
/// Calls one handler for each property name. Sources can be bound and freed; for one that stays the same, <c>observe</c> is shorter.
/// </summary>
public sealed class PropertyBinding(Action<VMPropertyChangedEventArgs?>? defaultAction = null)
{
    readonly Dictionary<string, Action<VMPropertyChangedEventArgs?>?> actions = new(StringComparer.Ordinal);

    /// <summary>Sets the handler for a name; null for the default one. Its argument is null only if the source is not a <see cref="Model"/>.</summary>
    public PropertyBinding Register(string name, Action<VMPropertyChangedEventArgs>? action)
    {
        actions[name] = action!;
        return this;
    }

    public PropertyBinding Register(string name, Action action) => Register(name, _ => action());

    /// <summary>Removes the handler of a name.</summary>
    public PropertyBinding Drop(string name)
    {
        actions.Remove(name);
        return this;
    }

    /// <summary>Removes all named handlers, but not the default one.</summary>
    public PropertyBinding Clear()
    {
        actions.Clear();
        return this;
    }

    /// <summary>
    /// Subscribes to the source. A second call doesn't add a subscription, but moves the existing one behind all others.
    /// </summary>
    public PropertyBinding Bind(IPropertyNotifier? source)
    {
        if (source is null)
            return this;
        source.PropertyChanged -= Dispatch;
        source.PropertyChanged += Dispatch;
        return this;
    }

    /// <summary>Unsubscribes from the source.</summary>
    public PropertyBinding Free(IPropertyNotifier? source)
    {
        if (source is not null)
            source.PropertyChanged -= Dispatch;
        return this;
    }

    public void Dispatch(object sender, PropertyChange args) => Dispatch(args);

    public void Dispatch(PropertyChange args) =>
        (actions.GetValueOrDefault(args.PropertyName) ?? defaultAction)?.Invoke(args as VMPropertyChangedEventArgs);
}
