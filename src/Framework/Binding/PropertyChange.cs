namespace Brindlefog.Framework;

/// <summary>
/// The name of a changed property. A <see cref="Model"/> also sends the values: <see cref="VMPropertyChangedEventArgs"/>.
/// </summary>
public class PropertyChange(string propertyName)
{
    public string PropertyName { get; } = propertyName;
}
