namespace Newcomer;

/// <summary>A page says something that isn't so.</summary>
sealed class Stumble(string message) : Exception(message);
