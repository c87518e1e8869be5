namespace Gallery;

/// <summary>A game with the tutorial, on its own stage and without a server.</summary>
sealed class TutorialGame : IDisposable
{
    readonly SampleShell shell;
    readonly Node screens;

    /// <param name="save">The progress of the player.</param>
    /// <param name="saves">Null if nothing is to be saved.</param>
    public TutorialGame(SaveData save, int width = 1920, int height = 1080, SaveGames? saves = null)
    {
        Stage = new TestStage(width, height) { DrawsFrames = false };
        saves?.Use(save);
        shell = new SampleShell(save: save, change: dependencies => dependencies with
        {
            ShowTutorial = true,
            Saves = saves ?? dependencies.Saves,
            Save = () => SaveAfterFrame(saves).Forget(),
        });
        Map = shell.Home();
        screens = shell.Show(Map);
        screens.Add(new Clock(shell.Features));
        Stage.Show(screens);
        Features.Own(new TutorialUI.VM(new(Features, Map, shell.Views), shell.Views));
        // The simulated player couldn't close offers and hints.
        Features.Ads.AllowPreBattlePopup = Features.Hints.AllowShowHints = false;
        Features.Tutorial.Run();
        Player = new TutorialBot(Stage, () => screens, () => (Features, Map)) { StepShown = step => StepShown?.Invoke(step) };
    }

    public TestStage Stage { get; }

    public Features Features => shell.Features;

    public MapUI.VM Map { get; }

    public TutorialBot Player { get; }

    /// <summary>Called for each step that the player is shown.</summary>
    public Action<TutorialStep>? StepShown { get; set; }

    public void Dispose()
    {
        Features.Dispose();
        Stage.Dispose();
    }

    /// <summary>Waits for the end of the frame, as the real game does.</summary>
    static async Task SaveAfterFrame(SaveGames? saves)
    {
        await MainLoop.Current.EndOfFrame();
        saves?.RequestSave().Forget();
    }

    /// <summary>Updates the game.</summary>
    sealed class Clock(Features features) : Node
    {
        protected override void OnUpdate() => features.Update(Stage!.Loop.DeltaTime);
    }
}
