namespace Brindlefog.Balance;

/// <summary>Saves the game of a simulated player who has played two hours a day, so that the real program can continue it.</summary>
public static class PlayedGame
{
    /// <returns>What the player has reached, or why nothing was saved.</returns>
    public static async Task<string> Write(ConfigData config, int days, string path)
    {
        if (Directory.Exists(path) && Directory.EnumerateFileSystemEntries(path).Any())
            return $"{path} isn't empty. Choose a new folder, because this one may contain a game.";

        var rivals = await Rivals.Load(config);
        var player = new Player(config, seed: days, schedule: PlaySchedule.Daily, begin: DateTime.UtcNow.AddDays(-days), rivals: rivals);
        player.LiveUntil(() => player.Age >= days * PlaySchedule.Day);
        var save = player.Save();
        (save.Starts, save.SaveTimestamp, save.Time.LastSeen) = (1, DateTime.UtcNow, DateTime.UtcNow);

        var folder = new DataFolder(path);
        await new SaveFiles(folder, new DeviceKey(folder)).Replace("1", save);
        var minions = player.Minions.AllAvatars.Count(minion => minion.IsRecruitable);
        return $"""
            Stage {player.Raid.CurrentStage.Level} (at most {player.Raid.MaxStageIndex} won), {minions} minions,
            {player.Missions} missions, {player.ResetCycles.Count - 1} resets.
            To continue this game:
            dotnet run --project src/Brindlefog -- --data {folder.Path}
            """;
    }
}
