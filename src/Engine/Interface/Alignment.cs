namespace Engine;

/// <summary>Where children lie in the room that a row, column or grid has. The start is left and up.</summary>
public enum Alignment
{
    /// <summary>Everything stands in the middle with its own size; across, layouts, lists and fields take all the room.</summary>
    Usual,

    Start,
    Center,
    End,

    /// <summary>They take all of it; what was given a size stays in the middle. Along a row the gaps grow.</summary>
    Stretch,
}
