namespace Brindlefog;

/// <summary>
/// Updates one feature in every frame. An exception doesn't stop the other features or later updates, and is logged only once instead of
/// sixty times a second.
/// </summary>
sealed class FeatureStep(string name, Action<double> update)
{
    /// <summary>Limits the log if the message is different each time.</summary>
    const int MaxLoggedExceptions = 10;

    readonly HashSet<(Type, string)> logged = [];

    public void Run(double seconds)
    {
        try
        {
            update(seconds);
        }
        catch (Exception exception)
        {
            if (logged.Count < MaxLoggedExceptions && logged.Add((exception.GetType(), exception.Message)))
                Log.Exception(exception, name);
        }
    }
}
