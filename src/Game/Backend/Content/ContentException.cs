namespace Brindlefog;

/// <summary>The content service gave no usable response. The loaders catch this and return an error.</summary>
sealed class ContentException(string message) : Exception(message);
