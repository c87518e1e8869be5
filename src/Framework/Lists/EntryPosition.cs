namespace Brindlefog.Framework;

/// <summary>Where an element of a long list stands, seen from the part that is in sight.</summary>
public enum EntryPosition
{
    ABOVE,

    /// <summary>The whole of it can be seen.</summary>
    VISIBLE,

    BELOW,

    /// <summary>Its upper edge is at the top or above it, but a part of it can be seen.</summary>
    TOPEDGE_EDGE_OR_ABOVE,

    /// <summary>Its lower edge is at the bottom or below it, but a part of it can be seen.</summary>
    BOTTOM_EDGE_OR_BELOW,

    /// <summary>The list is just finding out.</summary>
    UNKNOWN,

    NOTEXISTING,
}
