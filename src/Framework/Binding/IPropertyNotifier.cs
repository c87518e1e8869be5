namespace Brindlefog.Framework;

/// <summary>Tells its listeners about every change by the property's name.</summary>
public interface IPropertyNotifier
{
    event Action<object, PropertyChange>? PropertyChanged;
}
