/*
 * Checks how SaveGames chooses between the file and the server's copy, and how saves are written,
 * uploaded and repaired. The tests of the choice call Choose on saves in memory. Those about
 * uploads and late answers use a ScriptedServer whose responses the test can hold back. Damaged
 * files and invalid values go through a whole game in a TestSession, which is closed and reopened
 * on the same data.
 */
using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

public class SaveGamesTests
{
    /// <param name="local">Seconds by which the file is newer than the server's copy; null without a file.</param>
    /// <param name="wasSaved">Whether the server's copy was ever written by a game.</param>
    /// <param name="chosen">The save with which the game continues.</param>
    [Theory]
    [InlineData(null, true, "remote")]
    [InlineData(null, false, "remote")]
    [InlineData(-3600d, true, "remote")]
    [InlineData(0d, true, "remote")]
    [InlineData(59.9, true, "local")]
    [InlineData(60d, true, "ask")]
    [InlineData(-3600d, false, "local")]
    public void Without_a_history_the_newer_save_wins_unless_the_file_is_newer_by_a_minute_or_more(double? local, bool wasSaved, string chosen)
    {
        var now = new DateTime(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc);
        var remote = new SaveData();
        // Otherwise the timestamp keeps its default, which marks a copy that no game has written;
        // then even a file that is an hour old wins.
        if (wasSaved)
            remote.SaveTimestamp = now;
        // The file's time is local and the server's is UTC. Comparing them without conversion
        // would shift the difference by the time zone's offset and fail the rows around 60
        // seconds.
        var file = local is { } newer ? new SaveData { SaveTimestamp = now.AddSeconds(newer).ToLocalTime() } : null;
        var choice = SaveGames.Choose(file, remote);
        // Choose returns null when the player has to decide.
        Assert.Equal(chosen, choice is null ? "ask" : choice == remote ? "remote" : "local");
    }

    /// <summary>Times don't matter: only a player who has played on both computers has to choose.</summary>
    /// <param name="local">How often the game was saved on each of two computers.</param>
    /// <param name="remote">The same for the server's copy.</param>
    /// <param name="chosen">The save with which the game continues.</param>
    [Theory]
    [InlineData("5 2", "5 2", "local")]
    [InlineData("9 2", "5 2", "local")]
    [InlineData("5 2", "5 3", "remote")]
    [InlineData("6 2", "5 3", "ask")]
    [InlineData("5 2", "5 2 by an older program", "remote")]
    public void The_save_that_continues_the_other_one_wins_and_the_player_chooses_only_if_neither_does(string local, string remote, string chosen)
    {
        var now = new DateTime(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc);
        // The file is an hour newer in every row, so "5 2" against "5 3" shows that the history
        // outweighs the time. With "6 2" against "5 3" each side has a save that the other lacks,
        // hence the question.
        var (file, copy) = (Saved(local, now.AddHours(1)), Saved(remote, now));
        // The copy gets a later time without a new history entry, as if written by a program that
        // keeps no history. With equal histories the later time decides.
        if (remote.Contains("older"))
            copy.SaveTimestamp = now.AddHours(2);
        var choice = SaveGames.Choose(file, copy);
        Assert.Equal(chosen, choice is null ? "ask" : choice == copy ? "remote" : "local");

        static SaveData Saved(string times, DateTime time)
        {
            var save = new SaveData { SaveTimestamp = time };
            // The position in the text serves as the computer's name: "5 2" means five saves on
            // computer 0 and two on computer 1. Take(2) drops the words after the numbers.
            foreach (var (computer, count) in times.Split(' ').Take(2).Index())
                for (var saves = int.Parse(count); saves > 0; saves--)
                    save.History.AddSave($"{computer}", time);
            return save;
        }
    }

    [Theory]
    [InlineData("cut in half")]
    [InlineData("empty")]
    [InlineData("not encrypted")]
    [InlineData("a folder")]
    public void A_save_file_that_is_damaged_or_cannot_be_written_does_not_prevent_playing(string damage)
    {
        using var game = new TestSession();
        game.Play();
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());
        var file = Assert.Single(Directory.GetFiles(game.DataFolder, "*.sav"));
        var content = File.ReadAllBytes(file);
        switch (damage)
        {
            case "cut in half":
                File.WriteAllBytes(file, content[..(content.Length / 2)]);
                break;
            case "a folder":
                File.Delete(file);
                // A folder with the file's name makes both reading and writing the file fail.
                Directory.CreateDirectory(file);
                break;
            default:
                File.WriteAllText(file, damage == "empty" ? "" : """{"starts":9}""");
                break;
        }

        game.Reopen();
        // Damaged content is reported in a popup that has to be answered before the game goes on.
        // With a folder in its place, the game has to start without an answer.
        if (damage != "a folder")
        {
            game.WaitUntil(() => game.Popup is not null);
            Assert.Contains(Stringonicer.MakeFancyDateTimeString(game.Clock.Now.ToLocalTime()), game.Popup!.ViewModel.PopupText);
            game.Answer();
        }
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
        // A second round shows that saving works again after the damage, even where the folder
        // still blocks the file.
        game.Session.Features.Currencies.Gold = 888;
        game.Stage.Run(game.Session.Save());
        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(888, game.Session.Features.Currencies.Gold);
    }

    /// <summary>
    /// On a slow server the next lesson may begin before the last save has arrived, and the server's copy counts at the next start. Of
    /// several waiting saves only the newest is needed.
    /// </summary>
    [Fact]
    public async Task Saves_are_uploaded_as_they_were_when_requested_and_outdated_ones_are_skipped()
    {
        // The first source signals that an upload has reached the server, the second holds back
        // the response, so later saves have to wait behind the first.
        var (requestReceived, canRespond) = (new TaskCompletionSource(), new TaskCompletionSource());
        await using var server = await ScriptedServer.Start(async (_, http) =>
        {
            requestReceived.TrySetResult();
            await canRespond.Task;
            await ScriptedServer.Respond(http, "OK");
        });
        var saves = CreateSaves(server);
        var record = new SaveData();
        saves.Use(record);
        // The same record changes between the saves. Waiting for the first request ensures that
        // save 1 is under way before Starts becomes 2; after that the wait returns at once.
        for (record.Starts = 1; record.Starts <= 3; record.Starts++)
        {
            saves.ForceSave().Forget();
            await requestReceived.Task;
        }
        canRespond.SetResult();
        await saves.PendingSave;

        var sent = server.Requests.Where(request => request.Route == "/client-data").Select(request => JsonNode.Parse(request.Body)!["data"]!);
        // Save 2 was replaced by 3 while waiting. Starts is 4 after the loop, so a save serialized
        // only when sent would show up as 4.
        Assert.Equal([1, 3], sent.Select(game => (int)game["starts"]!));
    }

    /// <summary>On a bad connection the answer arrives after the game has restarted.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public async Task A_late_response_about_other_computers_is_ignored_after_a_restart(bool hasEnded, bool isSuperseded)
    {
        // Declared before the server because its callback uses the saves, which in turn need the
        // server's address.
        SaveGames? saves = null;
        await using var server = await ScriptedServer.Start((_, http) =>
        {
            // Taking up another save while the request is open imitates the restart, so the answer
            // concerns a game that is no longer played.
            if (hasEnded)
                saves!.Use(new());
            return ScriptedServer.Respond(http, $$"""{"data":{{JsonSerializer.Default.Serialize(PlayedOn("elsewhere"))}}}""");
        });
        saves = CreateSaves(server);
        saves.Use(PlayedOn("here"));
        await saves.CheckOtherComputers();
        Assert.Equal(isSuperseded, saves.IsSuperseded);
    }

    [Fact]
    public async Task The_game_is_saved_to_its_file_even_if_the_server_does_not_respond()
    {
        var testEnded = new TaskCompletionSource();
        // No request is answered until the test ends; completing the source then lets the waiting
        // handlers finish before the server is disposed.
        await using var server = await ScriptedServer.Start((_, _) => testEnded.Task);
        var saves = CreateSaves(server);
        saves.Use(PlayedOn("here"));
        // The check stays unanswered on purpose: the save requested next must reach the file
        // without waiting for it.
        saves.CheckOtherComputers().Forget();
        saves.RequestSave().Forget();
        // The file is written in the background, so it is polled 100 times at intervals of 100 ms.
        // Account 7 is the one set in CreateSaves.
        for (var tries = 0; (await saves.Files.Read("7")).Game is null; tries++)
        {
            Assert.True(tries < 100, "The save wasn't written to its file within ten seconds.");
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
        testEnded.SetResult();
    }

    /// <summary>Both copies keep what a newer game has added, and an invalid value resets only itself.</summary>
    [Fact]
    public void Invalid_values_in_a_save_are_reset_and_unknown_ones_are_kept()
    {
        using var game = new TestSession();
        game.Play();
        var (files, account) = (game.Initializer.Saves.Files, game.Initializer.UserId!);
        // Being 30 seconds newer than the clock and without a history, the file wins over the
        // server's copy without a question. Three dollar signs make only triple braces insert a
        // value, so the JSON's own double braces stay text.
        game.Stage.Run(files.Write(account, $$$"""
            {"timestamp":"{{{game.Clock.Now.AddSeconds(30):o}}}","starts":3,"currency":{"gold":777,"moonstones":[5]},"moonbase":{"rockets":[1,2]},
            "settings":null,"time":{"lastSeen":"2026-02-31T10:00:00Z"},"traps":7,
            "ads":{"adFreeExtensionDate":"9999-12-31T10:00:00Z"},"weeklyQuests":{"lastIdx":-1},
            "avatars":{"avatars":[{"id":"a","shardId":3,"attackUpgradeLevel":2147483648,"speedUpgradeLevel":5,"hat":"tall"}]}}
            """));

        game.Reopen();
        game.WaitUntilPlaying();
        // Opening the game raises Starts from 3 to 4, valid gold survives next to the unknown
        // moonstones, and the null settings fall back to their defaults.
        Assert.Equal((4, 777, 10f), (game.Initializer.SaveData!.Starts, game.Session.Features.Currencies.Gold, game.Initializer.SaveData.Settings.MusicVolume));
        var minion = Assert.Single(game.Initializer.SaveData.Avatars.Avatars);
        // 2147483648 is one more than an int can hold, so the attack level becomes 0 while the
        // speed level beside it stays 5.
        Assert.Equal((0, 5), (minion.AttackUpgradeLevel, minion.SpeedUpgradeLevel));
        game.Stage.Run(game.Session.Save());

        // Both copies are read back after a new save, since unknown values could get lost in
        // either the file or the upload.
        var (file, _) = game.Stage.Run(files.Read(account));
        var copy = game.Stage.Run(game.Initializer.Backend.LoadGameData()).Data;
        foreach (var text in new[] { file, copy }.Select(save => JsonSerializer.Default.Serialize(save!)))
        {
            foreach (var unknown in (string[])["\"moonstones\":[5]", "\"moonbase\":{\"rockets\":[1,2]}", "\"hat\":\"tall\""])
                Assert.Contains(unknown, text);
        }
    }

    /// <summary>
    /// The time is fixed, so two such saves differ only in the computer that made them, and neither
    /// continues the other.
    /// </summary>
    static SaveData PlayedOn(string computer)
    {
        var game = new SaveData { SaveTimestamp = new(2026, 3, 2, 1, 0, 0, DateTimeKind.Utc) };
        game.History.AddSave(computer, game.SaveTimestamp);
        return game;
    }

    /// <summary>
    /// Each call gets its own temporary folder, so no file from another test can be found.
    /// </summary>
    static SaveGames CreateSaves(ScriptedServer server)
    {
        var folder = DataFolder.CreateTemporary();
        var key = new DeviceKey(folder);
        var account = new ProfileInformation(folder, new Preferences(folder), key);
        account.Set("7", "pin");
        return new(new(folder, key), account, RunningServer.Connect(server.Address), new(), "here");
    }
}
