using System.Collections.Concurrent;
using System.Diagnostics;

namespace Monkey;

/// <summary>So many steps of one player, and after each the question whether all is as it must be.</summary>
/// <param name="seed">What the player does is drawn from it; every third one is rich.</param>
/// <param name="steps">How many.</param>
/// <param name="played">The folder of a game to go on with; none for a new one.</param>
sealed class Session(int seed, int steps, string? played)
{
    const int Remembered = 30, Riches = 5_000_000;

    /// <summary>Presses of Escape, and answers to Tonka in one step of a lesson.</summary>
    const int Patience = 80;

    /// <summary>So often in a row there may be no game on the way home.</summary>
    const int LongestAbsence = 4;

    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(.5);

    /// <summary>Parts of a save that count and remember, so they are no return for a payment.</summary>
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

    /// <summary>So long after the server was gone or the line bad there may still be complaints.</summary>
    bool IsInTrouble => !game.HasServer || game.Line != Line.Good || Stopwatch.GetTimestamp() < troubleEnds;

    DateTime Today => game.UI.ViewModel.Initializer.GameTime.Now.Date;

    Views? Views => game.UI.ViewModel.Game.FindBelow<Views>().FirstOrDefault();

    /// <returns>How many faults were found.</returns>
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
                // It may have been closing all the time.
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

    /// <summary>Nobody waits any more for the chat of a game that was closed.</summary>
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
        if (!game.HasServer || game.Line != Line.Good)
            troubleEnds = Stopwatch.GetTimestamp() + 15 * Stopwatch.Frequency;
        if (!game.IsOpen)
            Reopen();
        // A game that begins does so behind the loading screen.
        if (game.LongestFrame > longestFrame && !hasBegun)
            Report($"A frame took {game.LongestFrame.TotalSeconds:0.0} s");
        (game.LongestFrame, hasBegun) = (default, false);
        if (game.IsPlaying && Views is { } views && ScreenLaws.FindCover(views) is { } cover)
            Report(cover);
        CheckSave();
        // A painted frame takes as long as hundreds of others.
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
        // Who quits stops the game before it is saved.
        left = isWhole && !game.IsKilled && !IsInTrouble && game.Run is { IsPaused: true, Features: var features } && !SaveLaws.HasTicketToReturn(features.Save)
            ? new(features.Save) : null;
        account = game.UI.ViewModel.Initializer.UserId;
        if (!game.HasServer)
            game.StartServer();
        game.Reopen();
        Start();
    }

    /// <summary>A game was built from a save. It is the one that was left.</summary>
    void Greet(Game.VM run)
    {
        last = null;
        hasBegun = true;
        var save = run.Features.Save;
        // Who has deleted his account begins anew, and a new day brings new notes, quests and raids.
        if (left is not null && (account, day) == (game.UI.ViewModel.Initializer.UserId, Today))
        {
            var found = new SaveSnapshot(save);
            List<string> others = ["timestamp", "time"];
            // The next start can bring new tickets.
            if (left.TicketTime != found.TicketTime)
                others.AddRange(["guild", "currency"]);
            // The server told how the last event went while the window closed, and is asked again.
            if (left.Events != found.Events)
                others.Add("event");
            // What the guild was told while the window closed is told again, and counts once.
            if (save.Guild.Work.Count + save.Guild.Requests.Count > 0)
                others.Add("guild");
            foreach (var part in left.FindChanges(found).Except(others))
                Report($"Another game after the next start, {left.Compare(part, found)}");
        }
        left = null;
        if (save.Starts < 2 && seed % 3 == 0)
            foreach (var currency in Enum.GetValues<Currency>())
                save.Currency.SetAmount(currency, Riches);
    }

    void CheckSave()
    {
        if (game.Run is not { IsPaused: false, Features: var features })
            return;
        foreach (var fault in SaveLaws.FindFaults(features.Save).Concat(SaveLaws.FindFaults(features)))
            Report(fault);
        // Whoever quits right after a long absence leaves the game as it was before.
        day = Today;
        var (before, now) = (last, new SaveSnapshot(features.Save));
        last = now;
        // Half a lesson is not saved.
        isWhole = !features.Tutorial.IsInTutorial;
        // A ticket is paid a moment before the fight.
        if (before?.FindPayment(now).Except([Currency.Ticket, Currency.GuildBossTicket]).ToList() is { Count: > 0 } paid && !before.FindChanges(now).Except(records).Any())
            Report($"{string.Join(" and ", paid)} paid for nothing");
    }

    void CheckScreen()
    {
        game.Wait(2);
        if (!game.IsPlaying)
            return;
        var found = ScreenLaws.FindFaults(game.Stage).ToList();
        if (found.Count == 0)
            return;
        // What goes, or moves into its place, is no fault.
        game.Wait(1);
        foreach (var fault in found.Intersect(ScreenLaws.FindFaults(game.Stage)))
            Report($"{fault} ({Views?.GetTop()}, {Localizer.Instance?.CurrentLanguageCode}, {game.Stage.Window.Size})");
    }

    /// <summary>There is always something to click, and a way home, if need be through a lesson.</summary>
    void CheckWayHome()
    {
        game.Line = Line.Good;
        if (!game.HasServer)
            game.StartServer();
        if (!game.WaitUntil(() => !game.IsOpen || ReachableControls.Find(game.Stage.Stage).Any()))
            Report("There is nothing to click");
        // The player has to press a button or two.
        absences = game.WaitUntil(() => !game.IsOpen || game.IsPlaying, atMost: 10) ? 0 : absences + 1;
        if (absences == LongestAbsence)
            Report("The game doesn't come back");
        var (patience, lesson) = (Patience, default(TutorialStep));
        while (game.Run is { IsPaused: false, Features.Tutorial: var tutorial } && (tutorial.IsInTutorial || Views?.GetTop() is not MapUI.VM))
        {
            if (tutorial.CurrentStep != lesson)
                (patience, lesson) = (Patience, tutorial.CurrentStep);
            if (patience-- == 0)
            {
                Report(lesson is null ? $"Escape doesn't lead home from {Views?.GetTop()}" : $"There is no way out of {lesson}");
                return;
            }
            if (tutorial.IsInTutorial && patience % 2 == 0 && player.FollowTonka())
                continue;
            // A present lies over the lesson, and some questions come again after each Escape.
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

    /// <summary>Over thousands of steps neither may grow.</summary>
    void Measure()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Console.WriteLine($"Seed {seed}, step {step}: {game.UI.FindBelow<Node>().Count()} nodes, {GC.GetTotalMemory(forceFullCollection: true) / 1_000_000} MB");
    }

    /// <summary>Each kind once, with what was done before.</summary>
    void Report(string fault)
    {
        if (!faults.Add(string.Join('\n', fault.Split('\n').Take(4))))
            return;
        var picture = Path.Combine(Path.GetTempPath(), $"monkey-{seed}-{step}.png");
        game.Paint();
        game.Stage.SavePicture(picture);
        Console.WriteLine($"""
            === Seed {seed}, step {step}: {fault}
            {string.Join('\n', deeds)}
            {picture}
            """);
    }
}
