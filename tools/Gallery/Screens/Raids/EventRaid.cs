namespace Gallery;

sealed class EventRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(new EventRaidVM(shell.Raids(), shell.Features.EventRaidLeaderboard));
    }
}

sealed class EventRanking() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(new EventRaidLeaderboardUI.VM(shell.Features.EventRaidLeaderboard, shell.Features.Raids, shell.Features.Avatars, shell.Views, () => { }));
    }
}

sealed class EventPrize() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Save.Event.LastEventRank = 37;
        return shell.Show(new EventRaidVM(shell.Raids(), shell.Features.EventRaidLeaderboard), new EventRaidRewardPopup.VM(shell.Features.EventRaidLeaderboard, shell.Views));
    }
}

/// <summary>Somebody has been further than the stage that is to be fought now.</summary>
sealed class Portal() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var raid = new MainRaidVM(shell.Raids());
        return shell.Show(raid, raid.UsePortalViewModel);
    }
}
