namespace Engine;

/// <summary>Runs callbacks whose exceptions must not stop the caller.</summary>
public static class SafeInvoker
{
    /// <summary>An exception is logged instead of thrown.</summary>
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

    /// <summary>Invokes every subscriber. An exception is logged and doesn't stop the others.</summary>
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
