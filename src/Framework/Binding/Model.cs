using System.Runtime.CompilerServices;

namespace Brindlefog.Framework;

/// <summary>
/// Base of all models and view models. Raises an event with the property's name for each change. A disposed model keeps its subscribers
/// and still raises events, so subscribers must unsubscribe.
/// </summary>
public abstract class Model : IPropertyNotifier, IOwned
{
    List<IOwned>? owned;

    public event Action<object, PropertyChange>? PropertyChanged;

    public bool IsDisposed
    {
        get;
        private set => setProperty(ref field, value);
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        for (var i = (owned?.Count ?? 0) - 1; i >= 0; i--)
            owned![i].Dispose();
        onDispose();
        IsDisposed = true;
    }

    /// <summary>
    /// Runs the lambda now and whenever a property that it reads changes, until this model is disposed.
    /// <code>
    /// observe(minion, minion => Level = minion.Level);
    /// </code>
    /// </summary>
    protected void observe<T>(T model, Action<T> update, [CallerArgumentExpression(nameof(update))] string lambda = "") where T : IPropertyNotifier =>
        AddObserver(new PropertyObserver<T>(model, update, AccessedProperties.Of(typeof(T), lambda)));

    /// <summary>Runs an update now and whenever one of the named properties changes; without names, on every change.</summary>
    protected void observe(IPropertyNotifier model, Action update, params string[] properties) =>
        AddObserver(new PropertyObserver<IPropertyNotifier>(model, _ => update(), properties));

    /// <summary>Disposes another model together with this one, the newest first, because it may need the older ones.</summary>
    protected T own<T>(T child) where T : Model
    {
        (owned ??= []).Add(child);
        return child;
    }

    /// <summary>Override it to free bindings and to unsubscribe from other models.</summary>
    protected virtual void onDispose() { }

    /// <summary>Raises an event for a calculated property, or a custom one.</summary>
    /// <param name="objs">The content of <see cref="VMPropertyChangedEventArgs.Obj"/>.</param>
    protected virtual void onPropertyChanged(string propertyName, params object?[] objs) =>
        RaisePropertyChanged(objs.Length == 0 ? VMPropertyChangedEventArgs.Of(propertyName) : new(propertyName, objs));

    /// <summary>Whether there are subscribers. Check it before you build an event that is raised many times a frame.</summary>
    protected bool HasSubscribers => PropertyChanged is not null;

    /// <summary>Stores a value and raises an event if it has changed. Replacing null with null counts as a change.</summary>
    /// <returns>Whether the value was stored.</returns>
    protected bool setProperty<T>(ref T property, T value, [CallerMemberName] string name = "")
    {
        var old = property;
        if (old is not null && EqualityComparer<T>.Default.Equals(old, value))
            return false;
        property = value;
        RaisePropertyChanged(name, value, old);
        return true;
    }

    /// <param name="equals">Whether the old and the new value count as equal. If so, nothing is stored and no event is raised.</param>
    protected bool setProperty<T>(ref T property, T value, Func<T, T, bool> equals, [CallerMemberName] string name = "")
    {
        var old = property;
        if (old is not null && equals(old, value))
            return false;
        property = value;
        RaisePropertyChanged(name, value, old);
        return true;
    }

    /// <summary>Stores a value in another object, such as the saved data, and raises an event if it has changed.</summary>
    protected bool setProperty<T>(Func<T> getter, Action<T>? setter, T value, [CallerMemberName] string name = "") =>
        setProperty(getter, setter, value, name, EqualityComparer<T>.Default.Equals);

    protected bool setProperty<T>(Func<T> getter, Action<T>? setter, T value, string name, Func<T, T, bool> equals)
    {
        var old = getter();
        if (old is not null && equals(old, value))
            return false;
        setter?.Invoke(value);
        RaisePropertyChanged(name, value, old);
        return true;
    }

    void AddObserver<T>(PropertyObserver<T> observer) where T : IPropertyNotifier
    {
        (owned ??= []).Add(observer);
        observer.Begin();
    }

    void RaisePropertyChanged<T>(string name, T value, T old)
    {
        if (PropertyChanged is null)
            return;
        var change = ValueChange<T>.Of(name, this, value, old);
        RaisePropertyChanged(change);
        change.Release();
    }

    /// <summary>Calls every subscriber. An exception is logged and stops neither the change nor the other subscribers.</summary>
    void RaisePropertyChanged(PropertyChange change)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(PropertyChanged))
        {
            try
            {
                subscriber(this, change);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, change.PropertyName);
            }
        }
    }
}
