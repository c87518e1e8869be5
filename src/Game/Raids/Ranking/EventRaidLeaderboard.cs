namespace Brindlefog;

/// <summary>
/// The leaderboard of the running event raid, which the server keeps. Points are counted locally and reported as a total, so that
/// the next report makes up for a lost one, even after a restart. After an event the final rank is requested until the server
/// answers. The prize stays in the save until the player collects it.
/// </summary>
public sealed class EventRaidLeaderboard : ViewModel
{
    /// <summary>Paid events are remembered, so that a clock that was put back doesn't pay them again.</summary>
    const int RememberedEvents = 20;

    /// <summary>Seconds. A shorter update is an ordinary frame.</summary>
    const double MinAbsence = 60;

    readonly EventRaidRankingData data;
    readonly PalomirBackend backend;
    readonly PlayerProfile player;
    readonly Raids raids;
    readonly Rewards rewards;
    readonly Func<bool> isBanned;

    /// <summary>The start of the running event, which identifies its leaderboard. Responses for another one are ignored.</summary>
    DateTime period;

    /// <summary>Points earned before the server has sent the previous total.</summary>
    float waitingScore;
    bool isSettling;

    public EventRaidLeaderboard(EventRaidRankingData data, PlayerProfile player, Raids raids, Rewards rewards, FeatureDependencies dependencies)
    {
        (this.data, this.player, this.raids, this.rewards) = (data, player, raids, rewards);
        (backend, isBanned) = (dependencies.Backend, dependencies.Bans.CheckIfBannedFromSocialFeatures);
        if (data.LastEventId > 0)
        {
            // Converts an older save.
            data.Events.Add(new() { Start = raids.StartTimeForEvent(data.LastEventId), RaidId = data.LastRaidId });
            data.LastEventId = 0;
        }
        observe(raids, its => SwitchRaid(its.EventRaid));
    }

    /// <summary>Null until the server has answered.</summary>
    public Entry? OwnEntry
    {
        get;
        private set
        {
            if (setProperty(ref field, value))
                onPropertyChanged(nameof(OwnEntryOrLocal));
        }
    }

    /// <summary><see cref="OwnEntry"/>. Until the server has answered, an entry with only the profile and the local score.</summary>
    public Entry OwnEntryOrLocal => OwnEntry ?? new(LocalScore, Rank: 0, Index: -1, player.PublicProfile, IsOwnEntry: true, player.ID ?? "");

    /// <summary>The raid that this leaderboard belongs to.</summary>
    public Raid EventRaid { get; private set => setProperty(ref field, value); } = null!;

    /// <summary>A prize that the player hasn't collected yet.</summary>
    public RankedEventReward? LastEventReward
    {
        get => data.Reward;
        private set => setProperty(() => data.Reward, reward => data.Reward = reward, value);
    }

    /// <summary>0 if there is none.</summary>
    public int LastEventRank => data.LastEventRank;

    public bool HasUnclaimedEventReward => data.Reward is not null;

    /// <summary>Loads the player's entry and settles events that have ended.</summary>
    public void Sync()
    {
        LoadOwnEntry().Forget();
        SettleEndedEvents().Forget();
    }

    /// <summary>Called once per frame, and once after an absence, when the other players' scores have changed.</summary>
    public void Update(double seconds)
    {
        if (seconds > MinAbsence && OwnEntry is not null)
            Sync();
    }

    public void AddScore(float score)
    {
        if (isBanned())
            return;
        LocalScore += score;
        if (OwnEntry is not { } entry)
        {
            waitingScore += score;
            onPropertyChanged(nameof(OwnEntryOrLocal));
            LoadOwnEntry().Forget();
            return;
        }
        OwnEntry = entry with { Score = entry.Score + score };
        ReportScore().Forget();
    }

    /// <summary>0 if the server doesn't answer.</summary>
    public async Task<int> GetTotalEntries() => (await backend.GetLeaderboard(period, 0, 1)).TotalNumberOfEntries;

    /// <summary>Empty if the server doesn't answer.</summary>
    public async Task<IReadOnlyList<Entry>> LoadEntries(int startIndex, int amount)
    {
        var response = await backend.GetLeaderboard(period, startIndex, amount);
        return [.. response.Entries.Select(entry => new Entry(
            entry.Score, entry.Rank, entry.Index, entry.PublicProfileData, entry.UserId == player.ID, entry.UserId))];
    }

    /// <summary>The prize for this rank at the end of the running event.</summary>
    public RankedEventReward? GetRewardForRank(int rank) => rank < 1 ? null : raids.RewardForRaidAndRank(raids.ActiveRaidId, rank);

    /// <summary>Pays the prize for the last event, once.</summary>
    public void ClaimEventReward()
    {
        if (LastEventReward is not { } reward)
            return;
        LastEventReward = null;
        rewards.Enqueue(reward.RewardConfig);
    }

    /// <summary>The player's points in the running event, as saved locally.</summary>
    float LocalScore
    {
        get => data.Events.Find(entry => entry.Start == period)?.Score ?? 0;
        set
        {
            var current = data.Events.Find(entry => entry.Start == period);
            if (current is null)
                data.Events.Add(current = new() { Start = period, RaidId = raids.ActiveRaidId });
            current.Score = value;
            if (data.Events.Count > RememberedEvents)
                data.Events.RemoveAt(0);
        }
    }

    void SwitchRaid(Raid raid)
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

    /// <param name="wasReported">The server has just received the score, so don't send it again.</param>
    async Task LoadOwnEntry(bool wasReported = false)
    {
        var requestedPeriod = period;
        var response = await backend.GetOwnLeaderboardEntry(requestedPeriod);
        if (!response.IsSuccess || requestedPeriod != period)
            return;
        // The last reports may still be on their way, or lost.
        var score = MathF.Max(MathF.Max(response.Score, OwnEntry?.Score ?? 0) + waitingScore, LocalScore);
        (waitingScore, LocalScore) = (0, score);
        OwnEntry = new(score, response.Rank, response.Index, player.PublicProfile, IsOwnEntry: true, player.ID ?? "");
        if (score > response.Score && !wasReported)
            await ReportScore();
    }

    /// <summary>Sends the score, and then loads the new rank.</summary>
    async Task ReportScore()
    {
        if (OwnEntry is { } entry && (await backend.UpdateOwnLeaderboardScore(period, entry.Score)).IsSuccess)
            await LoadOwnEntry(wasReported: true);
    }

    /// <summary>Runs only once at a time, otherwise the same prize would be paid several times.</summary>
    async Task SettleEndedEvents()
    {
        if (isSettling)
            return;
        isSettling = true;
        try
        {
            while (data.Events.Find(entry => !entry.IsPaid && entry.Start < period) is { } ended)
            {
                // Points that the server has missed still count, unless it refuses them because they are too late.
                if (ended.Score > 0 && !isBanned() && (await backend.UpdateOwnLeaderboardScore(ended.Start, ended.Score)).IsOutcomeUnknown)
                    return;
                var response = await backend.GetOwnLeaderboardEntry(ended.Start);
                if (!response.IsSuccess)
                    return;
                if (response.Rank < 1 || raids.RewardForRaidAndRank(ended.RaidId, response.Rank) is not { } reward)
                {
                    data.Events.Remove(ended);
                    continue;
                }
                // The player hasn't collected the previous prize, so it is paid now.
                ClaimEventReward();
                (ended.IsPaid, data.LastEventRank) = (true, response.Rank);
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
