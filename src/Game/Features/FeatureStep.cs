namespace Brindlefog;

/// <summary>
/// What one feature does in every frame. A fault of its own stays with it: it gets its next turn all the same, and the log
/// hears of the fault once, not sixty times a second.
/// </summary>
sealed class FeatureStep(string name, Action<double> update)
{
    /// <summary>For faults that say something else each time.</summary>
    const int MostFaults = 10;

    readonly HashSet<(Type, string)> told = [];

    public void Run(double seconds)
    {
        try
        {
            update(seconds);
        }
        catch (Exception exception)
        {
            if (told.Count < MostFaults && told.Add((exception.GetType(), exception.Message)))
                Log.Exception(exception, name);
        }
    }
}
