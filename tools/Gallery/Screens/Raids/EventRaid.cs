namespace Gallery;

/// <summary>In the middle of an event and of its ranking.</summary>
sealed class EventRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(server: new());
        shell.Features.Raids.EventRaid.SkipTo(13);
        // The reward of the last event would cover the screen.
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

/// <summary>Without a response from the server.</summary>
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
        var leaderboard = shell.Features.EventRaidLeaderboard;
        return shell.Show(new EventRaidVM(shell.Raids(), leaderboard), new EventRaidRewardPopup.VM(leaderboard, shell.Views));
    }
}

/// <summary>The player has already been beyond the next stage.</summary>
sealed class Portal() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var raid = new MainRaidVM(shell.Raids());
        return shell.Show(raid, raid.UsePortalViewModel);
    }
}
