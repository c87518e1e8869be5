namespace SaveKill;

/// <summary>Starts the game as always, but for a window and a player.</summary>
static class WindowlessGame
{
    static readonly Localizer.LanguageData texts = LocalizationLoader.LoadOffline();

    /// <param name="restoreAccount">Offered by a server of the player's own.</param>
    /// <param name="answer">To whatever the game asks; yes without it.</param>
    /// <exception cref="InvalidOperationException">It can't be played.</exception>
    public static async Task<Initializer> Start(string server, string folder, Func<string, string?, Task<string>>? restoreAccount = null, Func<StartupQuestion, Task<bool>>? answer = null)
    {
        Log.ToConsole = false;
        var initializer = new Initializer(new GameSurroundings
        {
            Server = server,
            Folder = new DataFolder(folder),
            Addresses = TolvanConfig.At(server),
            Sound = new SoundManager(new SoundPlayer("", isAudible: false)),
            RestoreAccount = restoreAccount,
            Clock = new PatientTime(),
            Texts = texts,
        });
        if (answer is not null)
            initializer.Ask = answer;
        initializer.Initialize();
        await Finish(initializer);
        return initializer;
    }

    /// <summary>Waits until it can be played again.</summary>
    /// <inheritdoc cref="Start"/>
    public static async Task Finish(Initializer initializer)
    {
        while (initializer.Result is InitResult.Progress or InitResult.None)
            await Task.Delay(1);
        if (initializer.Result is not (InitResult.Success or InitResult.Pass))
            throw new InvalidOperationException($"The game didn't start: {initializer.Result}");
    }
}
