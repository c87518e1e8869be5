namespace Brindlefog;

/// <summary>Stays between the content service and its loaders, which turn it into a result.</summary>
sealed class ContentException(TolvanBackend.Error error, string message, Exception? inner = null) : Exception(message, inner)
{
    public TolvanBackend.Error Error => error;
}
