namespace Brindlefog.Framework;

public sealed partial class PopupButtonUI
{
    /// <summary>A button of a popup. What it does gets the node that was clicked, for effects that start there.</summary>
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

        /// <summary>What it does can't be undone: it is red, everything beside it is grey, and it can't be pressed by accident.</summary>
        public bool IsFinal { get; init; }

        /// <summary>Done before what it says.</summary>
        public Action? Leaving { get; set; }

        public void Click(Node button)
        {
            Leaving?.Invoke();
            clickAction(button);
        }
    }
}
