using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>
/// The event of a <see cref="Model"/>. For a changed property <see cref="Obj"/> holds the sender, the new value and the old value; for a
/// custom event it holds whatever was passed.
/// </summary>
public class VMPropertyChangedEventArgs : PropertyChange
{
    static readonly ConcurrentDictionary<string, VMPropertyChangedEventArgs> cache = new(StringComparer.Ordinal);

    public VMPropertyChangedEventArgs(string propertyName, object?[] obj) : base(propertyName) => Obj = obj;

    private protected VMPropertyChangedEventArgs(string propertyName) : base(propertyName)
    {
    }

    /// <summary>An event without values. Cached, because some are raised in every frame.</summary>
    internal static VMPropertyChangedEventArgs Of(string name) => cache.GetOrAdd(name, static name => new(name, []));

    public object?[] Obj { get => field ??= CreateObj(); private set; }

    public virtual T Get<T>(int index) => (T)Obj[index]!;

    public T Sender<T>() => Get<T>(0);

    public T NewValue<T>() => Get<T>(1);

    public T OldValue<T>() => Get<T>(2);

    private protected virtual object?[] CreateObj() => [];
}
