/*
 * Tests the lists and limits behind the settings, the rating popup and the player's profile.
 * CheckPictures then collects the pictures and frames that players can get and compares them with
 * those that exist.
 */
namespace Brindlefog;

/// <summary>Checks the choices in the settings and the profile.</summary>
sealed class ShellCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var (settings, profile) = (config.Settings, config.Profile);
        findings.Require(settings.Resolutions.Count > 0, "settings, resolutions", "must not be empty");
        // Requires at least one mode separately, because All is true for an empty list.
        findings.Require(settings.ScreenModes.Count > 0 && settings.ScreenModes.All(Enum.IsDefined), "settings, screenModes",
            "must have at least one number, each from 0 to 3");
        findings.Require(settings.Languages.Contains("en"), "settings, languages", "must contain 'en', because every text is available in English");
        findings.Require(config.Rating.BadRating is >= 0 and < 5, "rating, badRating",
            $"must be between 0 and 4, because 5 stars are always a good rating, but is {config.Rating.BadRating}");
        findings.Require(config.Rating.MinDelayBetweenPopups >= 60, "rating, minDelayBetweenPopups",
            $"must be at least 60 seconds, but is {config.Rating.MinDelayBetweenPopups}");
        findings.Require(profile.FirstNames.Count > 0 && profile.SecondNames.Count > 0, "profile", "firstnames and secondnames must not be empty");
        findings.Require(profile.StarterProfilePictures.Count > 0 && profile.StarterFrames.Count > 0, "profile", "profilePictures and frames must not be empty");
        CheckPictures(config, findings);
    }

    /// <summary>The game would show the first picture in place of one that doesn't exist.</summary>
    static void CheckPictures(ConfigData config, Findings findings)
    {
        // Achievements and shop items are the two sources besides the starting set. Their profile
        // rewards go into one list, which is read twice below, for pictures and for frames.
        var rewards = config.Achievements.Achievements.Select(achievement => achievement.Rewards)
            .Concat(config.Shop.Tabs.SelectMany(tab => tab.All).Select(item => item.Item)).SelectMany(reward => reward.ProfileBoni).ToList();
        int[] pictures = [.. config.Profile.StarterProfilePictures, .. rewards.SelectMany(reward => reward.PictureIDs)];
        int[] frames = [.. config.Profile.StarterFrames, .. rewards.SelectMany(reward => reward.FrameIDs)];
        CheckIds("picture", pictures, PlayerPicture.Count);
        CheckIds("frame", frames, PlayerPicture.FrameCount);

        // Compares in both directions: ids on offer that don't exist, and existing ids that aren't
        // on offer. With a count of 3 and the ids 0, 1 and 5 on offer, it reports 5 as out of
        // range and 2 as not available.
        void CheckIds(string kind, int[] offered, int count)
        {
            // Valid ids run from 0 to count - 1. These cases are already known to be wrong, so
            // they are added without a condition.
            foreach (var id in offered.Where(id => id < 0 || id >= count))
                findings.Add($"profile, {kind} {id}", $"must be between 0 and {count - 1}, because there are no others");
            // Except removes each id on offer from the full range, and what remains can't be
            // obtained. Raising the number of pictures therefore demands a source for each new
            // one.
            foreach (var id in Enumerable.Range(0, count).Except(offered))
                findings.Add($"profile, {kind} {id}", "must be available to players: from the start, for an achievement or in the shop");
        }
    }
}
