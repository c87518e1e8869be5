using Brindlefog.Server;

namespace Brindlefog.Balance;

/// <summary>
/// The neighbours of a real server in the last minute of a season, with their scores and squads. Simulated players fight them and are
/// ranked among them every week, without asking the server each time.
/// </summary>
public sealed record Rivals(IReadOnlyList<Rivals.League> Leagues, IReadOnlyList<double> EventScores)
{
    const int SquadsAtOnce = 20, LongestPage = 200;

    /// <summary>Places on the list of a league, as shares of its best score.</summary>
    static readonly float[] places = [0, .2f, .4f, .6f, .8f, 1];

    public static async Task<Rivals> Meet(ConfigData config)
    {
        var season = GameTime.ReleaseDate.AddSeconds(200.0 * config.Arena.EventInterval);
        var now = season.AddSeconds(config.Arena.EventInterval - 60);
        var eventDuration = config.Raids.GeneralConfig.EventRaidDuration;
        var raid = GameTime.ReleaseDate.AddSeconds(Math.Floor((now - GameTime.ReleaseDate).TotalSeconds / eventDuration) * eventDuration);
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
            var list = await backend.GetRankedLeaderboard(season, league, 0, LongestPage);
            List<double> scores = [.. list.Entries.Select(entry => (double)entry.Score)];
            var squads = new List<IReadOnlyList<PublicGameData>>();
            foreach (var place in places)
            {
                await backend.UpdateOwnRankedLeaderboardScore(season, league, place * (float)scores[0]);
                var response = await backend.GetRankedLeaderboardOpponents(season, league, SquadsAtOnce);
                // They come in any order, but a repeated simulation must meet the same ones.
                squads.Add([.. response.Opponents.OrderBy(opponent => opponent.UserID, StringComparer.Ordinal).Select(opponent => opponent.PublicGameData)]);
            }
            leagues.Add(new(scores, squads));
        }
        var points = await backend.GetLeaderboard(raid, 0, LongestPage);
        var progress = (now - raid).TotalSeconds / eventDuration;
        return new(leagues, [.. points.Entries.Select(entry => entry.Score / progress)]);
    }

    /// <param name="Scores">At the end of a season, best first.</param>
    /// <param name="Squads">From the last place to the first.</param>
    public sealed record League(IReadOnlyList<double> Scores, IReadOnlyList<IReadOnlyList<PublicGameData>> Squads)
    {
        /// <summary>Squads of players near this score.</summary>
        /// <param name="score">Projected to the end of the season.</param>
        public IReadOnlyList<PublicGameData> Near(double score) =>
            Squads[(int)Math.Clamp(Math.Round(score / Scores[0] * (Squads.Count - 1)), 0, Squads.Count - 1)];
    }

    sealed class StoppedClock(DateTime now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }
}
