namespace SaveKill;

/// <summary>The game without a window: it starts as always, gets one piece of gold, saves, and tells, until somebody ends it.</summary>
static class SavingPlayer
{
    public static async Task PlayForEver(string server, string folder)
    {
        var initializer = await Start(server, folder);
        for (var save = initializer.SaveData!; ; save.Currency.Gold++)
        {
            await initializer.Saves.ForceSave();
            Console.WriteLine(save.Currency.Gold);
        }
    }

    /// <param name="restoreAccount">Offered by a server of the player's own.</param>
    public static async Task<Initializer> Start(string server, string folder, Func<string, string, Task>? restoreAccount = null)
    {
        Log.ToConsole = false;
        var initializer = new Initializer(new GameSurroundings
        {
            Server = server,
            Folder = new DataFolder(folder),
            Addresses = TolvanConfig.At(server),
            Sound = new SoundManager(new SoundPlayer("", isAudible: false)),
            RestoreAccount = restoreAccount,
        });
        initializer.Initialize();
        while (initializer.Result == InitResult.Progress)
            await Task.Delay(1);
        return initializer.Result == InitResult.Success
            ? initializer
            : throw new InvalidOperationException($"The game didn't start: {initializer.Result}");
    }
}
