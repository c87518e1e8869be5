using Brindlefog.Framework.Binding;
using Brindlefog.Framework.Kit;
using Engine.Scene;

namespace Brindlefog.Shell.Screens;

public sealed partial class SettingsUI : View<SettingsUI.VM>
{
    public SettingsUI()
    {
        Children = [new PopupFrame("") { Place = Anchors.Center }];
    }
}
