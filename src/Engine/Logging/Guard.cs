namespace Engine;

/// <summary>Keeps what fails from taking with it what comes after.</summary>
public static class Guard
{
    /// <summary>Does one thing with somebody. A failure is in the log.</summary>
    public static void Run<T>(Action<T> action, T argument, string context)
    {
        try
        {
            action(argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, context);
        }
    }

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
