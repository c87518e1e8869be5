namespace Brindlefog;

/// <summary>What costs diamonds is done one thing at a time, however fast somebody clicks.</summary>
public sealed class Errands(IViews views)
{
    const double ClickPause = .5;

    bool isOut;

    public async Task Run(Func<Task<GuildResult>> errand)
    {
        if (isOut)
            return;
        isOut = true;
        try
        {
            await views.Perform(errand);
            // Under the pointer there may be another button by now, and the second click of a double click is not meant for it.
            await MainLoop.Current.RealDelay(ClickPause);
        }
        finally
        {
            isOut = false;
        }
    }
}
