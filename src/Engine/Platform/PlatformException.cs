namespace Engine;

/// <summary>The computer lacks something that the game can't run without.</summary>
public sealed class PlatformException(string message) : Exception(message);
