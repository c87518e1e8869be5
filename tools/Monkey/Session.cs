using System.Collections.Concurrent;
using System.Diagnostics;

namespace Monkey;

/// <summary>Lets one player act for a number of steps, and checks the game after each.</summary>
/// <param name="seed">Seed of the player's actions. Every third player is rich.</param>
/// <param name="played">The folder of a game to continue, or null for a new one.</param>
sealed class Session(int seed, int steps, string? played)
{
    const int Remembered = 30, Riches = 5_000_000;

    /// <summary>Clicks on Escape, or actions in one step of a lesson, until there counts as no way out.</summary>
    const int Patience = 80;

    /// <summary>How many checks in a row may find no running game.</summary>
    const int LongestAbsence = 4;

    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(.5);

    /// <summary>Parts of a save that only count and remember, so they are nothing that a player pays for.</summary>
    static readonly string[] records = ["timestamp", "time", "currency", "tracker", "publicGame", "achievements", "dailyQuests", "weeklyQuests", "rating", "hints"];

    readonly ConcurrentQueue<string> heard = new();
    readonly Queue<string> deeds = new();
    readonly HashSet<string> faults = [];
    WholeGame game = null!;
    Player player = null!;
    SaveSnapshot? last, left;
    string? account;
    DateTime day;
    bool isWhole, hasBegun;
    long troubleEnds;
    int step, absences;

    /// <summary>Whether errors are expected, because the server is gone or the connection bad, or was until recently.</summary>
    bool IsInTrouble => !game.HasServer || game.Connection != ConnectionQuality.Good || Stopwatch.GetTimestamp() < troubleEnds;

    DateTime Today => game.UI.ViewModel.Initializer.GameTime.Now.Date;

    Views? Views => game.UI.ViewModel.Game.FindDescendants<Views>().FirstOrDefault();

    /// <returns>Number of different faults.</returns>
    public int Play()
    {
        RandomGenerator.Shared.Seed(seed);
        Log.Written += Hear;
        TaskScheduler.UnobservedTaskException += HearLate;
        using (game = new(played) { Built = Greet })
        {
            player = new(game, new(seed), Remember);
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
        Log.Written -= Hear;
        TaskScheduler.UnobservedTaskException -= HearLate;
        return faults.Count;
    }

    void Start()
    {
        game.WaitUntil(() => game.IsPlaying);
        game.LongestFrame = default;
    }

    void Remember(string deed)
    {
        deeds.Enqueue($"{step}: {deed}");
        if (deeds.Count > Remembered)
            deeds.Dequeue();
    }

    void Hear(LogLine line)
    {
        if (line.Level == LogLevel.Exception || (line.Level == LogLevel.Error && !IsInTrouble))
            heard.Enqueue($"{line.Text}\n{line.Thrown}");
    }

    /// <summary>Ignores the chat of a game that was closed.</summary>
    void HearLate(object? sender, UnobservedTaskExceptionEventArgs late)
    {
        var fault = $"{late.Exception}";
        if (!fault.Contains(nameof(SocketIOClient), StringComparison.Ordinal))
            heard.Enqueue(fault);
    }

    void Check()
    {
        while (heard.TryDequeue(out var fault))
            Report(fault);
        if (!game.HasServer || game.Connection != ConnectionQuality.Good)
            troubleEnds = Stopwatch.GetTimestamp() + 15 * Stopwatch.Frequency;
        if (!game.IsOpen)
            Reopen();
        // A new game starts behind the loading screen.
        if (game.LongestFrame > longestFrame && !hasBegun)
            Report($"A frame took {game.LongestFrame.TotalSeconds:0.0} s");
        (game.LongestFrame, hasBegun) = (default, false);
        if (game.IsPlaying && Views is { } views && ScreenInvariants.FindCover(views) is { } cover)
            Report(cover);
        CheckSave();
        // A drawn frame takes as long as hundreds of others.
        if (step % 20 == 0)
            game.Paint();
        if (step % 10 == 0)
            CheckScreen();
        if (step % 40 == 0)
            CheckWayHome();
        if (step % 200 == 0)
            Measure();
    }

    void Reopen()
    {
        Remember("start again");
        // Quitting pauses the game before it is saved.
        left = isWhole && !game.IsKilled && !IsInTrouble && game.Session is { IsPaused: true, Features: var features } && !SaveInvariants.HasTicketToReturn(features.Save)
            ? new(features.Save) : null;
        account = game.UI.ViewModel.Initializer.UserId;
        if (!game.HasServer)
            game.StartServer();
        game.Reopen();
        Start();
    }

    /// <summary>Called when a game was created from a save. It must be the one that was left.</summary>
    void Greet(Game.VM session)
    {
        last = null;
        hasBegun = true;
        var save = session.Features.Save;
        // A deleted account starts a new game, and a new day changes missions, quests and raids.
        if (left is not null && (account, day) == (game.UI.ViewModel.Initializer.UserId, Today))
        {
            var found = new SaveSnapshot(save);
            List<string> others = ["timestamp", "time"];
            // The next start may bring new tickets.
            if (left.TicketTime != found.TicketTime)
                others.AddRange(["guild", "currency"]);
            // The server sent the result of the last event while the window closed, and is asked again.
            if (left.Events != found.Events)
                others.Add("event");
            // Reports to the guild from the time when the window closed are repeated, and count once.
            if (save.Guild.Work.Count + save.Guild.Requests.Count > 0)
                others.Add("guild");
            foreach (var part in left.FindChanges(found).Except(others))
                Report($"The game changed with a restart: {left.Compare(part, found)}");
        }
        left = null;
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
        // After quitting right after a long absence, the save is still the one from before.
        day = Today;
        var (before, now) = (last, new SaveSnapshot(features.Save));
        last = now;
        // The middle of a lesson isn't saved.
        isWhole = !features.Tutorial.IsInTutorial;
        // A ticket is paid just before the fight.
        if (before?.FindPayment(now).Except([Currency.Ticket, Currency.GuildBossTicket]).ToList() is { Count: > 0 } paid && !before.FindChanges(now).Except(records).Any())
            Report($"The player paid {string.Join(" and ", paid)} and got nothing");
    }

    void CheckScreen()
    {
        game.Wait(2);
        if (!game.IsPlaying)
            return;
        var found = ScreenInvariants.FindViolations(game.Stage).ToList();
        if (found.Count == 0)
            return;
        // Controls that disappear or move into place are no fault.
        game.Wait(1);
        foreach (var fault in found.Intersect(ScreenInvariants.FindViolations(game.Stage)))
            Report($"{fault} ({Views?.GetTop()}, {Localizer.Instance?.CurrentLanguageCode}, {game.Stage.Window.Size})");
    }

    /// <summary>There must always be something to click, and a way home, if need be through a lesson.</summary>
    void CheckWayHome()
    {
        game.Connection = ConnectionQuality.Good;
        if (!game.HasServer)
            game.StartServer();
        if (!game.WaitUntil(() => !game.IsOpen || ReachableControls.Find(game.Stage.Stage).Any()))
            Report("There is nothing to click");
        // The player has to click a button or two first.
        absences = game.WaitUntil(() => !game.IsOpen || game.IsPlaying, atMost: 10) ? 0 : absences + 1;
        if (absences == LongestAbsence)
            Report("The game doesn't come back");
        var (patience, lesson) = (Patience, default(TutorialStep));
        while (game.Session is { IsPaused: false, Features.Tutorial: var tutorial } && (tutorial.IsInTutorial || Views?.GetTop() is not MapUI.VM))
        {
            if (tutorial.CurrentStep != lesson)
                (patience, lesson) = (Patience, tutorial.CurrentStep);
            if (patience-- == 0)
            {
                Report(lesson is null ? $"Escape doesn't lead back to the map from {Views?.GetTop()}" : $"The player is stuck in the lesson {lesson}");
                return;
            }
            if (tutorial.IsInTutorial && patience % 2 == 0 && player.FollowTonka())
                continue;
            // A present may cover the lesson, and some questions return after each Escape.
            if (tutorial.IsInTutorial || patience < Patience / 2)
            {
                player.Click();
            }
            else
            {
                Remember($"Escape from {Views?.GetTop()}");
                game.Stage.PressKey(Key.Escape);
            }
            game.Wait(2);
        }
    }

    /// <summary>Neither number may grow over thousands of steps.</summary>
    void Measure()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Console.WriteLine($"Seed {seed}, step {step}: {game.UI.FindDescendants<Node>().Count()} nodes, {GC.GetTotalMemory(forceFullCollection: true) / 1_000_000} MB");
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
            {string.Join('\n', deeds)}
            {picture}
            """);
    }
}
