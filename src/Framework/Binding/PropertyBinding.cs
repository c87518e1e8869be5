namespace Brindlefog.Framework;

/// <summary>
/// One handler for each property name, for any number of notifying objects that come and go. Whoever stays with the same ones is shorter
/// with <c>follow</c>.
/// </summary>
public sealed class PropertyBinding(Action<VMPropertyChangedEventArgs?>? defaultAction = null)
{
    readonly Dictionary<string, Action<VMPropertyChangedEventArgs?>?> actionDict = new(StringComparer.Ordinal);

    /// <summary>Sets the handler for a name. Only a source that is not a <see cref="Model"/> hands it nothing.</summary>
    public PropertyBinding Register(string name, Action<VMPropertyChangedEventArgs>? action)
    {
        actionDict[name] = action!;
        return this;
    }

    /// <summary>Sets a handler that only wants to know that something changed.</summary>
    public PropertyBinding Register(string name, Action action) => Register(name, _ => action());

    public PropertyBinding Drop(string name)
    {
        actionDict.Remove(name);
        return this;
    }

    /// <summary>Removes every named handler; the default one stays.</summary>
    public PropertyBinding Clear()
    {
        actionDict.Clear();
        return this;
    }

    /// <summary>Subscribes to the source, once however often it is called, behind all who subscribed before.</summary>
    public PropertyBinding Bind(IPropertyNotifier? source)
    {
        if (source is null)
            return this;
        source.PropertyChanged -= Dispatch;
        source.PropertyChanged += Dispatch;
        return this;
    }

    public PropertyBinding Free(IPropertyNotifier? source)
    {
        if (source is not null)
            source.PropertyChanged -= Dispatch;
        return this;
    }

    public void Dispatch(object sender, PropertyChange args) => Dispatch(args);

    public void Dispatch(PropertyChange args) =>
        (actionDict.GetValueOrDefault(args.PropertyName) ?? defaultAction)?.Invoke(args as VMPropertyChangedEventArgs);
}
