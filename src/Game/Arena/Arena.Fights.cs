namespace Brindlefog;

/// <summary>Whom to fight, and what it brings.</summary>
public sealed partial class Arena
{
    /// <summary>How far below the player's own levels those may be whom nobody plays.</summary>
    const int LevelVariance = 3;

    /// <summary>
    /// With so many times the health a fight is over before it has begun. Who comes late to the arena, or grows faster than a
    /// league a week, would have weeks of them.
    /// </summary>
    const double TooStrong = 3;

    /// <summary>Of so many the first opponents are chosen.</summary>
    const int ChoiceForNewcomer = 20;

    readonly Dictionary<string, int> lastMet = [];

    /// <summary>The present opponents were chosen for somebody who was new, and wait until each was met.</summary>
    bool areForNewcomer;

    /// <summary>The own arena squad, for one fight.</summary>
    public ISquad PlayerSquad => avatars.PvPSquad;

    /// <summary>Whom the next fight is against: anybody, but those who were met last come last.</summary>
    public IOpponentEntry ChooseOpponent()
    {
        var chosen = CurrentOpponents.ShuffledGlobal().MinBy(opponent => lastMet.GetValueOrDefault(opponent.UserId))!;
        lastMet[chosen.UserId] = lastMet.Count == 0 ? 1 : lastMet.Values.Max() + 1;
        return chosen;
    }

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

    /// <param name="isNew">Points say nothing yet about this player: the whole league comes into question.</param>
    /// <returns>Nothing without an answer.</returns>
    async Task<IReadOnlyList<IOpponentEntry>?> FindOpponents(DateTime season, int league, int count, bool isNew)
    {
        var answer = await backend.GetRankedLeaderboardOpponents(season, league, isNew ? ChoiceForNewcomer : count);
        return !answer.IsSuccess ? null : Match(
            answer.Opponents.Where(opponent => opponent.PublicGameData.HasValidArenaSquad)
                .Select(opponent => new ArenaOpponent(opponent.UserID, opponent.PublicProfileData, opponent.PublicGameData)),
            count);
    }

    /// <summary>Of these players those who are closest in strength, and made-up ones in place of those who have no chance.</summary>
    public IReadOnlyList<IOpponentEntry> Match(IEnumerable<IOpponentEntry> players, int count)
    {
        var own = HealthOf(PlayerSquad);
        List<IOpponentEntry> chosen =
        [
            .. players.Select(player => (Player: player, Advantage: own / HealthOf(GetOpponentSquad(player))))
                .Where(match => match.Advantage < TooStrong)
                .OrderBy(match => Math.Abs(Math.Log(match.Advantage)))
                .Select(match => match.Player)
                .Take(count),
        ];
        return [.. chosen, .. GenerateOpponents(count - chosen.Count)];
    }

    static double HealthOf(ISquad squad)
    {
        using (squad)
            return Math.Max(1, squad.MaxSquadHealth);
    }

    /// <summary>Made-up players whose squads are like the own one, where there are too few others.</summary>
    IEnumerable<IOpponentEntry> GenerateOpponents(int count)
    {
        for (; count > 0; count--)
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
