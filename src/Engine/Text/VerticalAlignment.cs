namespace Engine;

public enum VerticalAlignment
{
    Top,

    /// <summary>Centres the capital letters, which looks right on a button.</summary>
    Middle,
    Bottom,
}
