namespace Brindlefog;

/// <summary>
/// The ranking of the running event raid, which the server keeps. It counts the player's points at once and reports their sum, so
/// that a report that got lost is made up for by the next one, be it after a restart. When an event is over the server is asked, until it answers, what
/// the player has come to; the reward waits in the save for who picks it up.
/// </summary>
public sealed class EventRaidLeaderboard : ViewModel
{
    /// <summary>A clock that was put back may go through so many of them once more.</summary>
    const int RememberedEvents = 20;

    readonly EventRaidRankingData data;
    readonly PalomirBackend backend;
    readonly PlayerProfile player;
    readonly Raids raids;
    readonly Rewards rewards;
    readonly Func<bool> isBanned;

    /// <summary>Names the board. The own entry belongs to it, and answers about another one come too late.</summary>
    DateTime period;

    /// <summary>Earned before the server has told the sum so far.</summary>
    float waitingScore;
    bool isSettling;

    public EventRaidLeaderboard(EventRaidRankingData data, PlayerProfile player, Raids raids, Rewards rewards, FeatureSurroundings around)
    {
        (this.data, this.player, this.raids, this.rewards) = (data, player, raids, rewards);
        (backend, isBanned) = (around.Backend, around.Bans.CheckIfBannedFromSocialFeatures);
        if (data.LastEventId > 0)
        {
            // An older save.
            data.Events.Add(new() { Start = raids.StartTimeForEvent(data.LastEventId), RaidId = data.LastRaidId });
            data.LastEventId = 0;
        }
        follow(raids, its => TakeUp(its.EventRaid));
    }

    /// <summary>None until the server has told it.</summary>
    public Entry? OwnEntry
    {
        get;
        private set
        {
            if (setProperty(ref field, value))
                onPropertyChanged(nameof(OwnEntryAsKnown));
        }
    }

    /// <summary>The same as far as this game knows it by itself: who it is, and the points.</summary>
    public Entry OwnEntryAsKnown => OwnEntry ?? new(CountedScore, Rank: 0, Index: -1, player.PublicProfile, IsOwnEntry: true, player.ID ?? "");

    /// <summary>The raid that is ranked.</summary>
    public Raid? EventRaid { get; private set => setProperty(ref field, value); }

    public RankedEventReward? LastEventReward
    {
        get => data.Reward;
        private set => setProperty(() => data.Reward, reward => data.Reward = reward, value);
    }

    /// <summary>0 without one.</summary>
    public int LastEventRank => data.LastEventRank;

    public bool HasUnclaimedEventReward => data.Reward is not null;

    /// <summary>Asks the server how the player stands, and for whatever it owes an answer.</summary>
    public void Sync()
    {
        LoadOwnEntry().Forget();
        SettleEndedEvents().Forget();
    }

    /// <summary>Once a frame, and once after an absence: the others have gone on meanwhile.</summary>
    public void Update(double seconds)
    {
        if (seconds > 60 && OwnEntry is not null)
            Sync();
    }

    public void AddScore(float score)
    {
        if (isBanned())
            return;
        CountedScore += score;
        if (OwnEntry is not { } entry)
        {
            waitingScore += score;
            onPropertyChanged(nameof(OwnEntryAsKnown));
            LoadOwnEntry().Forget();
            return;
        }
        OwnEntry = entry with { Score = entry.Score + score };
        Report().Forget();
    }

    /// <summary>0 when the server doesn't answer.</summary>
    public async Task<int> GetTotalEntries() => (await backend.GetLeaderboard(period, 0, 1)).TotalNumberOfEntries;

    /// <summary>Nobody when the server doesn't answer.</summary>
    public async Task<IReadOnlyList<Entry>> LoadEntries(int startIndex, int amount)
    {
        var answer = await backend.GetLeaderboard(period, startIndex, amount);
        return [.. answer.Entries.Select(entry => new Entry(
            entry.Score, entry.Rank, entry.Index, entry.PublicProfileData, entry.UserId == player.ID, entry.UserId))];
    }

    /// <summary>What this rank wins at the end of the running event.</summary>
    public RankedEventReward? GetRewardForRank(int rank) => rank < 1 ? null : raids.RewardForRaidAndRank(raids.ActiveRaidId, rank);

    /// <summary>Hands out what the last event has brought, once.</summary>
    public void ClaimEventReward()
    {
        if (LastEventReward is not { } reward)
            return;
        LastEventReward = null;
        rewards.Enqueue(reward.RewardConfig);
    }

    /// <summary>In the running event, as far as this game has seen it.</summary>
    float CountedScore
    {
        get => data.Events.Find(known => known.Start == period)?.Score ?? 0;
        set
        {
            var running = data.Events.Find(known => known.Start == period);
            if (running is null)
                data.Events.Add(running = new() { Start = period, RaidId = raids.ActiveRaidId });
            running.Score = value;
            if (data.Events.Count > RememberedEvents)
                data.Events.RemoveAt(0);
        }
    }

    void TakeUp(Raid raid)
    {
        if (period != raids.ActiveEventStart)
        {
            period = raids.ActiveEventStart;
            waitingScore = 0;
            OwnEntry = null;
        }
        EventRaid = raid;
        Sync();
    }

    /// <param name="wasReported">The server has just heard the sum, so there is no use in telling it again.</param>
    async Task LoadOwnEntry(bool wasReported = false)
    {
        var asked = period;
        var answer = await backend.GetOwnLeaderboardEntry(asked);
        if (!answer.IsSuccess || asked != period)
            return;
        // What was earned meanwhile may not have arrived yet, or never will.
        var score = MathF.Max(MathF.Max(answer.Score, OwnEntry?.Score ?? 0) + waitingScore, CountedScore);
        (waitingScore, CountedScore) = (0, score);
        OwnEntry = new(score, answer.Rank, answer.Index, player.PublicProfile, IsOwnEntry: true, player.ID ?? "");
        if (score > answer.Score && !wasReported)
            await Report();
    }

    /// <summary>The rank changes with it.</summary>
    async Task Report()
    {
        if (OwnEntry is { } entry && (await backend.UpdateOwnLeaderboardScore(period, entry.Score)).IsSuccess)
            await LoadOwnEntry(wasReported: true);
    }

    /// <summary>One at a time: each would hand out its own reward.</summary>
    async Task SettleEndedEvents()
    {
        if (isSettling)
            return;
        isSettling = true;
        try
        {
            while (data.Events.Find(known => !known.IsPaid && known.Start < period) is { } ended)
            {
                // What the server has missed counts all the same, unless it is too late for it.
                if (ended.Score > 0 && !isBanned() && (await backend.UpdateOwnLeaderboardScore(ended.Start, ended.Score)).IsUndecided)
                    return;
                var answer = await backend.GetOwnLeaderboardEntry(ended.Start);
                if (!answer.IsSuccess)
                    return;
                if (answer.Rank < 1 || raids.RewardForRaidAndRank(ended.RaidId, answer.Rank) is not { } reward)
                {
                    data.Events.Remove(ended);
                    continue;
                }
                // Nobody has picked up the one before.
                ClaimEventReward();
                (ended.IsPaid, data.LastEventRank) = (true, answer.Rank);
                LastEventReward = reward;
            }
        }
        finally
        {
            isSettling = false;
        }
    }

    public sealed record Entry(float Score, int Rank, int Index, PublicProfileData? Profile, bool IsOwnEntry, string UserId) : ILeaderboardEntry;
}
