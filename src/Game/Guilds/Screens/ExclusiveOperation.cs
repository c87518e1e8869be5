namespace Brindlefog;

/// <summary>Runs one paid operation at a time, so that a double click doesn't pay twice.</summary>
public sealed class ExclusiveOperation(IViews views)
{
    bool isRunning;

    public async Task Run(Func<Task<GuildResult>> operation)
    {
        if (isRunning)
            return;
        isRunning = true;
        try
        {
            await views.Perform(operation);
        }
        finally
        {
            isRunning = false;
        }
    }
}
