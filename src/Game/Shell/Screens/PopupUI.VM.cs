namespace Brindlefog;

public sealed partial class PopupUI
{
    /// <summary>
    /// A message with buttons. Nothing closes it by itself: its buttons and <paramref name="closeAction"/> do, by navigating
    /// back or hiding it.
    /// </summary>
    /// <param name="titleText">Ready to be read, as the text.</param>
    /// <param name="popupText">The message.</param>
    /// <param name="buttonViewModels">From the left to the right: no before yes.</param>
    /// <param name="showCloseBtn">Whether there is a button in the corner that closes it.</param>
    /// <param name="closeAction">What that button and the back key do.</param>
    /// <param name="sortingOrder">The higher one lies above.</param>
    [VMView<PopupUI>(IsOverlay = true)]
    public sealed class VM(
        string titleText,
        string popupText,
        IReadOnlyList<PopupButtonUI.VM> buttonViewModels,
        bool showCloseBtn = false,
        Action? closeAction = null,
        int sortingOrder = VM.UsualOrder) : ViewModel
    {
        public const int UsualOrder = 3000;

        string titleText = titleText;
        string popupText = popupText;
        IReadOnlyList<PopupButtonUI.VM> buttonViewModels = buttonViewModels;
        bool showCloseBtn = showCloseBtn;
        int sortingOrder = sortingOrder;

        public string TitleText
        {
            get => titleText;
            set => setProperty(ref titleText, value, nameof(TitleText));
        }

        public string PopupText
        {
            get => popupText;
            set => setProperty(ref popupText, value, nameof(PopupText));
        }

        public IReadOnlyList<PopupButtonUI.VM> ButtonViewModels
        {
            get => buttonViewModels;
            set => setProperty(ref buttonViewModels, value, nameof(ButtonViewModels));
        }

        public bool ShowCloseBtn
        {
            get => showCloseBtn;
            set => setProperty(ref showCloseBtn, value, nameof(ShowCloseBtn));
        }

        public int SortingOrder
        {
            get => sortingOrder;
            set => setProperty(ref sortingOrder, value, nameof(SortingOrder));
        }

        public override void Close() => closeAction?.Invoke();

        protected override void onDispose()
        {
            foreach (var button in buttonViewModels)
                button.Dispose();
        }
    }
}
