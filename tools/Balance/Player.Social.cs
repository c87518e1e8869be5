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
        LineUp(game.Avatars.PvPGroup);
        return Enumerable.Range(0, fights).Average(fight => Simulation.Run(
            ground, game.Avatars.PvPSquad, game.Avatars.SquadFromGameData(squads[fight % squads.Count], isPlayer: false), game.Arena.MaxFightDuration)
            .BattleResult.IsPlayerWinner ? 1.0 : 0);
    }

    bool FightInArena()
    {
        if (rivals is null || !game.MapUnlocks.IsArenaUnlocked || !game.Currencies.Has(Currency.Ticket, 1))
            return false;
        EndSeason();
        game.Currencies.Remove(Currency.Ticket, 1);
        var progress = Math.Max(.05, 1 - game.Arena.RemainingSeasonDuration.TotalSeconds / game.Config.Arena.EventInterval);
        var near = rivals.Leagues[League].Near(score / progress);
        var opponent = new ArenaOpponent("", new(), near[chance.Range(0, near.Count)]);
        var prize = game.Arena.RewardForLeague(League)!.MatchRewards.RewardConfig;
        var fight = Fight(game.Arena, game.Arena.GetOpponentSquad(opponent), game.Arena.MaxFightDuration);
        var result = fight.BattleResult;
        game.Arena.FinishBattle(result.IsPlayerWinner, 0, result.AvatarKills, 0);
        game.Arena.Reward(result.IsPlayerWinner
            ? BattleRewards.ForPvPVictory(prize, 0, game.Arena.AdMulti)
            : BattleRewards.ForPvPDefeat(prize, 0, game.Arena.DefeatMulti, game.Arena.AdMulti));
        score += game.Arena.CalculateScore(result.IsPlayerWinner);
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
        var present = game.Arena.CurrentEventId;
        if (season == present)
            return;
        if (season is not null && rivals is not null && score > 0)
        {
            var others = rivals.Leagues[League].Scores;
            var rank = 1 + others.Count(other => other > score);
            if (game.Arena.EventRewardForLeagueAndRank(League, rank) is { } prize)
                game.Rewards.Enqueue(prize.RewardConfig);
            var place = (rank - 1.0) / others.Count;
            if (place <= game.Arena.UpDownPercentage)
                League = Math.Min(Arena.HighestLeague, League + 1);
            else if (place > 1 - game.Arena.UpDownPercentage)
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
        var present = game.Raids.CurrentEventId;
        if (eventId == present)
            return;
        if (eventId is { } last && rivals is not null && eventScore > 0)
        {
            var raids = game.Config.Raids.EventRaids.Count;
            if (game.Raids.RewardForRaidAndRank(last % raids, 1 + rivals.EventScores.Count(other => other > eventScore)) is { } prize)
                game.Rewards.Enqueue(prize.RewardConfig);
        }
        (eventId, eventScore) = (present, 0);
    }

    bool FightBoss()
    {
        if (rivals is null || !game.MapUnlocks.IsGuildUnlocked || !game.Currencies.Has(Currency.GuildBossTicket, 1))
            return false;
        game.Currencies.Remove(Currency.GuildBossTicket, 1);
        var bosses = game.Config.Bosses;
        var boss = bosses.Bosses[bossLevel++ % bosses.Bosses.Count];
        Fight(game.Raids, new BossGenerator(bosses, game.AvatarGenerator, game.SquadGenerator).GenerateSquad(boss, 1), bosses.FightDuration);
        return true;
    }

    /// <summary>Ten members finish a quest every few days, and each gets the rewards of all its tasks.</summary>
    void VisitGuild()
    {
        if (rivals is null || !game.MapUnlocks.IsGuildUnlocked)
            return;
        if (game.Currencies.Diamonds > Donation)
            game.Currencies.Remove(Currency.Diamond, Donation);
        if (nextGuildQuest == 0)
            nextGuildQuest = Age + GuildQuestTime;
        if (Age < nextGuildQuest)
            return;
        nextGuildQuest = Age + GuildQuestTime;
        var quest = new GuildQuestConfigFactory<RewardConfig>(game.Config.Guilds.QuestsConfig).GenerateQuestConfigForQuestID(guildQuest++);
        foreach (var task in quest.Tasks)
            game.Rewards.Enqueue(task.Reward);
        if (quest.Reward is { } reward)
            game.Rewards.Enqueue(reward);
    }
}
