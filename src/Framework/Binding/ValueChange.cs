namespace Brindlefog.Framework;

/// <summary>
/// The change of a property. Health and times change in every frame, so the object is reused as soon as all subscribers were called: keep
/// its values, not the object. It isn't reused once <see cref="VMPropertyChangedEventArgs.Obj"/> was read, because that array
/// keeps the values of this change.
/// </summary>
sealed class ValueChange<T>(string propertyName) : VMPropertyChangedEventArgs(propertyName)
{
    [ThreadStatic]
    static Dictionary<string, ValueChange<T>>? pool;

    object? sender;
    T? value;
    T? old;
    bool hasObj;

    public static ValueChange<T> Of(string propertyName, object sender, T value, T old)
    {
        pool ??= new(StringComparer.Ordinal);
        if (!pool.Remove(propertyName, out var change))
            change = new(propertyName);
        (change.sender, change.value, change.old) = (sender, value, old);
        return change;
    }

    /// <summary>Makes it available for reuse, after all subscribers were called.</summary>
    public void Release()
    {
        if (hasObj)
            return;
        (sender, value, old) = (null, default, default);
        pool![PropertyName] = this;
    }

    public override TEntry Get<TEntry>(int index) => index switch
    {
        1 when value is TEntry entry => entry,
        2 when old is TEntry entry => entry,
        _ => base.Get<TEntry>(index),
    };

    private protected override object?[] CreateObj()
    {
        hasObj = true;
        return [sender, value, old];
    }
}
