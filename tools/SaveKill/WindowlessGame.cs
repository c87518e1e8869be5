namespace SaveKill;

/// <summary>Starts the game as always, but for a window and a player; whatever it asks is answered with yes.</summary>
static class WindowlessGame
{
    /// <param name="restoreAccount">Offered by a server of the player's own.</param>
    /// <exception cref="InvalidOperationException">It can't be played.</exception>
    public static async Task<Initializer> Start(string server, string folder, Func<string, string?, Task<string>>? restoreAccount = null)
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
        });
        initializer.Initialize();
        while (initializer.Result == InitResult.Progress)
            await Task.Delay(1);
        return initializer.Result == InitResult.Success
            ? initializer
            : throw new InvalidOperationException($"The game didn't start: {initializer.Result}");
    }
}
