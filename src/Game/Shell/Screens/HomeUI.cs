using Brindlefog.Framework.Binding;
using Brindlefog.Framework.Kit;
using Brindlefog.Localization;
using Brindlefog.Shell.Startup;
using Engine.Interface;
using Engine.Scene;

namespace Brindlefog.Shell.Screens;

/// <summary>Where the player arrives.</summary>
public sealed class HomeUI : View<HomeUI.VM>
{
    readonly Label name;

    public HomeUI()
    {
        Children =
        [
            new NightSky(),
            (name = new Label { Place = Anchors.Center }),
            new PillowButton(PillowColor.Grey, clicked: () => ViewModel.OpenSettings()) { Place = Anchors.BottomLeft },
        ];
        Follow(nameof(VM.PlayerName), vm => name.Text = vm.PlayerName);
    }

    [VMView<HomeUI>]
    public sealed class VM(Game.VM game, GameSession session, IViews views, ConfigData config) : ViewModel
    {
        readonly SettingsUI.VM settings = new(views, game, session, config.FeatureToggle);

        public string PlayerName => game.PlayerProfile.PublicProfile.DisplayName;

        public void OpenSettings() => views.NavigateTo(settings);

        /// <summary>The back key asks before it leaves.</summary>
        public override void Close() => session.Quit();
    }
}
