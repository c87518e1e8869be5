using Brindlefog.Server;

namespace Brindlefog.Balance;

/// <summary>
/// The scores and squads of a real server's neighbours in the last minute of a season. Simulated players fight them and are ranked among
/// them every week, without further requests to the server.
/// </summary>
public sealed record Rivals(IReadOnlyList<Rivals.League> Leagues, IReadOnlyList<double> EventScores)
{
    const int SquadsPerRequest = 20, PageLength = 200;

    /// <summary>The server sends opponents near a player's score. The player gets these scores, as fractions of the best one.</summary>
    static readonly float[] scoreFractions = [0, .2f, .4f, .6f, .8f, 1];

    public static async Task<Rivals> Load(ConfigData config)
    {
        var seasonStart = GameTime.ReleaseDate.AddSeconds(200.0 * config.Arena.EventInterval);
        var now = seasonStart.AddSeconds(config.Arena.EventInterval - 60);
        var eventDuration = config.Raids.GeneralConfig.EventRaidDuration;
        var eventStart = GameTime.ReleaseDate.AddSeconds(Math.Floor((now - GameTime.ReleaseDate).TotalSeconds / eventDuration) * eventDuration);
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new()
        {
            DataFolder = folder, ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"), Time = new StoppedClock(now),
        });
        var backend = new PalomirBackend(server.Address);
        var account = await backend.CreateUser("en");
        await backend.Login(account.Id!, account.Pin!);
        var leagues = new List<League>();
        for (var league = 0; league <= Arena.HighestLeague; league++)
        {
            var list = await backend.GetRankedLeaderboard(seasonStart, league, 0, PageLength);
            List<double> scores = [.. list.Entries.Select(entry => (double)entry.Score)];
            var squads = new List<IReadOnlyList<PublicGameData>>();
            foreach (var fraction in scoreFractions)
            {
                await backend.UpdateOwnRankedLeaderboardScore(seasonStart, league, fraction * (float)scores[0]);
                var response = await backend.GetRankedLeaderboardOpponents(seasonStart, league, SquadsPerRequest);
                // The server sends them in random order, but a repeated simulation must have the same opponents.
                var opponents = response.Opponents.OrderBy(opponent => opponent.UserID, StringComparer.Ordinal);
                squads.Add([.. opponents.Select(opponent => opponent.PublicGameData)]);
            }
            leagues.Add(new(scores, squads));
        }
        var eventRanking = await backend.GetLeaderboard(eventStart, 0, PageLength);
        var progress = (now - eventStart).TotalSeconds / eventDuration;
        return new(leagues, [.. eventRanking.Entries.Select(entry => entry.Score / progress)]);
    }

    /// <param name="Scores">At the end of a season, best first.</param>
    /// <param name="Squads">Groups of squads, from the lowest scores to the highest.</param>
    public sealed record League(IReadOnlyList<double> Scores, IReadOnlyList<IReadOnlyList<PublicGameData>> Squads)
    {
        /// <summary>Squads of players near this score.</summary>
        /// <param name="score">Projected to the end of the season.</param>
        public IReadOnlyList<PublicGameData> GetSquadsNear(double score) =>
            Squads[(int)Math.Clamp(Math.Round(score / Scores[0] * (Squads.Count - 1)), 0, Squads.Count - 1)];
    }

    sealed class StoppedClock(DateTime now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }
}
