namespace Engine;

/// <summary>Keeps what fails from taking with it what comes after.</summary>
public static class Guard
{
    /// <summary>Calls everybody who listens, also when one of them fails. Failures are in the log.</summary>
    public static void Run(Action? handlers, string context)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, context);
            }
        }
    }
}
