namespace Brindlefog;

/// <summary>Checks the choices in the settings and the profile.</summary>
sealed class ShellCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var (settings, profile) = (config.Settings, config.Profile);
        findings.Require(settings.Resolutions.Count > 0, "settings, resolutions", "needs one");
        findings.Require(settings.ScreenModes.Count > 0 && settings.ScreenModes.All(Enum.IsDefined), "settings, screenModes", "has numbers from 0 to 3");
        findings.Require(settings.Languages.Contains("en"), "settings, languages", "has \"en\", which every text has");
        findings.Require(config.Rating.BadRating is >= 0 and < 5, "rating, badRating", "is from 0 to 4, because players who like the game give more stars");
        findings.Require(config.Rating.MinDelayBetweenPopups >= 60, "rating, minDelayBetweenPopups", "is a minute at least");
        findings.Require(profile.FirstNames.Count > 0 && profile.SecondNames.Count > 0, "profile", "needs first and second names");
        findings.Require(profile.StarterProfilePictures.Count > 0 && profile.StarterFrames.Count > 0, "profile", "needs pictures and frames");
        CheckPictures(config, findings);
    }

    /// <summary>A picture without a drawing would be shown as the first one.</summary>
    static void CheckPictures(ConfigData config, Findings findings)
    {
        var won = config.Achievements.Achievements.Select(achievement => achievement.Rewards)
            .Concat(config.Shop.Tabs.SelectMany(tab => tab.All).Select(item => item.Item)).SelectMany(reward => reward.ProfileBoni).ToList();
        int[] pictures = [.. config.Profile.StarterProfilePictures, .. won.SelectMany(reward => reward.PictureIDs)];
        int[] frames = [.. config.Profile.StarterFrames, .. won.SelectMany(reward => reward.FrameIDs)];
        foreach (var (kind, offered, count) in ((string, int[], int)[])[("picture", pictures, PlayerPicture.Count), ("frame", frames, PlayerPicture.FrameCount)])
        {
            foreach (var id in offered.Where(id => id < 0 || id >= count))
                findings.Require(false, "profile", $"offers only pictures and frames that exist, not the {kind} {id}");
            foreach (var id in Enumerable.Range(0, count).Except(offered))
                findings.Require(false, "profile", $"gives players a way to get the {kind} {id}");
        }
    }
}
