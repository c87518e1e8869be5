namespace Gallery;

/// <summary>In the middle of an event, and of its ranking.</summary>
sealed class EventRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(server: new());
        shell.Features.Raids.EventRaid.SkipTo(13);
        // That of the last event was taken long ago.
        shell.Features.EventRaidLeaderboard.ClaimEventReward();
        return shell.Show(new EventRaidVM(shell.Raids(), shell.Features.EventRaidLeaderboard));
    }
}

class EventRanking() : Entry("Screens")
{
    protected virtual SampleServer? Server => new();

    public override Node Create()
    {
        var shell = new SampleShell(server: Server);
        return shell.Show(new EventRaidLeaderboardUI.VM(shell.Features.EventRaidLeaderboard, shell.Features.Raids, shell.Features.Avatars, shell.Views, () => { }));
    }
}

/// <summary>The server is away.</summary>
sealed class EventRankingUnanswered : EventRanking
{
    protected override SampleServer? Server => null;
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
