using System.Collections.Concurrent;
using System.Diagnostics;

namespace Monkey;

/// <summary>Lets a player act at random for a number of steps, and checks the game after each.</summary>
/// <param name="seed">Determines the player's choices. Every third player is rich.</param>
/// <param name="played">The folder of a game to continue, or null for a new one.</param>
sealed class Session(int seed, int steps, string? played)
{
    const int MaxRecentActions = 30, Riches = 5_000_000;

    /// <summary>If so many presses of Escape, or actions in one step of a lesson, don't lead further, the player is stuck.</summary>
    const int MaxAttempts = 80;

    /// <summary>After this many checks in a row without a running game, that is a fault.</summary>
    const int MaxMissedChecks = 4;

    static readonly TimeSpan maxFrameTime = TimeSpan.FromSeconds(.5);

    /// <summary>Parts of a save that only record what has happened. A change there is nothing that a player has paid for.</summary>
    static readonly string[] unpaidParts =
        ["timestamp", "time", "currency", "tracker", "publicGame", "achievements", "dailyQuests", "weeklyQuests", "rating", "hints"];

    readonly ConcurrentQueue<string> loggedErrors = new();
    readonly Queue<string> recentActions = new();
    readonly HashSet<string> faults = [];
    WholeGame game = null!;
    Player player = null!;
    SaveSnapshot? previousSave, saveAtExit;
    string? account;
    DateTime day;
    bool isSaveComplete, hasJustLoaded;
    long troubleEnd;
    int step, missedChecks;

    /// <summary>Whether errors are expected, because the server is gone or the connection bad, or was until recently.</summary>
    bool IsInTrouble => !game.HasServer || game.Connection != ConnectionQuality.Good || Stopwatch.GetTimestamp() < troubleEnd;

    DateTime Today => game.UI.ViewModel.Initializer.GameTime.Now.Date;

    Views? Views => game.UI.ViewModel.Game.FindDescendants<Views>().FirstOrDefault();

    /// <returns>Number of different faults.</returns>
    public int Play()
    {
        RandomGenerator.Shared.Seed(seed);
        Log.Written += CollectError;
        TaskScheduler.UnobservedTaskException += CollectUnobservedException;
        using (game = new(played) { GameCreated = CheckLoadedGame })
        {
            player = new(game, new(seed), RecordAction);
            Start();
            for (step = 1; step <= steps; step++)
            {
                player.Act();
                Check();
                // The window may have been closing during the last steps.
                if (!game.IsOpen)
                    Reopen();
            }
        }
        Log.Written -= CollectError;
        TaskScheduler.UnobservedTaskException -= CollectUnobservedException;
        return faults.Count;
    }

    void Start()
    {
        game.WaitUntil(() => game.IsPlaying);
        game.LongestFrame = default;
    }

    void RecordAction(string action)
    {
        recentActions.Enqueue($"{step}: {action}");
        if (recentActions.Count > MaxRecentActions)
            recentActions.Dequeue();
    }

    void CollectError(LogLine line)
    {
        if (line.Level == LogLevel.Exception || (line.Level == LogLevel.Error && !IsInTrouble))
            loggedErrors.Enqueue($"{line.Text}\n{line.Thrown}");
    }

    /// <summary>Ignores exceptions of the chat, whose connection breaks when a game is closed.</summary>
    void CollectUnobservedException(object? sender, UnobservedTaskExceptionEventArgs eventArgs)
    {
        var fault = $"{eventArgs.Exception}";
        if (!fault.Contains(nameof(SocketIOClient), StringComparison.Ordinal))
            loggedErrors.Enqueue(fault);
    }

    void Check()
    {
        while (loggedErrors.TryDequeue(out var fault))
            Report(fault);
        if (!game.HasServer || game.Connection != ConnectionQuality.Good)
            troubleEnd = Stopwatch.GetTimestamp() + 15 * Stopwatch.Frequency;
        if (!game.IsOpen)
            Reopen();
        // While a game is created, the loading screen may stall.
        if (game.LongestFrame > maxFrameTime && !hasJustLoaded)
            Report($"A frame took {game.LongestFrame.TotalSeconds:0.0} s");
        (game.LongestFrame, hasJustLoaded) = (default, false);
        if (game.IsPlaying && Views is { } views && ScreenInvariants.CheckFrontView(views) is { } cover)
            Report(cover);
        CheckSave();
        // Seldom, because drawing a frame takes as long as updating hundreds of them.
        if (step % 20 == 0)
            game.Paint();
        if (step % 10 == 0)
            CheckScreen();
        if (step % 40 == 0)
            CheckWayToMap();
        if (step % 200 == 0)
            PrintMemory();
    }

    void Reopen()
    {
        RecordAction("start again");
        // A game that was quit is paused, and has saved everything.
        var canCompare = isSaveComplete && !game.IsKilled && !IsInTrouble;
        saveAtExit = canCompare && game.Session is { IsPaused: true, Features.Save: var save } && !SaveInvariants.HasTicketToReturn(save)
            ? new(save)
            : null;
        account = game.UI.ViewModel.Initializer.UserId;
        if (!game.HasServer)
            game.StartServer();
        game.Reopen();
        Start();
    }

    /// <summary>Called when a game was created from a save. The save must be the same as when the player quit.</summary>
    void CheckLoadedGame(Game.VM session)
    {
        previousSave = null;
        hasJustLoaded = true;
        var save = session.Features.Save;
        // A deleted account starts a new game, and a new day changes missions, quests and raids.
        if (saveAtExit is not null && (account, day) == (game.UI.ViewModel.Initializer.UserId, Today))
        {
            var loadedSave = new SaveSnapshot(save);
            List<string> expectedChanges = ["timestamp", "time"];
            // The player may get new tickets at the start.
            if (saveAtExit.TicketPeriod != loadedSave.TicketPeriod)
                expectedChanges.AddRange(["guild", "currency"]);
            // If the server sends the result of an event while the window closes, the game requests it again.
            if (saveAtExit.Events != loadedSave.Events)
                expectedChanges.Add("event");
            // Reports to the guild that were under way when the window closed are sent again. The server counts them once.
            if (save.Guild.UnsentContributions.Count + save.Guild.Requests.Count > 0)
                expectedChanges.Add("guild");
            foreach (var part in saveAtExit.FindChanges(loadedSave).Except(expectedChanges))
                Report($"The game changed with a restart: {saveAtExit.Compare(part, loadedSave)}");
        }
        saveAtExit = null;
        if (save.Starts < 2 && seed % 3 == 0)
            foreach (var currency in Enum.GetValues<Currency>())
                save.Currency.SetAmount(currency, Riches);
    }

    void CheckSave()
    {
        if (game.Session is not { IsPaused: false, Features: var features })
            return;
        foreach (var fault in SaveInvariants.FindViolations(features.Save).Concat(SaveInvariants.FindViolations(features)))
            Report(fault);
        // Not when the player quits: right after a long absence, the save is still that of an earlier day.
        day = Today;
        var (before, after) = (previousSave, new SaveSnapshot(features.Save));
        previousSave = after;
        // The middle of a lesson isn't saved.
        isSaveComplete = !features.Tutorial.IsInTutorial;
        // Tickets don't count, because they are paid before the fight.
        if (before?.FindPayment(after).Except([Currency.Ticket, Currency.GuildBossTicket]).ToList() is { Count: > 0 } paid
            && !before.FindChanges(after).Except(unpaidParts).Any())
            Report($"The player paid {string.Join(" and ", paid)} and got nothing");
    }

    void CheckScreen()
    {
        game.Wait(2);
        if (!game.IsPlaying)
            return;
        var faults = ScreenInvariants.FindViolations(game.Stage).ToList();
        if (faults.Count == 0)
            return;
        // Only report what is still there after a second, because controls may be moving into place.
        game.Wait(1);
        foreach (var fault in faults.Intersect(ScreenInvariants.FindViolations(game.Stage)))
            Report($"{fault} ({Views?.GetTop()}, {Localizer.Instance?.CurrentLanguageCode}, {game.Stage.Window.Size})");
    }

    /// <summary>There must always be something to click, and a way back to the map, even if that means finishing a lesson.</summary>
    void CheckWayToMap()
    {
        game.Connection = ConnectionQuality.Good;
        if (!game.HasServer)
            game.StartServer();
        if (!game.WaitUntil(() => !game.IsOpen || ReachableControls.Find(game.Stage.Stage).Any()))
            Report("There is nothing to click");
        // The player may have to click a button or two first, for example to connect again.
        missedChecks = game.WaitUntil(() => !game.IsOpen || game.IsPlaying, atMost: 10) ? 0 : missedChecks + 1;
        if (missedChecks == MaxMissedChecks)
            Report("The game doesn't come back");
        var (remainingAttempts, lesson) = (MaxAttempts, default(TutorialStep));
        while (game.Session is { IsPaused: false, Features.Tutorial: var tutorial } && (tutorial.IsInTutorial || Views?.GetTop() is not MapUI.VM))
        {
            if (tutorial.CurrentStep != lesson)
                (remainingAttempts, lesson) = (MaxAttempts, tutorial.CurrentStep);
            if (remainingAttempts-- == 0)
            {
                Report(lesson is null ? $"Escape doesn't lead back to the map from {Views?.GetTop()}" : $"The player is stuck in the lesson {lesson}");
                return;
            }
            if (tutorial.IsInTutorial && remainingAttempts % 2 == 0 && player.FollowTonka())
                continue;
            // A reward or the settings may cover the lesson, and Escape closes some questions only for a moment.
            if (remainingAttempts % 4 != 1 && (tutorial.IsInTutorial || remainingAttempts < MaxAttempts / 2))
            {
                player.Click();
            }
            else
            {
                RecordAction($"Escape from {Views?.GetTop()}");
                game.Stage.PressKey(Key.Escape);
            }
            game.Wait(2);
        }
    }

    /// <summary>If one of the numbers keeps growing over thousands of steps, memory leaks.</summary>
    void PrintMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        var megabytes = GC.GetTotalMemory(forceFullCollection: true) / 1_000_000;
        Console.WriteLine($"Seed {seed}, step {step}: {game.UI.FindDescendants<Node>().Count()} nodes, {megabytes} MB");
    }

    /// <summary>Reports each kind of fault once, with the actions before it.</summary>
    void Report(string fault)
    {
        if (!faults.Add(string.Join('\n', fault.Split('\n').Take(4))))
            return;
        var picture = Path.Combine(Path.GetTempPath(), $"monkey-{seed}-{step}.png");
        game.Paint();
        game.Stage.SaveScreenshot(picture);
        Console.WriteLine($"""
            === Seed {seed}, step {step}: {fault}
            {string.Join('\n', recentActions)}
            {picture}
            """);
    }
}
