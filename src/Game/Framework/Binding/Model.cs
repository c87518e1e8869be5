namespace Brindlefog.Framework.Binding;

/// <summary>
/// Base of every model and view model: keeps its state in properties, tells of each change by the property's name, and is
/// disposed once. A disposed model still stores and tells; whoever subscribed unsubscribes.
/// </summary>
public abstract class Model : IPropertyNotifier
{
    bool isDisposed;

    public event Action<object, PropertyChange>? PropertyChanged;

    public bool IsDisposed
    {
        get => isDisposed;
        private set => SetProperty(ref isDisposed, value, nameof(IsDisposed));
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        OnDispose();
        IsDisposed = true;
    }

    /// <summary>The place to free bindings and to leave other models' handler lists.</summary>
    protected virtual void OnDispose() { }

    protected virtual void OnPropertyChanged(string propertyName, params object?[] objs) =>
        PropertyChanged?.Invoke(this, new VMPropertyChangedEventArgs(propertyName, objs));

    /// <summary>Whether telling of something reaches anybody. Ask before building what would be told many times a frame.</summary>
    protected bool IsListenedTo => PropertyChanged is not null;

    protected bool SetProperty<T>(ref T property, T value, string name)
    {
        var old = property;
        if (old is not null && EqualityComparer<T>.Default.Equals(old, value))
            return false;
        property = value;
        Tell(name, value, old);
        return true;
    }

    /// <param name="equals">Answers true when the old and the new value count as equal, so that nothing is stored or told.</param>
    protected bool SetProperty<T>(ref T property, T value, Func<T, T, bool> equals, string name)
    {
        var old = property;
        if (old is not null && equals(old, value))
            return false;
        property = value;
        Tell(name, value, old);
        return true;
    }

    protected bool SetProperty<T>(Func<T> getter, Action<T>? setter, T value, string name) =>
        SetProperty(getter, setter, value, name, EqualityComparer<T>.Default.Equals);

    protected bool SetProperty<T>(Func<T> getter, Action<T>? setter, T value, string name, Func<T, T, bool> equals)
    {
        var old = getter();
        if (old is not null && equals(old, value))
            return false;
        setter?.Invoke(value);
        Tell(name, value, old);
        return true;
    }

    void Tell<T>(string name, T value, T old)
    {
        if (PropertyChanged is not null)
            OnPropertyChanged(name, this, value, old);
    }
}
