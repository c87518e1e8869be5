namespace SaveKill;

/// <summary>The game without a window: it starts as always, gets one piece of gold, saves, and tells, until somebody ends it.</summary>
static class SavingPlayer
{
    public static async Task PlayForEver(string server, string folder)
    {
        var initializer = await WindowlessGame.Start(server, folder);
        for (var save = initializer.SaveData!; ; save.Currency.Gold++)
        {
            await initializer.Saves.ForceSave();
            Console.WriteLine(save.Currency.Gold);
        }
    }
}
