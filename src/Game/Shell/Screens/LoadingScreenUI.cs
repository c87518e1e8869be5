using Brindlefog.Framework.Binding;
using Brindlefog.Framework.Kit;
using Brindlefog.Localization;
using Engine.Interface;
using Engine.Scene;

namespace Brindlefog.Shell.Screens;

public sealed partial class LoadingScreenUI : View<LoadingScreenUI.VM>
{
    readonly DynamicFont progressTitle;
    readonly ProgressBar progress;
    readonly Label version;
    readonly Label player;

    public LoadingScreenUI()
    {
        Children =
        [
            new NightSky(),
            (progressTitle = new DynamicFont(FontStyle.Description) { Place = Anchors.Bottom, Position = new(0, 108) }),
            (progress = new ProgressBar { Place = Anchors.Bottom, Position = new(0, 38), Width = 1000 }),
            (version = new Label { Place = Anchors.BottomLeft, Position = new(24, 16) }),
            (player = new Label { Place = Anchors.BottomRight, Position = new(-24, 16) }),
        ];
        Follow(nameof(VM.Step), vm =>
        {
            progressTitle.SetLocalizationKey(vm.Step.ProgressTitle);
            progress.Fraction = vm.Step.ProgressValue;
            player.Text = vm.Player;
        });
        Follow(nameof(VM.Version), vm => version.Text = vm.Version);
    }
}
