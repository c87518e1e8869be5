namespace SaveKill;

/// <summary>A game without a window that gains one gold, saves and prints the amount, until it is killed.</summary>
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
