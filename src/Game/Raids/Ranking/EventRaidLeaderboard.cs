namespace Brindlefog;

/// <summary>
/// The ranking of the running event raid, which the server keeps. It counts the player's points at once and reports their sum, so
/// that a report that got lost is made up for by the next one, be it after a restart. When an event is over the server is asked, until it answers, what
/// the player has come to; the reward waits in the save for who picks it up.
/// </summary>
public sealed class EventRaidLeaderboard : ViewModel
{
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
    bool isEvaluating;

    public EventRaidLeaderboard(EventRaidRankingData data, PlayerProfile player, Raids raids, Rewards rewards, FeatureSurroundings around)
    {
        (this.data, this.player, this.raids, this.rewards) = (data, player, raids, rewards);
        (backend, isBanned) = (around.Backend, around.Bans.CheckIfBannedFromSocialFeatures);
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
        EvaluateLastEvent().Forget();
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
        get => data.ScoredEvent == period ? data.Score : 0;
        set
        {
            if (data.ScoredEvent != period)
                (data.LastScoredEvent, data.LastScore) = (data.ScoredEvent, data.Score);
            (data.ScoredEvent, data.Score) = (period, value);
        }
    }

    float ScoreIn(DateTime ended) => data.ScoredEvent == ended ? data.Score : data.LastScoredEvent == ended ? data.LastScore : 0;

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
    async Task EvaluateLastEvent()
    {
        if (isEvaluating)
            return;
        isEvaluating = true;
        try
        {
            // On a clock that was put back the last one has been paid already.
            while (data.LastEventId != raids.CurrentEventId && data.LastEventId != raids.CurrentEventId + 1)
            {
                // The next event may begin while the server thinks.
                var (present, presentRaid) = (raids.CurrentEventId, raids.ActiveRaidId);
                var ended = raids.StartTimeForEvent(data.LastEventId);
                // What the server has missed counts all the same, unless it is too late for it.
                if (ScoreIn(ended) > 0 && !isBanned() && (await backend.UpdateOwnLeaderboardScore(ended, ScoreIn(ended))).IsUndecided)
                    return;
                var answer = await backend.GetOwnLeaderboardEntry(ended);
                if (!answer.IsSuccess)
                    return;
                var reward = answer.Rank < 1 ? null : raids.RewardForRaidAndRank(data.LastRaidId, answer.Rank);
                // Nobody has picked up the one before.
                ClaimEventReward();
                (data.LastEventRank, data.LastEventId, data.LastRaidId) = (answer.Rank, present, presentRaid);
                LastEventReward = reward;
            }
        }
        finally
        {
            isEvaluating = false;
        }
    }

    public sealed record Entry(float Score, int Rank, int Index, PublicProfileData? Profile, bool IsOwnEntry, string UserId) : ILeaderboardEntry;
}
