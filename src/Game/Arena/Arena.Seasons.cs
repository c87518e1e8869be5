using System.Globalization;

namespace Brindlefog;

/// <summary>The player's league and score, and the end of a season.</summary>
public sealed partial class Arena
{
    /// <summary>A player who has never scored isn't in any season, and enters one with the first points.</summary>
    bool NeedsLeagueUpdate => LastEventIndex != CurrentEventId && (LastEventIndex >= 1 || data.WaitingScore > 0);

    /// <summary>Loads the player's entry and new opponents from the server, unless a request is already running.</summary>
    public void TrySync()
    {
        if (!isPerformingLeagueUpdate && !isSyncing)
            Sync().Forget();
    }

    /// <summary>Pays the prize for the finished season, once.</summary>
    public void ClaimLeagueReward()
    {
        if (LeagueFinishInfo is not { } result)
            return;
        LeagueFinishInfo = null;
        if (result.Reward is { } reward)
            rewards.Enqueue(reward.RewardConfig);
        save();
    }

    /// <returns>
    /// IsKnown is false if the server doesn't answer. Entry belongs to the latest season in which this player fought; null if
    /// there is none.
    /// </returns>
    public async Task<(bool IsKnown, IArenaLeaderboardEntry? Entry)> GetLatestArenaEntryForUser(string userId)
    {
        var response = await backend.GetLatestRankedLeaderboardEntryForUser(userId);
        return (!response.IsOutcomeUnknown, response is { IsSuccess: true, League: >= 0 } ? CreateEntry(response, userId) : null);
    }

    /// <summary>0 if the server doesn't answer.</summary>
    public async Task<int> GetTotalNumberOfEntriesForLeague(DateTime season, int league) => await CountEntries(season, league) ?? 0;

    /// <summary>One page of a league's ranking; empty if the server doesn't answer.</summary>
    public async Task<IReadOnlyList<IArenaLeaderboardEntry>> LoadLeaderboardEntries(DateTime season, int league, int startIndex, int amount)
    {
        var response = await backend.GetRankedLeaderboard(season, league, startIndex, amount);
        return
        [
            .. response.Entries.Select(entry => new ArenaEntry(
                entry.UserId, entry.PublicProfileData, entry.UserId == OwnUserId, season.ToISO8601String(),
                entry.Rank, entry.Index, entry.Score, response.League)),
        ];
    }

    /// <summary>1 for the first rank, towards 0 for the last; 0.5 if the rank is unknown.</summary>
    public static float NormalizedRank(int rank, int totalEntries) => totalEntries < 1 || rank < 1 ? .5f : 1 - ((rank - 1f) / totalEntries);

    /// <param name="wasReported">The server has just received the score, so don't send it again.</param>
    async Task Sync(bool wasReported = false)
    {
        if (NeedsLeagueUpdate)
            return;
        isSyncing = true;
        try
        {
            var season = CurrentEventId;
            var own = await backend.GetOwnRankedLeaderboardEntry(GetSeasonStart(season));
            if (!own.IsSuccess || season != CurrentEventId)
                return;
            // The save is empty, but the server knows this player.
            if (own.League >= 0 && LastEventIndex < 1)
                player.PublicGameData.LastActiveArenaSeason = season;
            // The last reports may still be on their way, or lost.
            if (LastEventIndex == season)
                data.Score = MathF.Max(data.Score, own.Score);
            var entry = CreateEntry(own, OwnUserId);
            OwnEntry = entry with { Score = GetOwnScore(season) };
            if (data.Score > own.Score && LastEventIndex == season && !wasReported && !isBanned())
                ReportScore().Forget();

            if (await FindOpponents(GetSeasonStart(season), entry.League) is { } opponents)
                CurrentOpponents = opponents;
            if (await CountEntries(GetSeasonStart(season), entry.League) is { } total)
                TotalEntriesInCurrentLeague = total;
        }
        finally
        {
            isSyncing = false;
        }
    }

    /// <summary>
    /// Enters the new season and determines the result of the previous one. Both are saved together, once the server has the new
    /// entry. If a request fails, nothing changes.
    /// </summary>
    async Task UpdateLeague()
    {
        isPerformingLeagueUpdate = true;
        try
        {
            var season = CurrentEventId;
            var current = await backend.GetOwnRankedLeaderboardEntry(GetSeasonStart(season));
            var (previous, previousSeason) = current.IsSuccess ? await FindPreviousEntry(season) : default;
            if (previous is null)
                return;
            // The result was already paid if the clock has been put back since.
            var hasResult = previousSeason == season - 1 && previousSeason != data.PaidSeason && previous is { League: >= 0, Score: > 0 };
            var result = hasResult ? await FindResult(previous, previousSeason) : null;
            if (hasResult && result is null)
                return;

            // The entry may exist already if the game was closed right after its report.
            var league = current.League >= 0 ? current.League : result?.NextLeague ?? Math.Max(0, previous.League);
            var waitingScore = data.WaitingScore;
            var score = MathF.Max(current.Score, waitingScore);
            var isReported = isBanned() || (current.League >= 0 && current.Score >= score)
                || (await backend.UpdateOwnRankedLeaderboardScore(GetSeasonStart(season), league, score)).IsSuccess;
            if (isReported && season == CurrentEventId)
                // The player may have earned more points during the request.
                EnterSeason(season, league, score + data.WaitingScore - waitingScore, result);
        }
        finally
        {
            isPerformingLeagueUpdate = false;
        }
        if (!NeedsLeagueUpdate)
        {
            PublishGameData();
            await Sync();
        }
    }

    void EnterSeason(int season, int league, float score, ArenaData.LeagueInfo? result)
    {
        if (result is not null)
        {
            // The player hasn't seen the result before this one, so its prize is paid now.
            ClaimLeagueReward();
            data.PaidSeason = (int)result.SeasonId;
            LeagueFinishInfo = result with { NextLeague = league, IsPromoted = result.LastLeague < league, IsDropped = league < result.LastLeague };
        }
        (data.Score, data.WaitingScore) = (score, 0);
        player.PublicGameData.LastActiveArenaSeason = season;
        MaxLeagueReached = Math.Max(MaxLeagueReached, league);
        OwnEntry = new ArenaEntry(OwnUserId, player.PublicProfile, IsOwnEntry: true, GetSeasonStart(season).ToISO8601String(), Rank: 0, Index: -1, score, league);
        save();
        Log.Info($"Entered arena season {season} in league {league}. Result that the player hasn't seen: {(object?)LeagueFinishInfo ?? "none"}");
    }

    /// <summary>
    /// The player's latest entry before this season, including points that the server missed. If the local save doesn't know the
    /// season, or the clock was ahead, the server's latest entry counts.
    /// </summary>
    /// <returns>Entry is null if the server doesn't answer. Season is 0 if the player has never fought.</returns>
    async Task<(RankedLeaderboardEntryResponse? Entry, int Season)> FindPreviousEntry(int season)
    {
        var previousSeason = LastEventIndex;
        if (previousSeason >= 1 && previousSeason < season)
        {
            var start = GetSeasonStart(previousSeason);
            var entry = await backend.GetOwnRankedLeaderboardEntry(start);
            if (entry is { IsSuccess: true, League: >= 0 } && entry.Score < data.Score && !isBanned())
            {
                var report = await backend.UpdateOwnRankedLeaderboardScore(start, entry.League, data.Score);
                if (report.IsOutcomeUnknown)
                    return default;
                // If the server refuses the report because it comes too late, its own score counts.
                if (report.IsSuccess)
                    entry = await backend.GetOwnRankedLeaderboardEntry(start);
            }
            if (!entry.IsSuccess)
                return default;
            if (entry.League >= 0)
                return (entry, previousSeason);
        }
        var latest = await backend.GetLatestRankedLeaderboardEntryForUser(OwnUserId);
        if (!latest.IsSuccess)
            return default;
        return latest.League >= 0 && DateTime.TryParse(latest.EventTimestamp, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time)
            ? (latest, GetIntervalIndex(time, config.EventInterval))
            : (latest, 0);
    }

    /// <returns>Null if the server doesn't answer.</returns>
    async Task<ArenaData.LeagueInfo?> FindResult(RankedLeaderboardEntryResponse entry, int season)
    {
        var start = GetSeasonStart(season);
        if (await CountEntries(start, entry.League) is not { } total || await GetNewLeague(total, entry, start) is not { } league)
            return null;
        return new()
        {
            Reward = EventRewardForLeagueAndRank(entry.League, entry.Rank),
            Rank = entry.Rank,
            Score = (int)entry.Score,
            TotalPlayers = total,
            NormalizedRank = NormalizedRank(entry.Rank, total),
            LastLeague = entry.League,
            NextLeague = league,
            SeasonId = season,
        };
    }

    /// <summary>
    /// The best players of a league are promoted, about as many of the worst are relegated. If the ranking is empty, the league stays
    /// the same.
    /// </summary>
    /// <returns>Null if the server doesn't answer.</returns>
    async Task<int?> GetNewLeague(int total, RankedLeaderboardEntryResponse entry, DateTime season)
    {
        var league = entry.League;
        if (league < HighestLeague)
        {
            if (await GetRankAt(total, config.UpDownPercentage, season, league) is not { } lastPromotedRank)
                return null;
            if (lastPromotedRank >= entry.Rank)
                return league + 1;
        }
        if (league == 0)
            return 0;
        if (await GetRankAt(total, 1 - config.UpDownPercentage, season, league) is not { } lastSafeRank)
            return null;
        return lastSafeRank > 0 && lastSafeRank < entry.Rank ? league - 1 : league;
    }

    /// <summary>The rank of the entry at this fraction of the ranking.</summary>
    /// <returns>0 if there is no entry, null if the server doesn't answer.</returns>
    async Task<int?> GetRankAt(int totalEntries, float fraction, DateTime season, int league)
    {
        var response = await backend.GetRankedLeaderboard(season, league, (int)(totalEntries * fraction), 1);
        return response.IsSuccess ? response.Entries.FirstOrDefault()?.Rank ?? 0 : null;
    }

    async Task<int?> CountEntries(DateTime season, int league)
    {
        var response = await backend.GetRankedLeaderboard(season, league, 0, 1);
        return response.IsSuccess ? response.TotalNumberOfEntries : null;
    }

    float GetOwnScore(int season) => LastEventIndex == season ? data.Score : data.WaitingScore;

    ArenaEntry CreateEntry(RankedLeaderboardEntryResponse response, string userId)
    {
        var isOwn = userId == OwnUserId;
        return new(
            userId, isOwn ? player.PublicProfile : null, isOwn, response.EventTimestamp ?? "",
            response.Rank, response.Index, response.Score, response.League);
    }
}
