using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>
/// What a <see cref="Model"/> tells of a change. A changed property carries three entries: the sender, the new value, the old
/// value. An event under a name of its own carries whatever its raiser passes.
/// </summary>
public class VMPropertyChangedEventArgs : PropertyChange
{
    static readonly ConcurrentDictionary<string, VMPropertyChangedEventArgs> names = new(StringComparer.Ordinal);

    public VMPropertyChangedEventArgs(string propertyName, object?[] obj) : base(propertyName) => Obj = obj;

    private protected VMPropertyChangedEventArgs(string propertyName) : base(propertyName)
    {
    }

    /// <summary>An event that has nothing but its name. Some are told in every frame, so there is one for all.</summary>
    internal static VMPropertyChangedEventArgs Of(string name) => names.GetOrAdd(name, static name => new(name, []));

    public object?[] Obj { get => field ??= Collect(); private set; }

    public virtual T Get<T>(int index) => (T)Obj[index]!;

    public T Sender<T>() => Get<T>(0);

    public T NewValue<T>() => Get<T>(1);

    public T OldValue<T>() => Get<T>(2);

    private protected virtual object?[] Collect() => [];
}
