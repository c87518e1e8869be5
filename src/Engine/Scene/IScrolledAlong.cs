namespace Engine;

/// <summary>A node that moves together with a world below it: what has left the window comes back with that.</summary>
public interface IScrolledAlong;
