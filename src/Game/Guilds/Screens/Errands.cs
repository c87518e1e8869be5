namespace Brindlefog;

/// <summary>What costs diamonds is done one thing at a time, however fast somebody clicks.</summary>
public sealed class Errands(IViews views)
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
