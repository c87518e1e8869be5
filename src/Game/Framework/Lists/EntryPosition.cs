namespace Brindlefog.Framework.Lists;

/// <summary>Where an element of a long list stands, seen from the part that is in sight.</summary>
public enum EntryPosition
{
    /// <summary>There is no such element, or the list is just finding out.</summary>
    Unknown,

    /// <summary>Its upper edge is at the top or above it.</summary>
    AtTopOrAbove,

    /// <summary>The whole of it can be seen.</summary>
    Visible,

    /// <summary>Its lower edge is at the bottom or below it.</summary>
    AtBottomOrBelow,
}
