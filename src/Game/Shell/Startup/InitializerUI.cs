namespace Brindlefog;

/// <summary>
/// The root of all screens, from the loading screen until the window is closed. It tells its view model when the player leaves, returns or
/// closes the window.
/// </summary>
public sealed partial class InitializerUI : View<InitializerUI.VM>, DevBuildOnly.IBuildInfo
{
    readonly Views views;

    public InitializerUI(GameDependencies dependencies)
    {
        this.Fill();
        var game = new Game();
        views = new Views { ZIndex = Layers.Loading };
        Children = [game, views, new CheatsButton(game)];
        Setup(new VM(dependencies, game, views));
    }

    /// <summary>Whether only the loading screen is visible, without a map or a question.</summary>
    public bool IsLoading => views.Children.OfType<View>().Where(view => view.Visibility == VisibilityState.Visible).ToList() is { Count: > 0 } visible
        && visible.TrueForAll(view => view is LoadingScreenUI);

    public bool IsForDevelopers => ViewModel.Dependencies.IsForDevelopers;

    protected override void OnCreated()
    {
        Stage!.InputReceived += ViewModel.HandleInput;
        Stage.Minimised += ViewModel.OnMinimised;
        Stage.Loop.Resumed += ViewModel.OnResumed;
        Stage.Loop.Stalled += ViewModel.OnStalled;
        Stage.Closing += ViewModel.Quit;
        ViewModel.Initializer.Initialize();
    }

    protected override void OnDestroyed()
    {
        Stage!.InputReceived -= ViewModel.HandleInput;
        Stage.Minimised -= ViewModel.OnMinimised;
        Stage.Loop.Resumed -= ViewModel.OnResumed;
        Stage.Loop.Stalled -= ViewModel.OnStalled;
        Stage.Closing -= ViewModel.Quit;
        ViewModel.Dispose();
    }
}
