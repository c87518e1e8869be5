/*
 * Checks the times, tickets and scores of the arena, then the prizes of each league. A league is
 * known by its position in the list, and the findings name it by the number that players see. Each
 * league has prizes for the final rank and a reward for a single match, which have separate rules.
 */
namespace Brindlefog;

sealed class ArenaCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var arena = config.Arena;
        findings.Require(arena.EventInterval > 0 && arena.FightDuration > 0, "pvp", "eventInterval and fightDuration must be above 0");
        findings.Require(arena.MaxTickets > 0, "pvp, maxTickets", $"must be above 0, but is {arena.MaxTickets}");
        // For example, 7200 passes and 5400, one and a half hours, fails.
        findings.Require(arena.TicketInterval > 0 && arena.TicketInterval % 3600 == 0, "pvp, ticketInterval",
            $"must be above 0 and a multiple of 3600 seconds, because the screen only shows whole hours, but is {arena.TicketInterval}");
        // At 0.5, the promoted and the relegated would together fill the whole league, and nobody
        // would stay.
        findings.Require(arena.UpDownPercentage is > 0 and < .5f, "pvp, upDownPercentage",
            $"must be above 0 and below 0.5, because this part of a league is promoted and as many are relegated, but is {arena.UpDownPercentage}");
        // The key scoreGainVicotry is misspelt in the configuration, too.
        findings.Require(arena.ScoreGainVictory > arena.ScoreGainDefeat && arena.ScoreGainDefeat > 0, "pvp",
            "scoreGainDefeat must be above 0, and scoreGainVicotry above that");
        findings.Require(arena.AdMulti > 1 && arena.DefeatMulti is > 0 and < 1, "pvp", "adMulti must be above 1, and defeatMulti above 0 and below 1");

        var leagues = arena.Rewards.Leagues;
        // Leagues count from 0, so there is one more than the number of the highest.
        findings.Require(leagues.Count == Arena.HighestLeague + 1, "pvp, leagues", $"must have {Arena.HighestLeague + 1} entries, but has {leagues.Count}");
        foreach (var (index, league) in leagues.Index())
        {
            var entry = $"pvp, league {Arena.GetLeagueDisplayNumber(index)}";
            // Turns -1 into the largest number, so that it counts as the last rank: 1, 3, -1
            // passes, but 1, -1, 3 isn't ascending.
            var ranks = league.EventRewards.Select(reward => reward.Rank == -1 ? int.MaxValue : reward.Rank).ToList();
            // The count must come first, because the first and last rank of an empty list can't be
            // read.
            findings.Require(
                ranks.Count > 0 && ranks[^1] == int.MaxValue && ranks[0] > 0 && ranks.Zip(ranks.Skip(1)).All(pair => pair.First < pair.Second), entry,
                "eventRewards must be in ascending order of rank, and end with rank -1 for all further ranks");
            findings.Require(league.EventRewards.All(reward => reward.RewardConfig.SplitIntoSingularConfigs().Count() is 1 or 2), entry,
                "eventRewards must have one or two prizes for each rank, because there is no space for more");
            foreach (var prize in league.EventRewards)
                RewardCheck.Check(config, findings, entry, prize.RewardConfig);
            // The pattern allows exactly one currency, and only trophies. With a defeatMulti of
            // 0.25, 4 trophies pass, because a defeat pays 1, and 3 fail with 0.75.
            findings.Require(
                league.MatchRewards.RewardConfig.CurrencyBoni is [{ Currency: Currency.Trophy }] pay && pay[0].TotalAmount * arena.DefeatMulti >= 1, entry,
                "matchReward must be trophies, and so many that a defeat, which pays defeatMulti of them, pays at least 1");
        }
    }
}
