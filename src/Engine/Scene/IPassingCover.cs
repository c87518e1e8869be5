namespace Engine;

/// <summary>A node that lies over other controls only until the player has read it and closes it, such as a panel beside somebody.</summary>
public interface IPassingCover;
