namespace Brindlefog.Framework;

/// <summary>
/// The change of a property. Health and times change in every frame, so it is used again as soon as everybody was told: whoever
/// wants to keep something of it keeps the values. Only one that was asked for its entries belongs to who asked.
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

    /// <summary>Everybody was told.</summary>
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
