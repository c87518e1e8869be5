/*
 * Compares scrolling a very long guild ranking with scrolling a short one. Each length gets its
 * own stage and sample server, and its median frame time goes into the ratio.
 */
using System.Diagnostics;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>Each row has an emblem of its own, which has to be drawn first.</summary>
sealed class GuildRanking : IBenchmark
{
    const int Frames = 600;

    public string Text => "time to scroll through a ranking of 10,000 guilds, as a multiple of the time with 30";

    public double Limit => 1.2;

    public double Measure() => Measure(10_000) / Measure(30);

    static double Measure(int guilds)
    {
        using var stage = new TestStage();
        var shell = new SampleShell(server: new() { Guilds = guilds });
        stage.Show(shell.Show(shell.Home(), new GuildLeaderboardUI.VM(shell.Features.Guilds, shell.Views)));
        stage.Wait(2);
        // Single throws unless exactly one active area can scroll vertically, so even 30 guilds
        // must overflow the screen.
        var list = shell.Views.FindDescendants<ScrollArea>(onlyActive: true).Single(area => area.LargestOffset.Y > 0);
        var times = new double[Frames];
        for (var frame = 0; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            // Moves 25 units per frame and jumps back to the top once the end is reached.
            list.Offset += new Vector2(0, list.Offset.Y >= list.LargestOffset.Y ? -list.Offset.Y : 25);
            stage.Step();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        // The median ignores a few slow frames, such as those with a collection.
        return times[Frames / 2];
    }
}
