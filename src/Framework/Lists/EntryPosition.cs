namespace Brindlefog.Framework;

/// <summary>Where an element is, relative to the visible part of the list.</summary>
public enum EntryPosition
{
    ABOVE,

    /// <summary>All of it is visible, and it touches neither edge.</summary>
    VISIBLE,

    BELOW,

    /// <summary>Its upper edge is at or above the top, but a part of it is visible.</summary>
    TOPEDGE_EDGE_OR_ABOVE,

    /// <summary>Its lower edge is at or below the bottom, but a part of it is visible.</summary>
    BOTTOM_EDGE_OR_BELOW,

    /// <summary>The list is being refreshed.</summary>
    UNKNOWN,

    NOTEXISTING,
}
