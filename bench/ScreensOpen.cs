/*
 * Simulates three months of play, loads the resulting save into a sample shell and walks through
 * the game's screens twice. Screens yields a name and an action for each screen, and OpenAll runs
 * the action, answers the server requests and draws a frame while the clock runs. The first pass
 * gives the result, and the slowest screens of both passes end up in Text. The order of the
 * screens matters, because many actions expect the screen that an earlier one has opened.
 */
using System.Globalization;
using Brindlefog.Balance;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>Opens every screen with the save of somebody who has played for three months.</summary>
sealed class ScreensOpen : IBenchmark
{
    const int Days = 90;

    /// <summary>The five slowest screens, when all are opened for the first and for the second time.</summary>
    string slowest = "", slowestAgain = "";

    /// <summary>
    /// Both lists are empty until Measure has run, so read this afterwards.
    /// </summary>
    public string Text =>
        "milliseconds on the main thread to open the slowest screen for the first time, after three months of play "
        + $"({slowest}; the second time {slowestAgain})";

    public double Limit => 100;

    public double Measure()
    {
        // The simulated player's view models read texts.
        Sample.LoadTexts("en");
        // Before the stage exists, because its main loop can't run while this thread waits.
        var save = Play().GetAwaiter().GetResult();
        using var stage = new TestStage();
        // Requests wait until RespondToAll is called, so OpenAll decides when the answers arrive.
        var server = new SampleServer { Arena = new(), Guilds = 1000, HoursToBoss = -5, IsFar = true };
        var shell = new SampleShell(save: save, server: server);
        var home = shell.Home();
        stage.Show(shell.Show(home));
        stage.Wait(2);
        // Preloading finishes before the first pass, so its work isn't charged to a screen.
        Preloader.PreloadScreens(stage.Stage, CancellationToken.None).Wait();

        // Both passes share the stage and the shell. The second one therefore shows what a screen
        // still costs once its pictures and code have been used.
        var first = OpenAll(stage, shell, server, home);
        var second = OpenAll(stage, shell, server, home);
        (slowest, slowestAgain) = (FormatSlowest(first), FormatSlowest(second));
        // The list is sorted, so its first entry is the slowest screen. The second pass only
        // appears in the text.
        return first[0].Time;
    }

    /// <returns>Milliseconds for each screen, slowest first.</returns>
    static List<(string Name, double Time)> OpenAll(TestStage stage, SampleShell shell, SampleServer server, MapUI.VM home)
    {
        var times = new List<(string Name, double Time)>();
        // Screens is an iterator, so the code between two of its yields runs when this loop asks
        // for the next entry. Closing screens and going back to the map thus happen outside the
        // measured time.
        foreach (var (name, open) in Screens(shell, home))
        {
            // Players come from the map, so draw it first.
            ReceiveResponses();
            stage.Step();
            // Otherwise the time could include collecting the garbage of earlier screens.
            GC.Collect();
            var start = ThreadClock.Now;
            open();
            ReceiveResponses();
            stage.Step();
            times.Add((name, (ThreadClock.Now - start).TotalMilliseconds));
            // Skip drawing the opening animation, but then draw what has loaded, otherwise the next screen's time would include it.
            stage.DrawsFrames = false;
            stage.Wait(.5);
            stage.DrawsFrames = true;
            stage.Wait(.1);
        }
        // The last screen is still open here, and the next pass has to start from the map.
        home.GoToMap();
        times.Sort((one, other) => other.Time.CompareTo(one.Time));
        return times;

        // A response may trigger another request.
        void ReceiveResponses()
        {
            // Running the posted continuations can send new requests, so this repeats until there
            // was nothing left to answer.
            while (server.RespondToAll())
                stage.Loop.RunPosted();
        }
    }

    /// <summary>
    /// Rounds to whole milliseconds, so 41.6 for the shop becomes "the shop 42".
    /// </summary>
    static string FormatSlowest(List<(string Name, double Time)> times) =>
        string.Join(", ", times.Take(5).Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Name} {entry.Time:0}")));

    /// <summary>
    /// Writes the played game to a temporary folder and reads it back through SaveFiles, so the
    /// screens get a save that has been through storage like a player's.
    /// </summary>
    static async Task<SaveData> Play()
    {
        var folder = DataFolder.CreateTemporary();
        await PlayedGame.Write(ShippedConfiguration.Shared, Days, folder.Path);
        return (await new SaveFiles(folder, new(folder)).Read("1")).Game!;
    }

    /// <summary>All screens that the map leads to and those behind them, each opened from where a player would be.</summary>
    static IEnumerable<(string Name, Action Open)> Screens(SampleShell shell, MapUI.VM home)
    {
        // The strongest minion of evolution level 2 is looked up once per pass, before the first
        // screen is timed.
        var minion = shell.Features.Avatars.AllAvatars.Where(each => each.EvolutionLevel == 2).MaxBy(each => each.Power)!;
        yield return ("the main raid", home.GoToRaids);
        // The lambda looks for the top screen when it runs, not when the entry is created. By then
        // the main raid is open.
        yield return ("the portal", () => shell.Views.NavigateTo(Top<MainRaidVM>().UsePortalViewModel));
        // Closes the portal, so that the main raid is on top again for the next entry.
        shell.Views.CloseTop();
        yield return ("the road to a fight", () => Top<MainRaidVM>().StartBattle());
        home.GoToMap();
        yield return ("the event raid", home.GoToEventRaid);
        yield return ("the ranking of the event", home.GoToEventRaidLeaderboard);
        home.GoToMap();
        yield return ("the trainer", home.GoToAvatars);
        yield return ("all artefacts", () => Top<AvatarTrainerUI.VM>().ShowArtefacts());
        yield return ("the forge", () => Top<AvatarTrainerUI.VM>().SquadArtefactViewModel.ArtefactViewModels[0].ShowDetails());
        // Leaves the trainer open, so the minion's screen appears above it.
        shell.Views.CloseTop();
        yield return ("a minion", () => shell.Views.NavigateTo(home.DetailsOf(minion)));
        yield return ("a minion's artefacts", () => Top<AvatarDetailedView.VM>().ShowArtefacts());
        yield return ("a minion's skills", () => Top<AvatarDetailedView.VM>().ShowSpecials());
        home.GoToMap();
        yield return ("the mines", home.GoToDungeon);
        yield return ("a room of the mines", () => Top<DungeonUI.VM>().Rooms[0].ShowDetails());
        // Relies on the previous entry, which has put the room's view on top.
        yield return ("a slot of that room", () => Top<BuildingUpgradeView.VM>().SlotVMs[0].ShowDetails());
        home.GoToMap();
        yield return ("the altar", home.GoToReset);
        home.GoToMap();
        yield return ("the shop", home.GoToStore);
        yield return ("the shop's diamonds", () => home.Shop.ShowPremiumCurrencyTab(true));
        yield return ("the shop's supplies", () => home.Shop.ShowResourceTab(true));
        yield return ("the shop's artefacts", () => home.Shop.ShowArtefactTab(true));
        yield return ("the shop's minions", () => home.Shop.ShowAvatarTab(true));
        yield return ("the shop's oddments", () => home.Shop.ShowOtherTab(true));
        yield return ("the shop's offers", () => home.Shop.ShowSpecialTab(true));
        yield return ("the codes", home.Shop.ShowPromoCodes);
        home.GoToMap();
        yield return ("today's offer", home.GoToShopSpecial);
        home.GoToMap();
        yield return ("the wheel", home.GoToSpin);
        home.GoToMap();
        yield return ("the daily quests", home.GoToDailyQuests);
        home.GoToMap();
        yield return ("the weekly quests", home.GoToWeeklyQuests);
        home.GoToMap();
        // Makes sure that slot 0 holds a mission that these minions can fulfil, before the tavern
        // is opened and timed.
        home.Tavern.GenerateFulfillableMission(shell.Features.Avatars.AllAvatars);
        yield return ("the tavern", home.GoToTavern);
        yield return ("a mission", () => home.Tavern.NavigateToSlot(0));
        home.GoToMap();
        yield return ("the arena", home.GoToArena);
        yield return ("the arena's ranking", () => Top<ArenaUI.VM>().GoToLeaderboard());
        // The ranking lies above the arena. Without closing it, the cast to ArenaUI.VM in the next
        // entry would fail.
        shell.Views.CloseTop();
        yield return ("the arena's squad", () => Top<ArenaUI.VM>().GoToSetup());
        home.GoToMap();
        yield return ("the guild", home.GoToGuild);
        // A new value of GuildRoom is measured without a change here.
        foreach (var room in Enum.GetValues<GuildRoom>().Reverse())
            yield return ($"the guild's {room}", () => Top<GuildsUI.VM>().MyGuildUIVM.Show(room));
        home.GoToMap();
        yield return ("the guilds' ranking", home.GoToGuildLeaderboard);
        home.GoToMap();
        yield return ("the archive", home.GoToArchive);
        yield return ("the archive's families", () => Top<ArchiveUI.VM>().ShowCollection());
        // The page is created before its entry is yielded, so the time covers showing it but not
        // creating its view model.
        var page = new ArchiveAvatarUI.VM(shell.Features.Archive, shell.Features.AvatarGenerator, shell.Views).ForAvatar(shell.Features.Archive.Configs.Last());
        yield return ("a page of the archive", () => shell.Views.NavigateTo(page));
        yield return ("the skills on that page", () => Top<ArchiveAvatarUI.VM>().ShowSpecialTab());
        home.GoToMap();
        yield return ("the replicator", home.GoToReplicator);
        yield return ("a slot of the replicator", () => home.Replicator.SlotVMs[0].ShowDetails());
        home.GoToMap();
        yield return ("the achievements", home.GoToAchievements);
        home.GoToMap();
        yield return ("the profile", home.GoToProfile);
        home.GoToMap();
        yield return ("the settings", home.GoToSettings);
        yield return ("the credits", () => Top<SettingsUI.VM>().OpenCredits());
        home.GoToMap();
        yield return ("another player", () => home.ShowPlayer("2"));
        home.GoToMap();
        // Nothing follows that would return to the map; OpenAll does so after the loop.
        yield return ("the question before the end", home.Close);

        // The cast throws if another kind of screen is on top, so a wrong order of entries stops
        // the benchmark instead of timing the wrong screen.
        T Top<T>() where T : ViewModel => (T)shell.Views.GetTop()!;
    }
}
