using Brindlefog.Guilds;

namespace Brindlefog.Balance;

// Other players: arena, event ranking and guild. Fights and rewards are the game's own. Ranks are calculated here, from the scores of a
// real server's neighbours, because a request after each fight would take longer than everything else.
public sealed partial class Player
{
    /// <summary>Seconds that a guild needs for its quest.</summary>
    const double GuildQuestTime = 2.5 * PlaySchedule.Day;

    /// <summary>Diamonds that a member gives to the guild at each visit.</summary>
    const int Donation = 2;

    int? season, eventId;
    double arenaScore, eventScore, nextGuildQuest;
    int bossLevel;

    /// <summary>Id of the next quest. The guild has completed the first ones, which are easier, before the player joins.</summary>
    int guildQuest = 5;

    /// <summary>0 is the lowest.</summary>
    public int League { get; private set; }

    public int ArenaFights { get; private set; }

    public int ArenaWins { get; private set; }

    /// <summary>The fraction of this many arena fights that the current squad wins.</summary>
    public double GetWinRate(IReadOnlyList<PublicGameData> squads, int fights)
    {
        FormSquad(features.Avatars.PvPGroup);
        return Enumerable.Range(0, fights).Average(fight =>
        {
            var enemies = features.Avatars.SquadFromGameData(squads[fight % squads.Count], isPlayer: false);
            var battle = Simulation.Run(ground, features.Avatars.PvPSquad, enemies, features.Arena.MaxFightDuration);
            return battle.BattleResult.IsPlayerWinner ? 1.0 : 0;
        });
    }

    bool FightInArena()
    {
        if (rivals is null || !features.MapUnlocks.IsArenaUnlocked || !features.Currencies.Has(Currency.Ticket, 1))
            return false;
        EndSeason();
        features.Currencies.Remove(Currency.Ticket, 1);
        var progress = Math.Max(.05, 1 - features.Arena.RemainingSeasonDuration.TotalSeconds / features.Config.Arena.EventInterval);
        var opponents = rivals.Leagues[League].GetSquadsNear(arenaScore / progress);
        var opponent = new ArenaOpponent("", new(), opponents[random.Range(0, opponents.Count)]);
        var reward = features.Arena.RewardForLeague(League)!.MatchRewards.RewardConfig;
        var fight = Fight(features.Arena, features.Arena.GetOpponentSquad(opponent), features.Arena.MaxFightDuration);
        var result = fight.BattleResult;
        features.Arena.FinishBattle(result.IsPlayerWinner, 0, result.AvatarKills, 0);
        features.Arena.Reward(result.IsPlayerWinner
            ? BattleRewards.ForPvPVictory(reward, 0, features.Arena.AdMulti)
            : BattleRewards.ForPvPDefeat(reward, 0, features.Arena.DefeatMulti, features.Arena.AdMulti));
        arenaScore += features.Arena.CalculateScore(result.IsPlayerWinner);
        ArenaFights++;
        if (result.IsPlayerWinner)
        {
            ArenaWins++;
            ProgressTimes.Add(Time);
        }
        return true;
    }

    /// <summary>If a new season has begun, grants the reward of the previous one and determines the next league.</summary>
    void EndSeason()
    {
        var currentSeason = features.Arena.CurrentEventId;
        if (season == currentSeason)
            return;
        if (season is not null && rivals is not null && arenaScore > 0)
        {
            var others = rivals.Leagues[League].Scores;
            var rank = 1 + others.Count(other => other > arenaScore);
            if (features.Arena.EventRewardForLeagueAndRank(League, rank) is { } reward)
                features.Rewards.Enqueue(reward.RewardConfig);
            var betterFraction = (rank - 1.0) / others.Count;
            if (betterFraction <= features.Arena.UpDownPercentage)
                League = Math.Min(Arena.HighestLeague, League + 1);
            else if (betterFraction > 1 - features.Arena.UpDownPercentage)
                League = Math.Max(0, League - 1);
        }
        (season, arenaScore) = (currentSeason, 0);
    }

    void AddEventScore(float points)
    {
        EndEvent();
        eventScore += points;
    }

    /// <summary>If a new event has begun, grants the reward of the previous one.</summary>
    void EndEvent()
    {
        var currentEvent = features.Raids.CurrentEventId;
        if (eventId == currentEvent)
            return;
        if (eventId is { } previousEvent && rivals is not null && eventScore > 0)
        {
            var rank = 1 + rivals.EventScores.Count(other => other > eventScore);
            if (features.Raids.RewardForRaidAndRank(previousEvent % features.Config.Raids.EventRaids.Count, rank) is { } reward)
                features.Rewards.Enqueue(reward.RewardConfig);
        }
        (eventId, eventScore) = (currentEvent, 0);
    }

    bool FightBoss()
    {
        if (rivals is null || !features.MapUnlocks.IsGuildUnlocked || !features.Currencies.Has(Currency.GuildBossTicket, 1))
            return false;
        features.Currencies.Remove(Currency.GuildBossTicket, 1);
        var bosses = features.Config.Bosses;
        var boss = bosses.Bosses[bossLevel++ % bosses.Bosses.Count];
        var enemies = new BossGenerator(bosses, features.AvatarGenerator, features.SquadGenerator).GenerateSquad(boss, 1);
        Fight(features.Raids, enemies, bosses.FightDuration);
        return true;
    }

    /// <summary>Donates diamonds. Every few days the guild completes a quest, and the player gets the rewards of all its tasks.</summary>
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
