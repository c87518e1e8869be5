using System.Globalization;

namespace Brindlefog;

/// <summary>How the player stands, and what becomes of it when a season is over.</summary>
public sealed partial class Arena
{
    const int ShownOpponents = 5;

    /// <summary>Somebody who has never scored is in no season, and needs one as soon as there are points.</summary>
    bool NeedsLeagueUpdate => LastEventIndex != CurrentEventId && (LastEventIndex >= 1 || data.WaitingScore > 0);

    /// <summary>Asks the server how the player stands and whom to fight, unless it is being asked already.</summary>
    public void TrySync()
    {
        if (!isPerformingLeagueUpdate && !isSyncing)
            Sync().Forget();
    }

    /// <summary>Hands out the prize of the season that has ended, once.</summary>
    public void ClaimLeagueReward()
    {
        if (LeagueFinishInfo is not { } finished)
            return;
        LeagueFinishInfo = null;
        if (finished.Reward is { } reward)
            rewards.Enqueue(reward.RewardConfig);
        save();
    }

    /// <returns>Whether there was an answer, and the entry of the latest season in which this player has fought, if ever.</returns>
    public async Task<(bool IsKnown, IArenaLeaderboardEntry? Entry)> GetLatestArenaEntryForUser(string userId)
    {
        var answer = await backend.GetLatestRankedLeaderboardEntryForUser(userId);
        return (!answer.IsUndecided, answer is { IsSuccess: true, League: >= 0 } ? Describe(answer, userId) : null);
    }

    /// <summary>0 without an answer.</summary>
    public async Task<int> GetTotalNumberOfEntriesForLeague(DateTime season, int league) => await CountEntries(season, league) ?? 0;

    /// <summary>A part of a league's list; nothing without an answer.</summary>
    public async Task<IReadOnlyList<IArenaLeaderboardEntry>> LoadLeaderboardEntries(DateTime season, int league, int startIndex, int amount)
    {
        var answer = await backend.GetRankedLeaderboard(season, league, startIndex, amount);
        return
        [
            .. answer.Entries.Select(entry => new ArenaEntry(
                entry.UserId, entry.PublicProfileData, entry.UserId == OwnUserId, season.ToISO8601String(), entry.Rank, entry.Index, entry.Score, answer.League)),
        ];
    }

    /// <summary>1 for the first, towards 0 for the last.</summary>
    public static float NormalizedRank(int rank, int totalEntries) => totalEntries < 1 || rank < 1 ? .5f : 1 - ((rank - 1f) / totalEntries);

    /// <param name="wasReported">The server has just heard the sum, so there is no use in telling it again.</param>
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
            // Of a player who comes with an empty save.
            if (own.League >= 0 && LastEventIndex < 1)
                player.PublicGameData.LastActiveArenaSeason = season;
            // What was earned meanwhile may not have arrived yet, or never will.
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
    /// Finds the player's place in a new season, and what the last one has brought. Both are stored in one go once the server has
    /// the new entry; until then everything is as if nobody had asked.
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
            // On a clock that was put back it has been paid already.
            var hasResult = lastSeason == season - 1 && lastSeason != data.PaidSeason && last is { League: >= 0, Score: > 0 };
            var result = hasResult ? await FindResult(last, lastSeason) : null;
            if (hasResult && result is null)
                return;

            // It may stand there already, from a game that ended right after its report.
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
            // Nobody has looked at the one before.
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
    /// How the player stood when last active, with the points that the server missed then. Where this game doesn't know when that
    /// was, or the clock was ahead, the server does.
    /// </summary>
    /// <returns>No entry without an answer.</returns>
    async Task<(RankedLeaderboardEntryResponse? Entry, int Season)> FindLastEntry(int season)
    {
        if (LastEventIndex is var lastSeason && lastSeason >= 1 && lastSeason < season)
        {
            var start = TimeOfSeason(lastSeason);
            var last = await backend.GetOwnRankedLeaderboardEntry(start);
            if (last is { IsSuccess: true, League: >= 0 } && last.Score < data.Score && !isBanned())
            {
                var report = await backend.UpdateOwnRankedLeaderboardScore(start, last.League, data.Score);
                if (report.IsUndecided)
                    return default;
                // Refused, it is too late for them: the season counts as the server has it.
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

    /// <returns>Nothing without an answer.</returns>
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

    /// <summary>The first part of a league climbs, the last one drops. Where the list has no such place, nobody moves.</summary>
    /// <returns>Nothing without an answer.</returns>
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

    /// <summary>The rank that stands behind such a part of the list.</summary>
    /// <returns>0 where nobody stands, nothing without an answer.</returns>
    async Task<int?> GetRank(int totalEntries, float percentage, DateTime season, int league)
    {
        var answer = await backend.GetRankedLeaderboard(season, league, (int)(totalEntries * percentage), 1);
        return answer.IsSuccess ? answer.Entries.FirstOrDefault()?.Rank ?? 0 : null;
    }

    async Task<int?> CountEntries(DateTime season, int league)
    {
        var answer = await backend.GetRankedLeaderboard(season, league, 0, 1);
        return answer.IsSuccess ? answer.TotalNumberOfEntries : null;
    }

    float OwnScore(int season) => LastEventIndex == season ? data.Score : data.WaitingScore;

    ArenaEntry Describe(RankedLeaderboardEntryResponse answer, string userId)
    {
        var isOwn = userId == OwnUserId;
        return new(userId, isOwn ? player.PublicProfile : null, isOwn, answer.EventTimestamp ?? "", answer.Rank, answer.Index, answer.Score, answer.League);
    }
}
