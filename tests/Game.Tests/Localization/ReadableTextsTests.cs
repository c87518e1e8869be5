using System.Collections.Concurrent;
using Gallery;

namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public class ReadableTextsTests
{
    /// <summary>Seconds that something may take until it stands in its place.</summary>
    const double LongestWay = 3;

    /// <summary>Texts of the developers, which are as long as they are.</summary>
    static readonly HashSet<string> sheets = ["minions", "states", "scripts-of-the-world", "text-styles"];

    static readonly string[] languages = ["en", "cz", "de", "es", "fr", "pl", "tr"];

    /// <summary>
    /// Each screen is made once, in English, and then hears every other language: a text that kept its old words would be
    /// found by whoever looks at the pictures, one without enough room is found here.
    /// </summary>
    [Fact]
    public void Every_text_of_the_gallery_has_its_place_in_every_language()
    {
        var entries = Entry.FindAll().Where(entry => !sheets.Contains(entry.Name)).ToList();
        var faults = new ConcurrentBag<string>();
        var workers = Math.Min(Environment.ProcessorCount, 8);
        using var together = new Barrier(workers);
        var threads = Enumerable.Range(0, workers).Select(number => new Thread(() => Work(number))).ToList();
        try
        {
            threads.ForEach(thread => thread.Start());
            threads.ForEach(thread => thread.Join());
        }
        finally
        {
            Sample.Speak("en");
        }
        Assert.True(faults.IsEmpty, string.Join(Environment.NewLine, faults.Order()));

        void Work(int number)
        {
            var stages = new List<(string Name, TestStage Stage)>();
            for (var i = number; i < entries.Count; i += workers)
            {
                var stage = new TestStage(1280, 720) { IsWatched = false };
                var shown = stage.Show(entries[i].Create());
                entries[i].Use(stage, shown);
                stage.Wait(Math.Max(1, entries[i].Ready));
                stages.Add((entries[i].Name, stage));
            }
            foreach (var language in languages)
            {
                together.SignalAndWait();
                if (number == 0)
                    Sample.Speak(language);
                together.SignalAndWait();
                foreach (var (name, stage) in stages)
                {
                    stage.Wait(.1);
                    var found = TextCheck.FindFaults(stage.Stage);
                    for (var end = stage.Loop.RealTime + LongestWay; found.Count > 0 && stage.Loop.RealTime < end; found = TextCheck.FindFaults(stage.Stage))
                        stage.Wait(.25);
                    foreach (var fault in found)
                        faults.Add($"{language}, {name}: {fault.ReplaceLineEndings(" ")}");
                }
            }
            stages.ForEach(item => item.Stage.Dispose());
        }
    }
}
