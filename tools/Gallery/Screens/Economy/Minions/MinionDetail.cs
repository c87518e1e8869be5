/*
 * Opens the detail view of one sample minion, and lends that set-up to other entries through Show,
 * which takes a predicate and a tab.
 */
namespace Gallery;

/// <summary>Everything about a minion that can evolve.</summary>
sealed class MinionDetail() : Entry("Screens")
{
    public override double ScreenshotDelay => 2;

    public override Node Create() => Show(avatar => avatar.CanEvolve && avatar.EvolutionLevel == 1);

    public static Node Show(Predicate<IAvatar> fits, AvatarDetailedView.Tab tab = AvatarDetailedView.Tab.Stats)
    {
        var shell = new SampleShell();
        var features = shell.Features;
        // First stops at the match, so a predicate that changes the avatar it accepts leaves the
        // others as they were.
        var avatar = SampleMinions.Fill(features).First(avatar => fits(avatar));
        SampleArtefacts.Fill(features);
        return shell.Show(shell.Home(), shell.Details(avatar, tab));
    }
}
