namespace Brindlefog.Framework;

/// <summary>A change by name. Sources other than <see cref="Model"/> tell no more than that.</summary>
public class PropertyChange(string propertyName)
{
    public string PropertyName { get; } = propertyName;
}
