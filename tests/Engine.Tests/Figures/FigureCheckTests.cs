/*
 * Runs the Figures program as illustrators do and judges it by exit code and output. One test
 * checks the game's own figures and expects code 0. The other writes a content folder with one
 * good figure and four faulty ones, passes it with --content and expects code 1 and a message for
 * each fault. Part draws the shapes for these figures, and Check starts the process and collects
 * its output.
 */
using System.Diagnostics;

namespace Engine.Tests;

/// <summary>The check that illustrators run: <c>tools/Figures check</c>.</summary>
public sealed class FigureCheckTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("figures").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task All_minions_of_the_game_pass_the_figure_check()
    {
        var (code, output) = await Check();
        Assert.True(code == 0, output);
    }

    [Fact]
    public async Task The_check_reports_figures_that_are_too_wide_lack_colour_or_have_no_visible_eyes()
    {
        // The option --content gets the parent of this folder, so the name "figures" is part of
        // the layout that the program expects.
        var figures = Directory.CreateDirectory(Path.Combine(folder, "figures")).FullName;
        File.WriteAllText(Path.Combine(figures, "materials.svg"), """<svg xmlns="http://www.w3.org/2000/svg"/>""");
        // All five figures share this build. The weapon is drawn last, and in the middle of the
        // attack it moves by (-100, -100) from its pivot at (100, -50) to (0, -150), which is the
        // pivot of the eyes. A figure with a weapon part thus covers its eyes for a while,
        // although they are visible at rest.
        File.WriteAllText(Path.Combine(figures, "builds.json"), """
            {
              "stick": {
                "draw_order": ["shadow", "body", "head", "eyes", "weapon"],
                "parts": {
                  "shadow": {"parent": "ground", "pivot": [0, 0], "rest": [0, 0, 0]},
                  "body": {"parent": "ground", "pivot": [0, -50], "rest": [0, 0, 0]},
                  "head": {"parent": "body", "pivot": [0, -150], "rest": [0, 0, 0]},
                  "eyes": {"parent": "head", "pivot": [0, -150], "rest": [0, 0, 0]},
                  "weapon": {"parent": "body", "pivot": [100, -50], "rest": [0, 0, 0]}
                },
                "animations": {"attack": {"length": 1, "loop": false, "keys": {"weapon": [[0.2, 0, 0, 0, 1, 1], [0.3, 0, -100, -100, 1, 1], [0.7, 0, -100, -100, 1, 1], [0.8, 0, 0, 0, 1, 1]]}}}
              }
            }
            """);
        // Each faulty figure differs from "fine" in one respect: a body that is too wide, grey
        // parts, a weapon that hides the eyes, or no eyes. The steps of "fine" show that different
        // scales are accepted.
        File.WriteAllText(Path.Combine(figures, "greenskins.json"), """
            {
              "fine": {"build": "stick", "parts": {"body": "green", "head": "green", "eyes": "dot"}, "steps": [{"scale": 0.8}, {}, {"scale": 1.1}]},
              "wide": {"build": "stick", "parts": {"body": "plank", "head": "green", "eyes": "dot"}},
              "pale": {"build": "stick", "parts": {"body": "grey", "head": "grey", "eyes": "dot"}},
              "rude": {"build": "stick", "parts": {"body": "green", "head": "green", "eyes": "dot", "weapon": "green"}},
              "bare": {"build": "stick", "parts": {"body": "green", "head": "green"}}
            }
            """);
        File.WriteAllText(Path.Combine(figures, "parts.svg"), $"""
            <svg xmlns="http://www.w3.org/2000/svg"><defs>
              {Part("green", 100, "#7cc543")}{Part("grey", 100, "#888888")}{Part("plank", 450, "#7cc543")}{Part("dot", 30, "#ffffff")}
            </defs></svg>
            """);

        var (code, output) = await Check("--content", folder);
        Assert.Equal(1, code);
        // Messages start with the figure's name and a comma, so this finds any complaint about the
        // good figure.
        Assert.DoesNotContain("fine, ", output);
        // The width of 458 is the plank's 450 plus half of the outline of 8 on both sides.
        foreach (var problem in new[] { "wide, step 1: 458 x", "pale, step 1: only 0 %", "rude, step 1: the eyes are hidden", "bare, step 1: no eyes" })
            Assert.Contains(problem, output);
    }

    /// <summary>
    /// The shape is centred on the origin. Its height follows the width up to 100, so the plank is
    /// 450 x 100, while the others are squares.
    /// </summary>
    static string Part(string id, int width, string color) =>
        $"""<g id="{id}" stroke="#1d1430" stroke-width="8"><rect x="{-width / 2}" y="{-Math.Min(width, 100) / 2}" width="{width}" height="{Math.Min(width, 100)}" fill="{color}"/></g>""";

    /// <summary>Runs in its own process, because the check reports every warning in the log as its own.</summary>
    static async Task<(int Code, string Output)> Check(params string[] options)
    {
        // The program is expected beside the test assembly, which is also its working directory.
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Figures"), ["check", .. options])
        {
            WorkingDirectory = AppContext.BaseDirectory,
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        // The output is read to its end before waiting for the exit. In the other order, a program
        // that fills the pipe would block, and both sides would wait forever.
        var output = await process.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        return (process.ExitCode, output);
    }
}
