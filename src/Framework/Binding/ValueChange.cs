namespace Brindlefog.Framework;

/// <summary>
/// The change of a property. Health and times change in every frame, so the object is reused as soon as all subscribers were called: keep
/// its values, not the object. It isn't reused once its list of entries was read.
/// </summary>
sealed class ValueChange<T>(string propertyName) : VMPropertyChangedEventArgs(propertyName)
{
    [ThreadStatic]
    static Dictionary<string, ValueChange<T>>? free;

    object? sender;
    T? value;
    T? old;
    bool wasCollected;

    public static ValueChange<T> Of(string propertyName, object sender, T value, T old)
    {
        free ??= new(StringComparer.Ordinal);
        if (!free.Remove(propertyName, out var change))
            change = new(propertyName);
        (change.sender, change.value, change.old) = (sender, value, old);
        return change;
    }

    /// <summary>Makes it available for reuse, after all subscribers were called.</summary>
    public void Release()
    {
        if (wasCollected)
            return;
        (sender, value, old) = (null, default, default);
        free![PropertyName] = this;
    }

    public override TEntry Get<TEntry>(int index) => index switch
    {
        1 when value is TEntry entry => entry,
        2 when old is TEntry entry => entry,
        _ => base.Get<TEntry>(index),
    };

    private protected override object?[] Collect()
    {
        wasCollected = true;
        return [sender, value, old];
    }
}
