namespace Brindlefog;

sealed class ArenaCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var arena = config.Arena;
        findings.Require(arena.EventInterval > 0 && arena.FightDuration > 0, "pvp", "has a length for its seasons and for its fights");
        findings.Require(arena is { MaxTickets: > 0, TicketInterval: > 0 } && arena.TicketInterval % 3600 == 0, "pvp, ticketInterval",
            "is a number of whole hours, because the screen can't show others");
        findings.Require(arena.UpDownPercentage is > 0 and < .5f, "pvp, upDownPercentage", "is above 0 and below a half, because this part of a league climbs and the same part drops");
        findings.Require(arena.ScoreGainVictory > arena.ScoreGainDefeat && arena.ScoreGainDefeat > 0, "pvp", "has points for a lost fight, and more for a won one");
        findings.Require(arena.AdMulti > 1 && arena.DefeatMulti is > 0 and < 1, "pvp", "has a factor below 1 for lost fights, and one above 1 for films");

        var leagues = arena.Rewards.Leagues;
        findings.Require(leagues.Count == Arena.HighestLeague + 1, "pvp, leagues", $"are {Arena.HighestLeague + 1}");
        foreach (var (index, league) in leagues.Index())
        {
            var entry = $"pvp, league {Arena.GetLeagueDisplayNumber(index)}";
            var ranks = league.EventRewards.Select(reward => reward.Rank == -1 ? int.MaxValue : reward.Rank).ToList();
            findings.Require(ranks.Count > 0 && ranks[^1] == int.MaxValue && ranks[0] > 0 && ranks.Zip(ranks.Skip(1)).All(pair => pair.First < pair.Second), entry,
                "has prizes for all ranks in ascending order, with -1 for the rest at the end");
            findings.Require(league.EventRewards.All(reward => reward.RewardConfig.SplitIntoSingularConfigs().Count() is 1 or 2), entry, "has one or two prizes for each rank, because there is no space for more");
            foreach (var prize in league.EventRewards)
                RewardCheck.Check(config, findings, entry, prize.RewardConfig);
            findings.Require(
                league.MatchRewards.RewardConfig.CurrencyBoni is [{ Currency: Currency.Trophy }] pay && pay[0].TotalAmount * arena.DefeatMulti >= 1, entry,
                "pays trophies for each fight, even for a lost one");
        }
    }
}
