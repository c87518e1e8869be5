namespace Brindlefog;

/// <summary>
/// One player at one program, from the loading screen to the closed window. Its view model hears from here when the player
/// leaves, comes back and closes the window.
/// </summary>
public sealed partial class InitializerUI : View<InitializerUI.VM>, DevBuildOnly.IBuild
{
    readonly Views views;

    public InitializerUI(GameSurroundings surroundings)
    {
        this.Fill();
        var game = new Game();
        views = new Views { Order = Layers.Loading };
        Children = [game, views, new CheatsButton(game)];
        Setup(new VM(surroundings, game, views));
    }

    /// <summary>Whether there is nothing to see but the loading screen: no map yet, and no question either.</summary>
    public bool IsLoading => views.Children.OfType<View>()
        .Where(view => view.Visibility == VisibilityState.Visible).Select(view => view is LoadingScreenUI).DefaultIfEmpty().All(isLoading => isLoading);

    public bool IsForDevelopers => ViewModel.Surroundings.IsForDevelopers;

    protected override void OnCreated()
    {
        Stage!.Happening += ViewModel.Notice;
        Stage.Left += ViewModel.Leave;
        Stage.Loop.WasAway += ViewModel.Return;
        Stage.Loop.WasHeldUp += ViewModel.CatchUp;
        Stage.Closing += ViewModel.Quit;
        ViewModel.Initializer.Initialize();
    }

    protected override void OnDestroyed()
    {
        Stage!.Happening -= ViewModel.Notice;
        Stage.Left -= ViewModel.Leave;
        Stage.Loop.WasAway -= ViewModel.Return;
        Stage.Loop.WasHeldUp -= ViewModel.CatchUp;
        Stage.Closing -= ViewModel.Quit;
        ViewModel.Dispose();
    }
}
