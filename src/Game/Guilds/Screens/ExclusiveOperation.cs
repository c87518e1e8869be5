namespace Brindlefog;

/// <summary>Runs one paid operation at a time, so that a double click doesn't pay twice.</summary>
public sealed class ExclusiveOperation(IViews views)
{
    bool isOut;

    public async Task Run(Func<Task<GuildResult>> errand)
    {
        if (isOut)
            return;
        isOut = true;
        try
        {
            await views.Perform(errand);
        }
        finally
        {
            isOut = false;
        }
    }
}
