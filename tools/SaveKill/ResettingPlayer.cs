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
        using var features = new Features(initializer.ConfigData!, initializer.SaveData!, FeatureDependencies.Offline(new Views()) with
        {
            Save = () => initializer.Saves.ForceSave(),
        });
        if (features.Avatars.AllAvatars.Count == 0)
        {
            features.GiveStartingItems();
            features.Currencies.Souls = 0;
        }
        var minion = features.Avatars.AllAvatars[0];
        var road = features.Raids.MainRaid;
        var soulsPerReset = (int)(Stage * features.Config.Reset.SoulsPerRaidStage) + (int)(Upgrades * features.Config.Reset.SoulsPerAvatarUpgrade);
        var (stage, upgrades) = (road.CurrentStageIndex, minion.AttackUpgradeLevel);
        if ((stage, upgrades) is not ((0, 0) or (Stage, Upgrades)) || features.Currencies.Souls != (long)soulsPerReset * features.Reset.TotalResets)
        {
            throw new InvalidOperationException(
                $"Only a part of a reset was saved: stage {stage}, {upgrades} upgrades and {features.Currencies.Souls} souls "
                + $"after {features.Reset.TotalResets} resets.");
        }

        while (true)
        {
            Console.WriteLine(features.Reset.TotalResets);
            road.SkipTo(Stage);
            minion.UpgradeAttack(Upgrades - minion.AttackUpgradeLevel);
            await initializer.Saves.ForceSave();
            features.Reset.Perform();
            await initializer.Saves.PendingSave;
        }
    }
}
