/*
 * Measures the slowest single frame when a player opens the trainer's yard, sorts it or filters
 * it. Open builds a new game with fifty minions on the shared stage, tries these changes one by
 * one and returns the longest time. Measure repeats this and keeps the fastest round.
 */
using System.Diagnostics;

namespace Brindlefog.Bench;

sealed class RosterOpens : IBenchmark
{
    public string Text => "milliseconds to open the trainer's yard with fifty minions, or to change its order or filter";

    /// <summary>Milliseconds of one frame.</summary>
    public double Limit => 16.6;

    public double Measure()
    {
        new Localizer(LocalizationLoader.LoadOffline(), "en").ChangeLanguage("en");
        // In a small window, drawing takes hardly any time. Other programs can only slow down a round, so the fastest one counts.
        using var stage = new TestStage(192, 108);
        // The first two rounds warm up the code and are skipped, which leaves ten.
        return Enumerable.Range(0, 12).Select(_ => Open(stage)).Skip(2).Min();
    }

    static double Open(TestStage stage)
    {
        var views = stage.Show(new Views());
        using var features = new Features(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views));
        // The amounts run from 5 to 152 shards, so the minions differ when sorted by them.
        for (var shard = 0; shard < 50; shard++)
            features.Avatars.GainSpecificShard(shard, 5 + shard * 3);
        // Nothing here opens a minion's details, so that callback may throw.
        var trainer = new AvatarTrainerUI.VM(features.Avatars, features.Artefacts, features.Currencies, _ => throw new NotSupportedException(), views);
        var filter = trainer.SquadSetupViewModel.MinionFilterVM;

        var longest = MeasureFrame(() => views.NavigateTo(trainer));
        foreach (var order in Enum.GetValues<SortType>())
            longest = Math.Max(longest, MeasureFrame(() => filter.SortType = order));
        foreach (var faction in new[] { AvatarFaction.Undead, AvatarFaction.Beasts, AvatarFaction.Demons })
            longest = Math.Max(longest, MeasureFrame(() => filter.ToggleAvatarFaction(faction)));
        // The views go first, then their view model, so that the next round starts on a clean
        // stage.
        views.Destroy();
        trainer.Dispose();
        return longest;

        double MeasureFrame(Action change)
        {
            // This frame finishes what the previous change left behind; otherwise it would count
            // for the next one.
            stage.Step();
            var start = Stopwatch.GetTimestamp();
            change();
            stage.Step();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
