namespace Brindlefog.Framework;

public sealed partial class PopupButtonUI
{
    /// <summary>A button of a popup. The action receives the clicked node, for effects that start there.</summary>
    public sealed class VM(string text, Action<Node> clickAction, ButtonSFX.SoundType soundType = ButtonSFX.SoundType.Ok) : ViewModel
    {
        string text = text;

        public VM(string text, Action clickAction, ButtonSFX.SoundType soundType = ButtonSFX.SoundType.Ok)
            : this(text, _ => clickAction(), soundType)
        {
        }

        public string Text
        {
            get => text;
            set => setProperty(ref text, value);
        }

        public ButtonSFX.SoundType SoundType { get; } = soundType;

        /// <summary>
        /// Whether the action can't be undone. The button is red then, the others are grey, and it can't be pressed for the first moment.
        /// </summary>
        public bool IsDestructive { get; init; }

        /// <summary>Closes the popup before the action runs.</summary>
        public Action? ClosePopup { get; set; }

        public void Click(Node button)
        {
            ClosePopup?.Invoke();
            clickAction(button);
        }
    }
}
