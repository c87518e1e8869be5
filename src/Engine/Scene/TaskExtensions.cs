namespace Engine;

public static class TaskExtensions
{
    /// <summary>For a task that isn't awaited: logs its exception as soon as it fails. Cancellation isn't logged.</summary>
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
