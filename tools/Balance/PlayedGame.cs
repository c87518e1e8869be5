namespace Brindlefog.Balance;

/// <summary>Writes the save of somebody who has played for some days, two hours each, for the real program to continue.</summary>
public static class PlayedGame
{
    /// <returns>What was reached, or why nothing was written.</returns>
    public static async Task<string> Write(ConfigData config, int days, string path)
    {
        if (Directory.Exists(path) && Directory.EnumerateFileSystemEntries(path).Any())
            return $"{path} isn't empty. Choose a new folder, because this one may contain a game.";

        var player = new Player(config, seed: days, schedule: PlaySchedule.Daily, begin: DateTime.UtcNow.AddDays(-days), rivals: await Rivals.Meet(config));
        player.LiveUntil(() => player.Age >= days * PlaySchedule.Day);
        var save = player.Save();
        (save.Starts, save.SaveTimestamp, save.Time.LastSeen) = (1, DateTime.UtcNow, DateTime.UtcNow);

        var folder = new DataFolder(path);
        await new SaveFiles(folder, new DeviceKey(folder)).Replace("1", save);
        return $"""
            Stage {player.Raid.CurrentStage.Level} (at most {player.Raid.MaxStageIndex} won), {player.Minions.AllAvatars.Count(minion => minion.IsRecruitable)} minions, {player.Missions} missions, {player.ResetCycles.Count - 1} resets. To play on:
            dotnet run --project src/Brindlefog -- --data {folder.Path}
            """;
    }
}
