/*
 * Measures how fast the minion archive opens and how little its length slows scrolling. Both
 * benchmarks work through ArchiveVisit, whose constructor sets the language, builds a stage and a
 * save, opens the archive and leaves the time in OpenedIn. Scroll then works on that open screen,
 * so one visit can serve many rounds. The visit owns its stage, so whoever creates it must dispose
 * it.
 */
using System.Diagnostics;

namespace Brindlefog.Bench;

sealed class ArchiveOpening : IBenchmark
{
    public string Text => "milliseconds from the click until the archive shows all 135 minions";

    public double Limit => 100;

    // Other programs can only slow down a round, so the fastest one counts.
    public double Measure() => Enumerable.Range(0, 8).Min(_ =>
    {
        using var visit = new ArchiveVisit();
        return visit.OpenedIn.TotalMilliseconds;
    });
}

sealed class ArchiveScrolling : IBenchmark
{
    public string Text => "time to scroll through all 135 minions of the archive, as a multiple of the time with 27";

    public double Limit => 1.2;

    public double Measure()
    {
        using var visit = new ArchiveVisit();
        var (few, all) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < 12; round++)
        {
            // Short and long lists take turns in one visit, so a slow phase of the machine tends
            // to hit both.
            few = Math.Min(few, visit.Scroll(AvatarFaction.Undead));
            all = Math.Min(all, visit.Scroll(AvatarFaction.All));
        }
        return all / few;
    }
}

/// <summary>The archive of a player who has met half of all minions.</summary>
sealed class ArchiveVisit : IDisposable
{
    readonly TestStage stage;
    readonly ArchiveUI.VM archive;
    readonly ScrollArea list;

    public ArchiveVisit()
    {
        new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage("en");
        stage = new();
        var views = stage.Show(new Views());
        var save = new SaveData();
        // The even ids from 0 to 134 make 68 owned minions out of 135.
        save.Archive.Owned.AddRange(Enumerable.Range(0, 135).Where(id => id % 2 == 0));
        var features = new Features(ShippedConfiguration.Shared, save, FeatureDependencies.Offline(views));
        archive = new(features.Archive, features.AvatarGenerator, views);

        // Building the save, the features and the view model stays outside the time; navigating
        // and the first frame count.
        var start = Stopwatch.GetTimestamp();
        views.NavigateTo(archive);
        stage.Step();
        OpenedIn = Stopwatch.GetElapsedTime(start);
        list = views.FindDescendants<ScrollArea>().First();
    }

    public TimeSpan OpenedIn { get; }

    /// <returns>Seconds for 40 frames of scrolling.</returns>
    public double Scroll(AvatarFaction faction)
    {
        archive.OverviewVM.MinionFilterVM.AvatarFaction = faction;
        stage.Step(10);
        var start = Stopwatch.GetTimestamp();
        for (var frame = 0; frame < 40; frame++)
        {
            // Twenty frames ask for 240 units down and twenty for 240 back up.
            list.Offset += new Vector2(0, frame < 20 ? 12 : -12);
            stage.Step();
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    public void Dispose() => stage.Dispose();
}
