namespace DocsCheck;

/// <summary>The documentation says something that isn't true.</summary>
sealed class DocsException(string message) : Exception(message);
