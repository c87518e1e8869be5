using System.Diagnostics;
using Brindlefog.Server;
using SaveKill;

namespace Monkey;

/// <summary>Runs the game and its server without a window, as fast as the frames can be calculated.</summary>
sealed class WholeGame : IDisposable
{
    const double FrameTime = 1 / 20d;

    readonly string folder = DataFolder.CreateTemporary().Path;
    readonly SoundPlayer sounds = new("", isAudible: false);
    readonly FrameClock serverTime = new(), deviceTime = new();
    readonly ObservingProxy proxy;
    string address = "http://127.0.0.1:0";
    GameServer? server;

    /// <param name="played">The folder of a game to continue, or null for a new one.</param>
    public WholeGame(string? played)
    {
        Directory.CreateDirectory(PlayerFolder);
        foreach (var file in played is null ? [] : Directory.GetFiles(played))
            File.Copy(file, Path.Combine(PlayerFolder, Path.GetFileName(file)));
        StartServer();
        proxy = new(address) { MessageReceived = DisturbConnection };
        Open(1920, 1080);
    }

    public TestStage Stage { get; private set; } = null!;

    public InitializerUI UI { get; private set; } = null!;

    /// <summary>Null while no game is running.</summary>
    public Game.VM? Session => UI.ViewModel.Game.Session;

    public bool IsPlaying => Session is { IsPaused: false };

    /// <summary>Whether the program is running.</summary>
    public bool IsOpen => !IsKilled && Stage.Stage.IsRunning;

    public bool IsKilled { get; private set; }

    public bool HasServer => server is not null;

    public ConnectionQuality Connection { get; set; }

    /// <summary>The duration of the longest frame since this was last set.</summary>
    public TimeSpan LongestFrame { get; set; }

    /// <summary>Called with each game that was created from a save, before it runs.</summary>
    public Action<Game.VM> GameCreated { get; set; } = _ => { };

    string PlayerFolder => Path.Combine(folder, "player");

    public void Reopen()
    {
        var size = Stage.Window.Size;
        Close();
        Open(size.Width, size.Height);
    }

    /// <summary>Nothing more is saved after this.</summary>
    public void Kill() => IsKilled = true;

    public void StartServer()
    {
        server = Task.Run(() => GameServer.Start(new()
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            Url = address,
            Time = serverTime,
            IsForOnePlayer = true,
        })).Result;
        address = server.Address;
    }

    public void StopServer()
    {
        var stoppedServer = server!;
        server = null;
        Task.Run(async () => await stoppedServer.DisposeAsync()).Wait();
    }

    public void Wait(double seconds)
    {
        for (; seconds > 0; seconds -= FrameTime)
            Step(FrameTime);
    }

    /// <summary>Runs frames until the condition holds.</summary>
    /// <param name="atMost">Seconds of real time, because the server takes real time.</param>
    /// <returns>False if the condition didn't hold in time.</returns>
    public bool WaitUntil(Func<bool> condition, double atMost = 30)
    {
        for (var start = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > atMost)
                return false;
            Step(FrameTime);
        }
        return true;
    }

    /// <summary>Suspends the program for some seconds, as on a busy computer.</summary>
    public void Stall(double seconds)
    {
        AdvanceClocks(TimeSpan.FromSeconds(seconds));
        Stage.Stage.RunFrame(Stage.Window.WaitForFrame(), seconds, wasAwake: true);
    }

    /// <summary>Suspends the computer. The program only notices it afterwards.</summary>
    public void SleepFor(TimeSpan span)
    {
        AdvanceClocks(span);
        Stage.Step(1, span.TotalSeconds);
    }

    public void MinimiseFor(TimeSpan span)
    {
        Stage.SendInput(new WindowMinimised());
        AdvanceClocks(span);
        Stage.SendInput(new WindowRestored());
    }

    /// <summary>Moves the computer's clock forward or back. That of the server stays right.</summary>
    public void SetClock(TimeSpan ahead)
    {
        deviceTime.Advance(ahead);
        Stage.Step(1, ahead.TotalSeconds);
    }

    /// <summary>Draws one frame, because drawing can fail too.</summary>
    public void Paint()
    {
        if (!IsOpen)
            return;
        Stage.DrawsFrames = true;
        Stage.Stage.Invalidate();
        Stage.Step();
        Stage.DrawsFrames = false;
    }

    public void Dispose()
    {
        Close();
        sounds.Dispose();
        proxy.Dispose();
        if (server is not null)
            StopServer();
    }

    void Open(int width, int height)
    {
        IsKilled = false;
        Stage = new(width, height) { KeepsFailures = true, DrawsFrames = false };
        UI = Stage.Show(new InitializerUI(new()
        {
            Server = proxy.Address,
            Folder = new(PlayerFolder),
            Addresses = TolvanConfig.At(proxy.Address),
            Sound = new(sounds),
            Clock = deviceTime,
            RestoreAccount = (id, pin) => server?.Restore(id, pin) ?? Task.FromResult(pin ?? ""),
            Notify = (_, _) => { },
            AddFeatures = session => GameCreated(session),
        }));
    }

    /// <summary>Ends without another frame, as the real program does.</summary>
    void Close() => Stage.Dispose();

    void Step(double seconds)
    {
        // After the end nothing is saved any more, so nothing may happen.
        if (!IsOpen)
            return;
        AdvanceClocks(TimeSpan.FromSeconds(seconds));
        // Take the smaller of real time and CPU time, because other programs lengthen the one and other threads the other.
        var (start, cpuTime) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        Stage.Step(1, seconds);
        var time = TimeSpan.FromTicks(Math.Min(Stopwatch.GetElapsedTime(start).Ticks, (Environment.CpuUsage.TotalTime - cpuTime).Ticks));
        LongestFrame = time > LongestFrame ? time : LongestFrame;
    }

    void AdvanceClocks(TimeSpan span)
    {
        serverTime.Advance(span);
        deviceTime.Advance(span);
    }

    /// <summary>Called by the proxy before it forwards a request or its response.</summary>
    void DisturbConnection(string request, bool isResponse)
    {
        if (Connection == ConnectionQuality.Slow)
            Thread.Sleep(Random.Shared.Next(20, 600));
        else if (Connection == ConnectionQuality.Lossy && Random.Shared.Next(3) == 0)
            throw new IOException($"The {(isResponse ? "response to" : "request")} {request} was lost.");
    }
}
