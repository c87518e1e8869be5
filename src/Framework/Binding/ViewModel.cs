namespace Brindlefog.Framework;

/// <summary>Base of the models of screens, popups and widgets, and of most feature controllers.</summary>
public abstract class ViewModel : Model
{
    /// <summary>Whether the view plays its transitions when it is shown or hidden.</summary>
    public virtual bool AnimateTransition => true;

    /// <summary>Called before the view is shown, unless it is already visible.</summary>
    public virtual void Resume() { }

    /// <summary>Called when the view is hidden, even if it already was.</summary>
    public virtual void Pause() { }

    /// <summary>Asks this screen to close. Its buttons, the back key and features call this. It does nothing unless overridden.</summary>
    public virtual void Close() { }

    /// <summary>Runs the action after this much game time, even if this view model is disposed by then.</summary>
    protected static void runDelayed(Action? action, double milliseconds) => Run(action, milliseconds).Forget();

    static async Task Run(Action? action, double milliseconds)
    {
        await MainLoop.Current.Delay(milliseconds / 1000);
        action?.Invoke();
    }
}
