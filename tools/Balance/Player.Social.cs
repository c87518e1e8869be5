using Brindlefog.Guilds;

namespace Brindlefog.Balance;

// Other players: arena, event ranking and guild. Fights and rewards are the game's own. Ranks are computed here from the scores of a
// real server's neighbours, because asking it after each fight would take longer than everything else.
public sealed partial class Player
{
    /// <summary>Seconds that a guild needs for its quest.</summary>
    const double GuildQuestTime = 2.5 * PlaySchedule.Day;

    /// <summary>Diamonds that a member gives to the guild at each visit.</summary>
    const int Donation = 2;

    int? season, eventId;
    double score, eventScore, nextGuildQuest;
    int guildQuest = 5, bossLevel;

    /// <summary>0 is the lowest.</summary>
    public int League { get; private set; }

    public int ArenaFights { get; private set; }

    public int ArenaWins { get; private set; }

    /// <summary>The share of this many arena fights that the current squad wins.</summary>
    public double WinsAgainst(IReadOnlyList<PublicGameData> squads, int fights)
    {
        LineUp(features.Avatars.PvPGroup);
        return Enumerable.Range(0, fights).Average(fight => Simulation.Run(
            ground, features.Avatars.PvPSquad, features.Avatars.SquadFromGameData(squads[fight % squads.Count], isPlayer: false), features.Arena.MaxFightDuration)
            .BattleResult.IsPlayerWinner ? 1.0 : 0);
    }

    bool FightInArena()
    {
        if (rivals is null || !features.MapUnlocks.IsArenaUnlocked || !features.Currencies.Has(Currency.Ticket, 1))
            return false;
        EndSeason();
        features.Currencies.Remove(Currency.Ticket, 1);
        var progress = Math.Max(.05, 1 - features.Arena.RemainingSeasonDuration.TotalSeconds / features.Config.Arena.EventInterval);
        var near = rivals.Leagues[League].Near(score / progress);
        var opponent = new ArenaOpponent("", new(), near[random.Range(0, near.Count)]);
        var prize = features.Arena.RewardForLeague(League)!.MatchRewards.RewardConfig;
        var fight = Fight(features.Arena, features.Arena.GetOpponentSquad(opponent), features.Arena.MaxFightDuration);
        var result = fight.BattleResult;
        features.Arena.FinishBattle(result.IsPlayerWinner, 0, result.AvatarKills, 0);
        features.Arena.Reward(result.IsPlayerWinner
            ? BattleRewards.ForPvPVictory(prize, 0, features.Arena.AdMulti)
            : BattleRewards.ForPvPDefeat(prize, 0, features.Arena.DefeatMulti, features.Arena.AdMulti));
        score += features.Arena.CalculateScore(result.IsPlayerWinner);
        ArenaFights++;
        if (result.IsPlayerWinner)
        {
            ArenaWins++;
            ProgressTimes.Add(Time);
        }
        return true;
    }

    /// <summary>Grants the reward of the last season and determines the next league.</summary>
    void EndSeason()
    {
        var present = features.Arena.CurrentEventId;
        if (season == present)
            return;
        if (season is not null && rivals is not null && score > 0)
        {
            var others = rivals.Leagues[League].Scores;
            var rank = 1 + others.Count(other => other > score);
            if (features.Arena.EventRewardForLeagueAndRank(League, rank) is { } prize)
                features.Rewards.Enqueue(prize.RewardConfig);
            var place = (rank - 1.0) / others.Count;
            if (place <= features.Arena.UpDownPercentage)
                League = Math.Min(Arena.HighestLeague, League + 1);
            else if (place > 1 - features.Arena.UpDownPercentage)
                League = Math.Max(0, League - 1);
        }
        (season, score) = (present, 0);
    }

    void AddEventScore(float points)
    {
        EndEvent();
        eventScore += points;
    }

    void EndEvent()
    {
        var present = features.Raids.CurrentEventId;
        if (eventId == present)
            return;
        if (eventId is { } last && rivals is not null && eventScore > 0)
        {
            var raids = features.Config.Raids.EventRaids.Count;
            if (features.Raids.RewardForRaidAndRank(last % raids, 1 + rivals.EventScores.Count(other => other > eventScore)) is { } prize)
                features.Rewards.Enqueue(prize.RewardConfig);
        }
        (eventId, eventScore) = (present, 0);
    }

    bool FightBoss()
    {
        if (rivals is null || !features.MapUnlocks.IsGuildUnlocked || !features.Currencies.Has(Currency.GuildBossTicket, 1))
            return false;
        features.Currencies.Remove(Currency.GuildBossTicket, 1);
        var bosses = features.Config.Bosses;
        var boss = bosses.Bosses[bossLevel++ % bosses.Bosses.Count];
        Fight(features.Raids, new BossGenerator(bosses, features.AvatarGenerator, features.SquadGenerator).GenerateSquad(boss, 1), bosses.FightDuration);
        return true;
    }

    /// <summary>Ten members finish a quest every few days, and each gets the rewards of all its tasks.</summary>
    void VisitGuild()
    {
        if (rivals is null || !features.MapUnlocks.IsGuildUnlocked)
            return;
        if (features.Currencies.Diamonds > Donation)
            features.Currencies.Remove(Currency.Diamond, Donation);
        if (nextGuildQuest == 0)
            nextGuildQuest = Age + GuildQuestTime;
        if (Age < nextGuildQuest)
            return;
        nextGuildQuest = Age + GuildQuestTime;
        var quest = new GuildQuestConfigFactory<RewardConfig>(features.Config.Guilds.QuestsConfig).GenerateQuestConfigForQuestID(guildQuest++);
        foreach (var task in quest.Tasks)
            features.Rewards.Enqueue(task.Reward);
        if (quest.Reward is { } reward)
            features.Rewards.Enqueue(reward);
    }
}
