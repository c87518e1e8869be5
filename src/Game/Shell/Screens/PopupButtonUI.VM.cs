namespace Brindlefog;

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
            set => setProperty(ref text, value, nameof(Text));
        }

        public ButtonSFX.SoundType SoundType { get; } = soundType;

        public void Click(Node button) => clickAction(button);
    }
}
