/*
 * Feeds one hint to its popup, with texts localized on each read, and closes it through either
 * button, one of which first sets DontShowAgain on the hint.
 */
namespace Brindlefog;

public sealed partial class HintUI
{
    [VMView<HintUI>(IsOverlay = true)]
    public sealed class VM(Hint hint, IViews views) : ViewModel
    {
        public string Title => Localizer.L(hint.Title);

        public string Description => Localizer.L(hint.Description);

        /// <summary>The picture that illustrates the hint.</summary>
        public string Sprite => $"hint/{hint.SpriteId}";

        public void DontShowAgain()
        {
            hint.DontShowAgain = true;
            Close();
        }

        public override void Close() => views.NavigateBack(this);
    }
}
