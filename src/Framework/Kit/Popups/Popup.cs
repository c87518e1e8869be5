namespace Brindlefog.Framework;

/// <summary>
/// Base of the popups, in front of the darkened screen. A popup only adds a title and its content: frame, position, transitions and closing
/// are the same for all.
/// </summary>
public abstract class Popup<VM> : View<VM> where VM : ViewModel
{
    protected Popup(string titleKey = "")
    {
        Frame = new PopupFrame(titleKey, close: () => ViewModel.Close());
        Frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });
        Children = [new ModalOverlay(OnOutsideClick), Frame];
        Layer = Layers.Popups;
    }

    protected PopupFrame Frame { get; }

    /// <summary>Whether a click beside the popup closes it. Not for popups in which the player writes something long.</summary>
    protected virtual bool ClosesOnOutsideClick => true;

    /// <summary>The content below the title, usually a column with a <see cref="Metrics.Gap"/>.</summary>
    protected Node? Content { get => Frame.Content; set => Frame.Content = value; }

    void OnOutsideClick()
    {
        if (ClosesOnOutsideClick)
            Frame.CloseClicked?.Invoke();
    }
}
