namespace SaveKill;

/// <summary>Starts the game without a window, for a simulated player.</summary>
static class WindowlessGame
{
    static readonly Localizer.LanguageData texts = LocalizationLoader.LoadOffline();

    /// <param name="restoreAccount">Gives access to an account whose PIN is lost. Null unless the server belongs to the player.</param>
    /// <param name="answer">Answers the game's questions. Null for always yes.</param>
    /// <exception cref="InvalidOperationException">The game didn't start.</exception>
    public static async Task<Initializer> Start(
        string server, string folder, Func<string, string?, Task<string>>? restoreAccount = null, Func<StartupQuestion, Task<bool>>? answer = null)
    {
        Log.ToConsole = false;
        var initializer = new Initializer(new GameDependencies
        {
            Server = server,
            Folder = new DataFolder(folder),
            Addresses = TolvanConfig.At(server),
            Sound = new SoundManager(new SoundPlayer("", isAudible: false)),
            RestoreAccount = restoreAccount,
            Clock = new LongTimeoutClock(),
            Texts = texts,
        });
        if (answer is not null)
            initializer.Ask = answer;
        initializer.Initialize();
        await Finish(initializer);
        return initializer;
    }

    /// <summary>Waits until the game has started.</summary>
    /// <inheritdoc cref="Start"/>
    public static async Task Finish(Initializer initializer)
    {
        while (initializer.Result is InitResult.Progress or InitResult.None)
            await Task.Delay(1);
        if (initializer.Result is not (InitResult.Success or InitResult.Pass))
            throw new InvalidOperationException($"The game didn't start: {initializer.Result}");
    }
}
