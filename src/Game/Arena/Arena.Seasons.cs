using System.Globalization;

namespace Brindlefog;

/// <summary>The player's league and score, and the end of a season.</summary>
public sealed partial class Arena
{
    const int ShownOpponents = 5;

    /// <summary>A player who has never scored isn't in any season, and enters one with the first points.</summary>
    bool NeedsLeagueUpdate => LastEventIndex != CurrentEventId && (LastEventIndex >= 1 || data.WaitingScore > 0);

    /// <summary>Loads the player's entry and new opponents from the server, unless a request is already running.</summary>
    public void TrySync()
    {
        if (!isPerformingLeagueUpdate && !isSyncing)
            Sync().Forget();
    }

    /// <summary>Hands out the prize of the last season, once.</summary>
    public void ClaimLeagueReward()
    {
        if (LeagueFinishInfo is not { } finished)
            return;
        LeagueFinishInfo = null;
        if (finished.Reward is { } reward)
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
        return (!response.IsOutcomeUnknown, response is { IsSuccess: true, League: >= 0 } ? Describe(response, userId) : null);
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
                entry.UserId, entry.PublicProfileData, entry.UserId == OwnUserId, season.ToISO8601String(), entry.Rank, entry.Index, entry.Score, response.League)),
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
            var own = await backend.GetOwnRankedLeaderboardEntry(TimeOfSeason(season));
            if (!own.IsSuccess || season != CurrentEventId)
                return;
            // The save is empty, but the server knows this player.
            if (own.League >= 0 && LastEventIndex < 1)
                player.PublicGameData.LastActiveArenaSeason = season;
            // The last reports may still be on their way, or lost.
            if (LastEventIndex == season)
                data.Score = MathF.Max(data.Score, own.Score);
            var entry = Describe(own, OwnUserId);
            OwnEntry = entry with { Score = OwnScore(season) };
            if (data.Score > own.Score && LastEventIndex == season && !wasReported && !isBanned())
                Report().Forget();

            if (await FindOpponents(TimeOfSeason(season), entry.League) is { } opponents)
                CurrentOpponents = opponents;
            if (await CountEntries(TimeOfSeason(season), entry.League) is { } total)
                TotalEntriesInCurrentLeague = total;
        }
        finally
        {
            isSyncing = false;
        }
    }

    /// <summary>
    /// Enters the new season and determines the result of the last one. Both are saved together, once the server has the new
    /// entry. If a request fails, nothing changes.
    /// </summary>
    async Task UpdateLeague()
    {
        isPerformingLeagueUpdate = true;
        try
        {
            var season = CurrentEventId;
            var present = await backend.GetOwnRankedLeaderboardEntry(TimeOfSeason(season));
            var (last, lastSeason) = present.IsSuccess ? await FindLastEntry(season) : default;
            if (last is null)
                return;
            // The result was already paid if the clock has been put back since.
            var hasResult = lastSeason == season - 1 && lastSeason != data.PaidSeason && last is { League: >= 0, Score: > 0 };
            var result = hasResult ? await FindResult(last, lastSeason) : null;
            if (hasResult && result is null)
                return;

            // The entry may exist already if the game was closed right after its report.
            var league = present.League >= 0 ? present.League : result?.NextLeague ?? Math.Max(0, last.League);
            var waiting = data.WaitingScore;
            var score = MathF.Max(present.Score, waiting);
            var isReported = isBanned() || (present.League >= 0 && present.Score >= score)
                || (await backend.UpdateOwnRankedLeaderboardScore(TimeOfSeason(season), league, score)).IsSuccess;
            if (isReported && season == CurrentEventId)
                Settle(season, league, score + data.WaitingScore - waiting, result);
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

    void Settle(int season, int league, float score, ArenaData.LeagueInfo? result)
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
        OwnEntry = new ArenaEntry(OwnUserId, player.PublicProfile, IsOwnEntry: true, TimeOfSeason(season).ToISO8601String(), Rank: 0, Index: -1, score, league);
        save();
        Log.Info($"Arena season {season}: league {league}, after {(object?)LeagueFinishInfo ?? "none"}");
    }

    /// <summary>
    /// The player's last entry before this season, including points that the server missed. If the local save doesn't know the
    /// season, or the clock was ahead, the server's latest entry counts.
    /// </summary>
    /// <returns>Entry is null if the server doesn't answer.</returns>
    async Task<(RankedLeaderboardEntryResponse? Entry, int Season)> FindLastEntry(int season)
    {
        if (LastEventIndex is var lastSeason && lastSeason >= 1 && lastSeason < season)
        {
            var start = TimeOfSeason(lastSeason);
            var last = await backend.GetOwnRankedLeaderboardEntry(start);
            if (last is { IsSuccess: true, League: >= 0 } && last.Score < data.Score && !isBanned())
            {
                var report = await backend.UpdateOwnRankedLeaderboardScore(start, last.League, data.Score);
                if (report.IsOutcomeUnknown)
                    return default;
                // The report was refused because it came too late: the server's score counts.
                if (report.IsSuccess)
                    last = await backend.GetOwnRankedLeaderboardEntry(start);
            }
            if (!last.IsSuccess || last.League >= 0)
                return last.IsSuccess ? (last, lastSeason) : default;
        }
        var latest = await backend.GetLatestRankedLeaderboardEntryForUser(OwnUserId);
        return !latest.IsSuccess ? default
            : latest.League >= 0 && DateTime.TryParse(latest.EventTimestamp, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time)
                ? (latest, IndexOf(time, config.EventInterval))
                : (latest, 0);
    }

    /// <returns>Null if the server doesn't answer.</returns>
    async Task<ArenaData.LeagueInfo?> FindResult(RankedLeaderboardEntryResponse entry, int season)
    {
        if (await CountEntries(TimeOfSeason(season), entry.League) is not { } total || await GetNewLeague(total, entry, TimeOfSeason(season)) is not { } league)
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
    /// The top share of a league is promoted, the bottom share is relegated. If the ranking is too short for that, the league
    /// stays the same.
    /// </summary>
    /// <returns>Null if the server doesn't answer.</returns>
    async Task<int?> GetNewLeague(int total, RankedLeaderboardEntryResponse entry, DateTime season)
    {
        var league = entry.League;
        if (league < HighestLeague)
        {
            if (await GetRank(total, config.UpDownPercentage, season, league) is not { } lastToClimb)
                return null;
            if (lastToClimb >= entry.Rank)
                return league + 1;
        }
        if (league == 0)
            return 0;
        return await GetRank(total, 1 - config.UpDownPercentage, season, league) is not { } lastToStay ? null
            : lastToStay > 0 && lastToStay < entry.Rank ? league - 1
            : league;
    }

    /// <summary>The rank of the entry at this fraction of the ranking.</summary>
    /// <returns>0 if there is no entry, null if the server doesn't answer.</returns>
    async Task<int?> GetRank(int totalEntries, float percentage, DateTime season, int league)
    {
        var response = await backend.GetRankedLeaderboard(season, league, (int)(totalEntries * percentage), 1);
        return response.IsSuccess ? response.Entries.FirstOrDefault()?.Rank ?? 0 : null;
    }

    async Task<int?> CountEntries(DateTime season, int league)
    {
        var response = await backend.GetRankedLeaderboard(season, league, 0, 1);
        return response.IsSuccess ? response.TotalNumberOfEntries : null;
    }

    float OwnScore(int season) => LastEventIndex == season ? data.Score : data.WaitingScore;

    ArenaEntry Describe(RankedLeaderboardEntryResponse response, string userId)
    {
        var isOwn = userId == OwnUserId;
        return new(userId, isOwn ? player.PublicProfile : null, isOwn, response.EventTimestamp ?? "", response.Rank, response.Index, response.Score, response.League);
    }
}
