using Brindlefog.Framework.Binding;
using Brindlefog.Framework.Kit;
using Brindlefog.Localization;
using Engine.Interface;
using Engine.Scene;
using Engine.Text;

namespace Brindlefog.Shell.Screens;

public sealed class CreditsUI : View<CreditsUI.VM>
{
    public CreditsUI()
    {
        Children = [new PopupFrame("") { Place = Anchors.Center }];
    }

    [VMView<CreditsUI>(IsOverlay = true)]
    public sealed class VM(IViews views) : ViewModel
    {
        public override void Close() => views.NavigateBack();
    }
}
