using System.Runtime.CompilerServices;

namespace Brindlefog.Framework;

/// <summary>
/// Base of every model and view model: keeps its state in properties, tells of each change by the property's name, and is
/// disposed once. A disposed model still stores and tells; whoever subscribed unsubscribes.
/// </summary>
public abstract class Model : IPropertyNotifier
{
    List<Action>? followed;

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
        followed?.ForEach(release => release());
        onDispose();
        IsDisposed = true;
    }

    /// <summary>
    /// Mirrors another model until this one is disposed: now, and whenever a property changes that the lambda reads.
    /// <code>
    /// follow(minion, minion => Level = minion.Level);
    /// </code>
    /// </summary>
    protected void follow<T>(T model, Action<T> mirror, [CallerArgumentExpression(nameof(mirror))] string read = "") where T : IPropertyNotifier
    {
        var properties = ReadProperties.Of(typeof(T), read);
        void Hear(object sender, PropertyChange change)
        {
            if (properties.Contains(change.PropertyName))
                Guard.Run(mirror, model, change.PropertyName);
        }
        model.PropertyChanged += Hear;
        (followed ??= []).Add(() => model.PropertyChanged -= Hear);
        mirror(model);
    }

    /// <summary>The place to free bindings and to leave other models' handler lists.</summary>
    protected virtual void onDispose() { }

    protected virtual void onPropertyChanged(string propertyName, params object?[] objs) =>
        PropertyChanged?.Invoke(this, objs.Length == 0 ? VMPropertyChangedEventArgs.Of(propertyName) : new(propertyName, objs));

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

    void tell<T>(string name, T value, T old)
    {
        if (PropertyChanged is null)
            return;
        var change = ValueChange<T>.Of(name, this, value, old);
        PropertyChanged(this, change);
        change.Release();
    }
}
