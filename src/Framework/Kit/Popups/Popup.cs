namespace Brindlefog.Framework;

/// <summary>
/// A view above the darkened screen. A popup says its title and its content; the frame, its place, how it comes and goes and
/// how it is closed are the same for all.
/// </summary>
public abstract class Popup<VM> : View<VM> where VM : ViewModel
{
    /// <param name="titleKey">On the ribbon.</param>
    protected Popup(string titleKey = "")
    {
        Frame = new PopupFrame(titleKey, close: () => ViewModel.Close());
        Frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });
        Children = [new Darkness(LeaveByDark), Frame];
        Layer = Layers.Popups;
    }

    protected PopupFrame Frame { get; }

    /// <summary>Whether a click beside it closes it, as its close button does: not where something long is written.</summary>
    protected virtual bool IsLeftByDark => true;

    /// <summary>What stands below the title: a column with a <see cref="Measures.Gap"/> suits most.</summary>
    protected Node? Content { get => Frame.Content; set => Frame.Content = value; }

    void LeaveByDark()
    {
        if (IsLeftByDark)
            Frame.Closed?.Invoke();
    }
}
