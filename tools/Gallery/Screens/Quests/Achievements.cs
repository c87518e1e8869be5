/*
 * Shows the achievements screen at different degrees of progress. The entries pass a callback to
 * the static Show, which unlocks passes, lets the callback change the achievements and only then
 * creates the view model. Two entries also scroll or click once the screen is shown.
 */
namespace Gallery;

/// <summary>Some medals can be collected, one needs a pass.</summary>
sealed class Achievements() : Entry("Screens")
{
    public override Node Create() => Show(Some);

    /// <summary>
    /// Passes are unlocked first, so that rewards claimed in the callback can already depend on
    /// them.
    /// </summary>
    public static Node Show(Action<Brindlefog.Achievements> reach, params ReadOnlySpan<PassType> passes)
    {
        var shell = new SampleShell();
        foreach (var pass in passes)
            shell.Features.Save.Achievements.UnlockPass(pass);
        reach(shell.Features.Achievements);
        return shell.Show(shell.Home(), new AchievementsUI.VM(shell.Features.Achievements, shell.Features.Currencies, shell.Views));
    }

    /// <summary>
    /// Spreads the achievements over four degrees of progress, by their position in the list.
    /// </summary>
    public static void Some(Brindlefog.Achievements achievements)
    {
        var index = 0;
        foreach (var id in achievements.All.Select(step => step.Id).Distinct().ToList())
        {
            var step = index % 4;
            // Step 3 has no requirement of its own here: Math.Min keeps the lookup at step 2.
            achievements.Set(id, achievements[id, Math.Min(step, 2)]!.Required);
            // Earlier steps are claimed, and the reached one too unless the index is a multiple of
            // 5. Index 5 has step 1: step 0 is claimed, step 1 stays open.
            foreach (var completed in achievements.All.Where(other => other.Id == id && (other.Step < step || index % 5 > 0 && other.Step == step)))
                completed.TryClaim();
            index++;
        }
        achievements.Increase("achievement_damage", 3_000_000);
    }
}

/// <summary>The player owns both passes.</summary>
sealed class AchievementsWithPasses() : Entry("Screens")
{
    public override Node Create() => Achievements.Show(Achievements.Some, PassType.SOUL, PassType.PORTAL);
}

/// <summary>Everything is done and collected.</summary>
sealed class AchievementsAllDone() : Entry("Screens")
{
    public override Node Create() => Achievements.Show(
        all =>
        {
            foreach (var step in all.All)
            {
                step.Set(step.Required);
                step.TryClaim();
            }
        },
        PassType.SOUL, PassType.PORTAL);

    /// <summary>
    /// An offset far past the content, to get to the end of the list.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => shown.FindDescendants<ScrollArea>().Last().Offset = new(0, 99999);
}

/// <summary>A reward that needs a pass.</summary>
sealed class AchievementsPass() : Entry("Screens")
{
    public override Node Create() => Achievements.Show(all => all.Set("achievement_evolve_minions_soul", 10));

    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindDescendants<AchievementUI>().First().FindDescendants<TextButton>().Single());
}
