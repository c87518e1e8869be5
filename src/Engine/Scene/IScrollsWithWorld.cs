namespace Engine;

/// <summary>Marks a node that scrolls with the world behind it, so it may leave the window. See <see cref="ControlCheck"/>.</summary>
public interface IScrollsWithWorld;
