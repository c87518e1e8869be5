namespace Engine;

public static class TaskExtensions
{
    /// <summary>Starts a task that nobody waits for. Its failure is in the log at once; a cancelled one ended on purpose.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Unobserved task");
        }
    }
}
