/*
 * Makes sure that the lists in the settings and the profile offer something to choose, and that
 * the values for the rating popup keep to their limits. Each rule stands alone, so their order
 * doesn't matter.
 */
namespace Brindlefog;

/// <summary>What the settings and the profile choose from.</summary>
sealed class ShellCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var (settings, profile) = (config.Settings, config.Profile);
        findings.Demand(settings.Resolutions.Count > 0, "settings, resolutions", "needs one");
        // All accepts an empty list, so the count is checked as well. Enum.IsDefined refuses
        // numbers that no screen mode has.
        findings.Demand(settings.ScreenModes.Count > 0 && settings.ScreenModes.All(Enum.IsDefined), "settings, screenModes", "has numbers from 0 to 3");
        findings.Demand(settings.Languages.Contains("en"), "settings, languages", "has \"en\", which every text has");
        findings.Demand(config.Rating.BadRating is >= 0 and < 5, "rating, badRating", "leaves a star for who likes the game");
        findings.Demand(config.Rating.MinDelayBetweenPopups >= 60, "rating, minDelayBetweenPopups", "is a minute at least");
        findings.Demand(profile.FirstNames.Count > 0 && profile.SecondNames.Count > 0, "profile", "needs first and second names");
        findings.Demand(profile.StarterProfilePictures.Count > 0 && profile.StarterFrames.Count > 0, "profile", "needs pictures and frames");
    }
}
