namespace Brindlefog;

/// <summary>Thrown by the content service. Its loaders catch it and return a result.</summary>
sealed class ContentException(TolvanBackend.Error error, string message, Exception? inner = null) : Exception(message, inner)
{
    public TolvanBackend.Error Error => error;
}
