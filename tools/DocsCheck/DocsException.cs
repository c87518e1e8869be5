namespace DocsCheck;

/// <summary>Something in the documentation is outdated.</summary>
sealed class DocsException(string message) : Exception(message);
