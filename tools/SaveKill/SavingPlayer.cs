using Brindlefog.Backend.Content;
using Brindlefog.Shell;
using Brindlefog.Shell.Startup;
using Engine.Logging;
using Engine.Sound;
using Engine.Storage;

namespace SaveKill;

/// <summary>The game without a window: it starts as always, gets one piece of gold, saves, and tells, until somebody ends it.</summary>
static class SavingPlayer
{
    public static async Task PlayForEver(string server, string folder)
    {
        Log.ToConsole = false;
        var initializer = new Initializer(new GameSurroundings
        {
            Server = server,
            Folder = new DataFolder(folder),
            Addresses = TolvanConfig.At(server),
            Sound = new SoundManager(new SoundPlayer("", isAudible: false)),
        });
        initializer.Initialize();
        while (initializer.Result == InitResult.Progress)
            await Task.Delay(1);
        if (initializer.Result != InitResult.Success)
            throw new InvalidOperationException($"The game didn't start: {initializer.Result}");

        for (var save = initializer.SaveData!; ; save.Currency.Gold++)
        {
            await initializer.Saves.ForceSave();
            Console.WriteLine(save.Currency.Gold);
        }
    }
}
