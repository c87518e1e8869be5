namespace Engine;

/// <summary>The machine lacks something the game cannot do without.</summary>
public sealed class PlatformException(string message) : Exception(message);
