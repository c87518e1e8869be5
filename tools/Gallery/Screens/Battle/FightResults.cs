/*
 * Shows the results of fights: wins, a defeat and a win in the arena. Victory also holds what the
 * others share: the title, the rewards and Show, which adds the offer of a film and opens the
 * result in front of the raid.
 */
namespace Gallery;

/// <summary>A win that has unlocked a building.</summary>
sealed class Victory() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        // Two hours without films.
        shell.Features.Ads.ExtendAdsFreeExpirationDate(7200);
        // Passed to the result as its last argument; VictoryWithoutNews leaves it out.
        var unlocked = new UnlockNotificationPopup.VM("map#tavern", LC.RAID_REWARDS_NOTIFICATION_DESCRIPTION_TAVERN, () => { });
        return Show(shell, new VictoryRewardUI.VM(StageTitle, Pay(), shell.Features.Avatars, null, null, canContinue: true, unlocked));
    }

    /// <summary>
    /// One more than the stage in the save of SampleShell, which is 97.
    /// </summary>
    public static string StageTitle => Localizer.LocalizeFormatted(LC.RAID_REWARDS_STAGE, 98);

    /// <summary>
    /// The additional reward fits the factor of 2: another 1100 gold makes 2200. It repeats neither
    /// the portal nor the shards.
    /// </summary>
    public static BattleRewards Pay() => new()
    {
        Gold = 1100, Portals = 1, ShardID = 38, ShardAmount = 4, AdditionalRewardFactor = 2, AdditionalReward = new() { Gold = 1100 },
    };

    /// <summary>Shows a result that offers a higher reward for watching a film.</summary>
    public static Node Show(SampleShell shell, BattleResultUIVM result)
    {
        var features = shell.Features;
        // The offer is added before the result is shown, and needs the same shell that the result
        // was made for.
        result.OfferAdReward(features.Ads, features.Currencies, features.Rewards, shell.Views);
        return shell.Show(new MainRaidVM(shell.Raids()), result);
    }
}

sealed class VictoryWithoutNews() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var result = new VictoryRewardUI.VM(Victory.StageTitle, Victory.Pay(), shell.Features.Avatars, null, null, canContinue: true);
        return Victory.Show(shell, result);
    }
}

sealed class Defeat() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        // Like the rewards of a win, these keep the extra gold equal to the base, 275 + 275, to
        // match the factor of 2.
        var rewards = new BattleRewards { Gold = 275, AdditionalRewardFactor = 2, AdditionalReward = new() { Gold = 275 } };
        return Victory.Show(shell, new DefeatRewardUI.VM(Victory.StageTitle, rewards, shell.Features.Avatars, null, null, canContinue: true));
    }
}

/// <summary>In the arena the result names the opponent.</summary>
sealed class ArenaVictory() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        // Has no stage, so the title is empty. It is opened with shell.Show instead of
        // Victory.Show, and therefore offers no film.
        var result = new VictoryRewardUI.VM("", new() { Trophies = 6, Score = 10 }, shell.Features.Avatars, null, null, canContinue: false);
        result.SetOpponentData(new() { Name = "Auntie Kettle", ProfilePicture = 24, ProfileFrame = 13 });
        return shell.Show(new MainRaidVM(shell.Raids()), result);
    }
}
