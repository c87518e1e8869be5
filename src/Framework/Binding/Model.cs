using System.Runtime.CompilerServices;

namespace Brindlefog.Framework;

/// <summary>
/// Base of every model and view model: keeps its state in properties, tells of each change by the property's name, and is
/// disposed once. A disposed model still stores and tells; whoever subscribed unsubscribes.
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
    /// Mirrors another model until this one is disposed: now, and whenever a property changes that the lambda reads.
    /// <code>
    /// follow(minion, minion => Level = minion.Level);
    /// </code>
    /// </summary>
    protected void follow<T>(T model, Action<T> mirror, [CallerArgumentExpression(nameof(mirror))] string read = "") where T : IPropertyNotifier =>
        Follow(new Following<T>(model, mirror, ReadProperties.Of(typeof(T), read)));

    /// <summary>The same for what doesn't read the properties itself. Without a name it hears of every change.</summary>
    protected void follow(IPropertyNotifier model, Action update, params string[] properties) =>
        Follow(new Following<IPropertyNotifier>(model, _ => update(), properties));

    /// <summary>It ends with this model. Who came last, and may need the others, goes first.</summary>
    protected T own<T>(T child) where T : Model
    {
        (owned ??= []).Add(child);
        return child;
    }

    /// <summary>The place to free bindings and to leave other models' handler lists.</summary>
    protected virtual void onDispose() { }

    protected virtual void onPropertyChanged(string propertyName, params object?[] objs) =>
        tell(objs.Length == 0 ? VMPropertyChangedEventArgs.Of(propertyName) : new(propertyName, objs));

    /// <summary>Whether telling of something reaches anybody. Ask before building what would be told many times a frame.</summary>
    protected bool IsListenedTo => PropertyChanged is not null;

    protected bool setProperty<T>(ref T property, T value, [CallerMemberName] string name = "")
    {
        var old = property;
        if (old is not null && EqualityComparer<T>.Default.Equals(old, value))
            return false;
        property = value;
        tell(name, value, old);
        return true;
    }

    /// <param name="equals">Answers true when the old and the new value count as equal, so that nothing is stored or told.</param>
    protected bool setProperty<T>(ref T property, T value, Func<T, T, bool> equals, [CallerMemberName] string name = "")
    {
        var old = property;
        if (old is not null && equals(old, value))
            return false;
        property = value;
        tell(name, value, old);
        return true;
    }

    protected bool setProperty<T>(Func<T> getter, Action<T>? setter, T value, [CallerMemberName] string name = "") =>
        setProperty(getter, setter, value, name, EqualityComparer<T>.Default.Equals);

    protected bool setProperty<T>(Func<T> getter, Action<T>? setter, T value, string name, Func<T, T, bool> equals)
    {
        var old = getter();
        if (old is not null && equals(old, value))
            return false;
        setter?.Invoke(value);
        tell(name, value, old);
        return true;
    }

    void Follow<T>(Following<T> following) where T : IPropertyNotifier
    {
        (owned ??= []).Add(following);
        following.Begin();
    }

    void tell<T>(string name, T value, T old)
    {
        if (PropertyChanged is null)
            return;
        var change = ValueChange<T>.Of(name, this, value, old);
        tell(change);
        change.Release();
    }

    /// <summary>Whoever can't show a purchase must not stop it.</summary>
    void tell(PropertyChange change)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(PropertyChanged))
        {
            try
            {
                listener(this, change);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, change.PropertyName);
            }
        }
    }
}
