namespace Brindlefog.Framework;

/// <summary>Base of every screen, popup and widget model, and of most feature controllers.</summary>
public abstract class ViewModel : Model
{
    /// <summary>Whether the view plays its transitions when it is shown or hidden.</summary>
    public virtual bool AnimateTransition => true;

    /// <summary>The view is about to be shown and was not visible.</summary>
    public virtual void Resume() { }

    /// <summary>The view is hidden. Also called when it already was.</summary>
    public virtual void Pause() { }

    /// <summary>The request to end this screen: from its buttons, from the back key, from a feature. Ignored unless overridden.</summary>
    public virtual void Close() { }

    /// <summary>Runs the action once after so many milliseconds of game time, whatever has become of this view model by then, as long as the game runs.</summary>
    protected static void runDelayed(Action? action, double delay) => Run(action, delay).Forget();

    static async Task Run(Action? action, double delay)
    {
        await MainLoop.Current.Delay(delay / 1000);
        action?.Invoke();
    }
}
