namespace Engine;

/// <summary>
/// A node that lies over others only for a while: a panel beside somebody until the player has read it, or what hangs on the pointer.
/// </summary>
public interface IPassingCover;
