namespace Brindlefog;

/// <summary>Whom to fight, and what it brings.</summary>
public sealed partial class Arena
{
    /// <summary>How far below the player's own levels those may be whom nobody plays.</summary>
    const int LevelVariance = 3;

    /// <summary>The own arena squad, for one fight.</summary>
    public ISquad PlayerSquad => avatars.PvPSquad;

    /// <summary>The other side, for one fight.</summary>
    public ISquad GetOpponentSquad(IOpponentEntry opponent) => avatars.SquadFromGameData(opponent.GameData, isPlayer: false);

    /// <summary>The points for a fight.</summary>
    public int CalculateScore(bool playerIsWinner) => playerIsWinner ? config.ScoreGainVictory : config.ScoreGainDefeat;

    /// <summary>Counts a fight that is over.</summary>
    public void FinishBattle(bool playerIsWinner, float score, int killCount, int usedTrapCount)
    {
        WonBattlesInThisSession += playerIsWinner ? 1 : 0;
        TotalBattlesInThisSession++;
        TotalMinionKillsInThisSession += killCount;
        TotalTrapsUsedInThisSession += usedTrapCount;
        AddScore(score);
    }

    /// <summary>Credits what a fight has won.</summary>
    public void Reward(BattleRewards reward) => rewards.Reward(reward);

    public void PlayerCausedDamage(float damage) => OnPlayerCausedDamage?.Invoke(damage);

    public void PlayerCriticalCausedDamage(float damage) => OnPlayerCriticalCausedDamage?.Invoke(damage);

    public void PlayerEvaded() => OnPlayerEvaded?.Invoke();

    public ArenaConfig.LeagueRewards? RewardForLeague(int league) => config.Rewards.Leagues.ElementAtOrDefault(league);

    /// <summary>What a won fight pays in the player's league.</summary>
    public RewardConfig MatchRewardForMe() => RewardForLeague(OwnEntry?.League ?? 0)?.MatchRewards.RewardConfig ?? new();

    public IReadOnlyList<RankedEventReward> EventRewardsForLeague(int league) => RewardForLeague(league)?.EventRewards ?? [];

    /// <summary>What a rank wins at the end of a season. Who has none yet is shown what the last ones win.</summary>
    public RankedEventReward? EventRewardForLeagueAndRank(int league, int rank) =>
        EventRewardsForLeague(league).FirstOrDefault(reward => reward.Covers(rank < 1 ? int.MaxValue : rank));

    /// <summary>Shown at once and told the server; what it doesn't hear is in the next report.</summary>
    public void AddScore(float score)
    {
        if (isBanned())
            return;
        if (LastEventIndex == CurrentEventId)
            data.Score += score;
        else
            data.WaitingScore += score;
        if (OwnEntry is ArenaEntry entry && entry.TimeStamp == CurrentEventTime.ToISO8601String())
            OwnEntry = entry with { Score = entry.Score + score };
        save();
        if (NeedsLeagueUpdate)
            untilNextAttempt = 0;
        else
            Report().Forget();
    }

    async Task Report()
    {
        if (OwnEntry is not { } entry)
            return;
        if ((await backend.UpdateOwnRankedLeaderboardScore(TimeOfSeason(LastEventIndex), entry.League, data.Score)).IsSuccess)
        {
            PublishGameData();
            await Sync(wasReported: true);
        }
    }

    /// <summary>Those whom the server has chosen, and made-up ones where there are too few.</summary>
    /// <returns>Nothing without an answer.</returns>
    async Task<IReadOnlyList<IOpponentEntry>?> FindOpponents(DateTime season, int league)
    {
        var answer = await backend.GetRankedLeaderboardOpponents(season, league, ShownOpponents);
        if (!answer.IsSuccess)
            return null;
        List<IOpponentEntry> players =
        [
            .. answer.Opponents.Where(opponent => opponent.PublicGameData.HasValidArenaSquad)
                .Select(opponent => new ArenaOpponent(opponent.UserID, opponent.PublicProfileData, opponent.PublicGameData)),
        ];
        return [.. players, .. GenerateOpponents(ShownOpponents - players.Count)];
    }

    /// <summary>Their squads are like the own one. Without one there is nobody.</summary>
    IEnumerable<IOpponentEntry> GenerateOpponents(int count)
    {
        for (; count > 0 && avatars.PvPAvatars.Any(); count--)
        {
            var profile = PublicProfileData.Random(profileConfig);
            var minions = avatars.PvPAvatars.Select(avatar => avatars.AvatarGenerator.GenerateSimilar(avatar, LevelVariance)).ToList();
            var places = avatars.GetRandomPlaces(minions.Count);
            yield return new ArenaOpponent("bot_generated", profile, new()
            {
                ArenaGroup = new([.. minions.Zip(places, (minion, place) => new AvatarGroupEntry(minion.Id, place))]),
                ArenaMinions = minions,
            });
        }
    }

    /// <summary>Lets the others see the present squad.</summary>
    void PublishGameData()
    {
        avatars.UpdatePublicGameData();
        backend.SavePublicGameData(player.PublicGameData).Forget();
    }
}
