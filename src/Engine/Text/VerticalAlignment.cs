namespace Engine;

public enum VerticalAlignment
{
    Top,

    /// <summary>Capitals stand in the middle: what the eye takes for centred on a button.</summary>
    Middle,
    Bottom,
}
