/*
 * Lets observers and bindings hear changes by property name, without requiring a Model.
 */
namespace Brindlefog.Framework;

public interface IPropertyNotifier
{
    /// <summary>
    /// Null while nobody subscribes, so check before raising.
    /// </summary>
    event Action<object, PropertyChange>? PropertyChanged;
}
