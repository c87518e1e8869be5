namespace Brindlefog.Framework;

public sealed partial class PopupUI
{
    /// <summary>
    /// A message with buttons, to be shown by <see cref="Dialogs.Open"/>. Whoever shows it in another way takes it away, too.
    /// </summary>
    /// <param name="titleText">Ready to be read, as the text.</param>
    /// <param name="popupText">The message.</param>
    /// <param name="buttonViewModels">From the left to the right: no before yes.</param>
    /// <param name="showCloseBtn">Whether there is a button in the corner that closes it.</param>
    /// <param name="closeAction">What that button and the back key do.</param>
    /// <param name="sortingOrder">Its place among the <see cref="Layers"/>.</param>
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

        /// <summary>Takes it away before an answer is heard.</summary>
        public Action? Leaving { get; set; }

        /// <summary>The name of a drawing above the message, or none.</summary>
        public string? Picture { get; init; }

        /// <summary>The name of a drawing beside the message, or none.</summary>
        public string? Sign { get; init; }

        /// <summary>The name of a drawing of somebody who leans on the frame, or none.</summary>
        public string? Leaner { get; init; }

        public override void Close()
        {
            Leaving?.Invoke();
            closeAction?.Invoke();
        }

        protected override void onDispose()
        {
            foreach (var button in ButtonViewModels)
                button.Dispose();
        }
    }
}
