namespace Brindlefog;

/// <summary>Opponents, fights and what they earn.</summary>
public sealed partial class Arena
{
    /// <summary>A generated minion is at most this many levels below the player's.</summary>
    const int LevelVariance = 3;

    const int OpponentCount = 5;

    /// <summary>A new copy for one fight.</summary>
    public ISquad PlayerSquad => avatars.PvPSquad;

    /// <summary>A new copy for one fight.</summary>
    public ISquad GetOpponentSquad(IOpponentEntry opponent) => avatars.SquadFromGameData(opponent.GameData, isPlayer: false);

    public int CalculateScore(bool playerIsWinner) => playerIsWinner ? config.ScoreGainVictory : config.ScoreGainDefeat;

    /// <summary>Adds a finished fight to the statistics and the score.</summary>
    public void FinishBattle(bool playerIsWinner, float score, int killCount, int usedTrapCount)
    {
        WonBattlesInThisSession += playerIsWinner ? 1 : 0;
        TotalBattlesInThisSession++;
        TotalMinionKillsInThisSession += killCount;
        TotalTrapsUsedInThisSession += usedTrapCount;
        AddScore(score);
    }

    public void Reward(BattleRewards reward) => rewards.Reward(reward);

    public void PlayerCausedDamage(float damage) => OnPlayerCausedDamage?.Invoke(damage);

    public void PlayerCriticalCausedDamage(float damage) => OnPlayerCriticalCausedDamage?.Invoke(damage);

    public void PlayerEvaded() => OnPlayerEvaded?.Invoke();

    public ArenaConfig.LeagueRewards? RewardForLeague(int league) => config.Rewards.Leagues.ElementAtOrDefault(league);

    /// <summary>The reward for a victory in the player's league.</summary>
    public RewardConfig MatchRewardForMe() => RewardForLeague(OwnEntry?.League ?? 0)?.MatchRewards.RewardConfig ?? new();

    public IReadOnlyList<RankedEventReward> EventRewardsForLeague(int league) => RewardForLeague(league)?.EventRewards ?? [];

    /// <summary>The prize for a rank at the end of a season. Without a rank (0), the prize for the last ranks.</summary>
    public RankedEventReward? EventRewardForLeagueAndRank(int league, int rank) =>
        EventRewardsForLeague(league).FirstOrDefault(reward => reward.Covers(rank < 1 ? int.MaxValue : rank));

    /// <summary>Adds points locally and reports the total to the server. If the report fails, the next one includes them.</summary>
    public void AddScore(float score)
    {
        if (isBanned())
            return;
        if (LastEventIndex == CurrentEventId)
            data.Score += score;
        else
            data.WaitingScore += score;
        // The entry may still be that of the previous season.
        if (OwnEntry is ArenaEntry entry && entry.TimeStamp == CurrentEventTime.ToISO8601String())
            OwnEntry = entry with { Score = entry.Score + score };
        save();
        if (NeedsLeagueUpdate)
            // The next update enters the new season, and reports these points with it.
            secondsUntilRetry = 0;
        else
            ReportScore().Forget();
    }

    async Task ReportScore()
    {
        if (OwnEntry is not { } entry)
            return;
        if ((await backend.UpdateOwnRankedLeaderboardScore(GetSeasonStart(LastEventIndex), entry.League, data.Score)).IsSuccess)
        {
            PublishGameData();
            await Sync(wasReported: true);
        }
    }

    /// <summary>Opponents chosen by the server, filled up with generated ones.</summary>
    /// <returns>Null if the server doesn't answer.</returns>
    async Task<IReadOnlyList<IOpponentEntry>?> FindOpponents(DateTime season, int league)
    {
        var response = await backend.GetRankedLeaderboardOpponents(season, league, OpponentCount);
        if (!response.IsSuccess)
            return null;
        List<IOpponentEntry> players =
        [
            .. response.Opponents.Where(opponent => opponent.PublicGameData.HasValidArenaSquad)
                .Select(opponent => new ArenaOpponent(opponent.UserID, opponent.PublicProfileData, opponent.PublicGameData)),
        ];
        return [.. players, .. GenerateOpponents(OpponentCount - players.Count)];
    }

    /// <summary>Generates opponents whose squads resemble the player's arena squad; none if that is empty.</summary>
    IEnumerable<IOpponentEntry> GenerateOpponents(int count)
    {
        for (; count > 0 && avatars.PvPAvatars.Any(); count--)
        {
            var profile = PublicProfileData.Random(profileConfig);
            var minions = avatars.PvPAvatars.Select(avatar => avatars.AvatarGenerator.GenerateSimilar(avatar, LevelVariance)).ToList();
            var placements = avatars.GetRandomPlacements(minions.Count);
            yield return new ArenaOpponent("bot_generated", profile, new()
            {
                ArenaGroup = new([.. minions.Zip(placements, (minion, placement) => new AvatarGroupEntry(minion.Id, placement))]),
                ArenaMinions = minions,
            });
        }
    }

    /// <summary>Publishes the player's current squad, so that others can fight it.</summary>
    void PublishGameData()
    {
        avatars.UpdatePublicGameData();
        backend.SavePublicGameData(player.PublicGameData).Forget();
    }
}
