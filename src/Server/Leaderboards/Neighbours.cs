using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// Players that the server simulates, so that rankings aren't empty and new players can climb them. Their scores grow while a
/// period runs. They have no PIN, so nobody can log in as one of them. Only neighbours have negative ids.
/// </summary>
sealed class Neighbours(GameServerOptions options, Database database, Configuration configuration, Periods periods, TimeProvider time)
{
    /// <summary>The neighbours who take part in everything. Any others are only in the arena.</summary>
    public const int GuildAndEventCount = 100;

    /// <summary>How often their minions get stronger during a season.</summary>
    const int StepsInSeason = 7;

    /// <summary>The most points of a neighbour in an event raid. A player who never stops can get more.</summary>
    const int MaxEventPoints = 20_000;

    static readonly TimeSpan updateInterval = TimeSpan.FromMinutes(1);

    readonly int count = Math.Max(GuildAndEventCount, options.ArenaNeighbours);

    /// <summary>The season and step for which their squads were last stored.</summary>
    (string Season, int Step) lastStep;

    public async Task AddToDatabase()
    {
        await configuration.Refresh();
        var (profiles, season, now) = (new NeighbourProfiles(configuration), periods.Current(LeaderboardKind.Ranked), time.GetUtcNow());
        var progress = GetProgress(season);
        await database.Write(db =>
        {
            var existingIds = db.All($"SELECT id FROM players WHERE id < 0", row => row.GetInt32(0)).ToHashSet();
            for (var index = 0; index < count; index++)
            {
                if (!existingIds.Contains(IdOf(index)))
                    Accounts.Add(db, pin: null, RawJson.EmptyObject, now, IdOf(index));

                // If the clock was ahead when they were created, they would otherwise take no part until that time has come.
                db.Execute($"""
                    UPDATE players SET created = min(created, {now.ToUnixTimeMilliseconds()}), profile = {profiles.CreateProfile(index).Bytes}
                    WHERE id = {IdOf(index)}
                    """);
            }
            UpdateSquads(db, profiles, season, progress);
        });
        lastStep = GetStep(season, progress);
    }

    /// <summary>Brings the neighbours' scores on a leaderboard up to date. The result doesn't depend on earlier calls.</summary>
    public async Task UpdateScores(Leaderboard leaderboard)
    {
        var now = time.GetUtcNow();
        if (leaderboard.Start > now || periods.EndOf(leaderboard) is not { } end)
            return;
        var endTime = end.ToUnixTimeMilliseconds();
        var scoreTime = Math.Min(now.ToUnixTimeMilliseconds(), endTime);
        if (!database.Read(IsDue))
            return;

        var progress = Math.Min((now - leaderboard.Start) / (end - leaderboard.Start), 1);
        var step = GetStep(leaderboard, progress);

        // Squads only change with each step of the current season.
        var profiles = step != lastStep && leaderboard == periods.Current(LeaderboardKind.Ranked) ? new NeighbourProfiles(configuration) : null;
        var areSquadsUpdated = false;
        await database.Write(db =>
        {
            if (!IsDue(db))
                return;
            var id = Scores.GetOrCreateId(db, leaderboard);
            if (leaderboard.Kind == LeaderboardKind.Ranked)
                SetArenaScores(db, id, leaderboard, progress, now);
            else
                SetEventScores(db, id, progress, now);
            if (profiles is not null)
                UpdateSquads(db, profiles, leaderboard, progress);
            db.Execute($"UPDATE boards SET refreshed = {scoreTime} WHERE id = {id}");
            areSquadsUpdated = profiles is not null;
        });

        // Only after the write, because it may fail.
        if (areSquadsUpdated)
            lastStep = step;

        bool IsDue(Connection db)
        {
            // Neighbours take no part in periods that ended before they were created.
            if (endTime <= db.Value<long>($"SELECT min(created) FROM players WHERE id < 0"))
                return false;
            var refreshed = db.Value<long>($"SELECT refreshed FROM boards WHERE kind = {leaderboard.Kind} AND start = {leaderboard.Name}");
            // The final scores don't wait for the interval.
            return scoreTime == endTime ? refreshed != endTime : Math.Abs(scoreTime - refreshed) >= updateInterval.TotalMilliseconds;
        }
    }

    /// <summary>
    /// Each neighbour has a fixed number of fights in a period, with a random offset, so that not all finish the last one at its
    /// end. Neighbours with a higher index are stronger.
    /// </summary>
    static void SetEventScores(Connection db, long board, double progress, DateTimeOffset now)
    {
        for (var index = 0; index < GuildAndEventCount; index++)
        {
            var random = new Random(unchecked((int)((board * 7919) + index + 1)));
            var fights = random.Next(20, 100);
            var total = MaxEventPoints * Math.Pow((index + 1.0) / GuildAndEventCount, 3) * (0.7 + (0.3 * random.NextDouble()));
            var finishedFights = Math.Floor((progress * fights) + random.NextDouble());
            Scores.Set(db, board, IdOf(index), league: 0, Math.Floor(finishedFights / fights * total), now);
        }
    }

    void SetArenaScores(Connection db, long board, Leaderboard leaderboard, double progress, DateTimeOffset now)
    {
        var season = new ArenaSeason(leaderboard.Start, count);
        var rules = configuration.Read<ArenaSection>("pvp") ?? new(Victory: 10, Defeat: 3);
        for (var index = 0; index < count; index++)
        {
            var (wins, losses) = season.Fights(index, progress);
            Scores.Set(db, board, IdOf(index), season.League(index), (wins * rules.Victory) + (losses * rules.Defeat), now);
        }
    }

    /// <summary>Writes squads that fit the neighbours' leagues and the progress of the season.</summary>
    void UpdateSquads(Connection db, NeighbourProfiles profiles, Leaderboard leaderboard, double progress)
    {
        var season = new ArenaSeason(leaderboard.Start, count);
        for (var index = 0; index < count; index++)
        {
            var game = profiles.CreatePublicGame(index, season.Level(index, progress), season.SquadSeed(index), season.Fights(index, progress).Wins);
            db.Execute($"UPDATE players SET game = {(game ?? RawJson.EmptyObject).Bytes}, has_squad = {game is not null} WHERE id = {IdOf(index)}");
        }
    }

    static (string Season, int Step) GetStep(Leaderboard leaderboard, double progress) => (leaderboard.Name, (int)(progress * StepsInSeason));

    double GetProgress(Leaderboard leaderboard) => periods.EndOf(leaderboard) is { } end
        ? Math.Clamp((time.GetUtcNow() - leaderboard.Start) / (end - leaderboard.Start), 0, 1)
        : 0;

    public static int IdOf(int index) => -1 - index;

    sealed record ArenaSection([property: JsonPropertyName("scoreGainVicotry")] double Victory, [property: JsonPropertyName("scoreGainDefeat")] double Defeat);
}
