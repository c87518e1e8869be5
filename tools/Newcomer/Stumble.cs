namespace Newcomer;

/// <summary>The documentation says something that isn't true.</summary>
sealed class Stumble(string message) : Exception(message);
