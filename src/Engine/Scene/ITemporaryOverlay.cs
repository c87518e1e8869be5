namespace Engine;

/// <summary>Marks a node that covers others only for a while, such as an info panel. See <see cref="ControlCheck"/>.</summary>
public interface ITemporaryOverlay;
