namespace Brindlefog.Framework;

public sealed partial class PopupUI
{
    /// <summary>
    /// A message with buttons. <see cref="Dialogs.ShowPopup"/> shows it and also closes it; other callers must close it themselves.
    /// </summary>
    /// <param name="titleText">Translated already, as is the text.</param>
    /// <param name="buttonViewModels">From left to right, no before yes.</param>
    /// <param name="closeAction">Called by the close button and the back key.</param>
    /// <param name="sortingOrder">One of <see cref="Layers"/>.</param>
    [VMView<PopupUI>(IsOverlay = true)]
    public sealed class VM(
        string titleText,
        string popupText,
        IReadOnlyList<PopupButtonUI.VM> buttonViewModels,
        bool showCloseBtn = false,
        Action? closeAction = null,
        int sortingOrder = Layers.Popups) : ViewModel
    {
        public string TitleText { get; set => setProperty(ref field, value); } = titleText;

        public string PopupText { get; set => setProperty(ref field, value); } = popupText;

        public IReadOnlyList<PopupButtonUI.VM> ButtonViewModels { get; set => setProperty(ref field, value); } = buttonViewModels;

        public bool ShowCloseBtn { get; set => setProperty(ref field, value); } = showCloseBtn;

        public int SortingOrder { get; set => setProperty(ref field, value); } = sortingOrder;

        /// <summary>Closes the message. It runs before the action of the clicked button.</summary>
        public Action? ClosePopup { get; set; }

        /// <summary>Name of a drawing above the text, or null.</summary>
        public string? Picture { get; init; }

        /// <summary>Name of a drawing beside the text, or null.</summary>
        public string? SidePicture { get; init; }

        /// <summary>Name of a drawing of a figure that leans on the frame, or null.</summary>
        public string? LeaningFigure { get; init; }

        public override void Close()
        {
            ClosePopup?.Invoke();
            closeAction?.Invoke();
        }

        protected override void onDispose()
        {
            foreach (var button in ButtonViewModels)
                button.Dispose();
        }
    }
}
