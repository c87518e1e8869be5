namespace SaveKill;

/// <summary>
/// A game without a window that reaches the same stage with the same upgrades again and again, resets, and prints the number of resets,
/// until it is killed.
/// </summary>
static class ResettingPlayer
{
    const int Stage = 40;
    const int Upgrades = 10;

    /// <exception cref="InvalidOperationException">The save is neither from before a reset nor from after it.</exception>
    public static async Task StartOverForEver(string server, string folder)
    {
        var initializer = await WindowlessGame.Start(server, folder);
        using var game = new Features(initializer.ConfigData!, initializer.SaveData!, FeatureDependencies.Offline(new Views()) with
        {
            Save = () => initializer.Saves.ForceSave(),
        });
        if (game.Avatars.AllAvatars.Count == 0)
        {
            game.GiveStartingItems();
            game.Currencies.Souls = 0;
        }
        var minion = game.Avatars.AllAvatars[0];
        var road = game.Raids.MainRaid;
        var promised = (int)(Stage * game.Config.Reset.SoulsPerRaidStage) + (int)(Upgrades * game.Config.Reset.SoulsPerAvatarUpgrade);
        var found = (road.CurrentStageIndex, minion.AttackUpgradeLevel);
        if (found is not ((0, 0) or (Stage, Upgrades)) || game.Currencies.Souls != (long)promised * game.Reset.TotalResets)
            throw new InvalidOperationException($"{found} with {game.Currencies.Souls} souls after {game.Reset.TotalResets} resets: only a part of a reset was saved.");

        while (true)
        {
            Console.WriteLine(game.Reset.TotalResets);
            road.SkipTo(Stage);
            minion.UpgradeAttack(Upgrades - minion.AttackUpgradeLevel);
            await initializer.Saves.ForceSave();
            game.Reset.Perform();
            await initializer.Saves.PendingSave;
        }
    }
}
