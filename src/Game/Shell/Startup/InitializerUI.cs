namespace Brindlefog;

/// <summary>
/// One player at one program, from the loading screen to the closed window. Its view model hears from here when the player
/// leaves, comes back and closes the window.
/// </summary>
public sealed partial class InitializerUI : View<InitializerUI.VM>, DevBuildOnly.IBuild
{
    public InitializerUI(GameSurroundings surroundings)
    {
        this.Fill();
        var game = new Game();
        var views = new Views { Order = Layers.Loading };
        Children = [game, views, new CheatsButton(game)];
        Setup(new VM(surroundings, game, views));
    }

    public bool IsForDevelopers => ViewModel.Surroundings.IsForDevelopers;

    protected override void OnCreated()
    {
        Stage!.Left += ViewModel.Leave;
        Stage.Loop.WasAway += ViewModel.Return;
        Stage.Loop.WasHeldUp += ViewModel.CatchUp;
        Stage.Closing += ViewModel.Quit;
        ViewModel.Initializer.Initialize();
    }

    protected override void OnDestroyed()
    {
        Stage!.Left -= ViewModel.Leave;
        Stage.Loop.WasAway -= ViewModel.Return;
        Stage.Loop.WasHeldUp -= ViewModel.CatchUp;
        Stage.Closing -= ViewModel.Quit;
        ViewModel.Dispose();
    }
}
