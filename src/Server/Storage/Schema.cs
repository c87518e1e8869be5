namespace Brindlefog.Server;

/// <summary>
/// Creates and upgrades the tables of the database. Times are in milliseconds since 1970. "boards" are leaderboards, and "entries"
/// the scores on them. Neighbours are players that the server simulates; they have no PIN.
/// </summary>
static class Schema
{
    /// <summary>Each step upgrades to the next version and stores its number. Never change a step that was released.</summary>
    static readonly Action<Connection>[] steps =
    [
        CreateFirstTables, GiveNeighboursNegativeIds, AddGuilds, AddGuildEvents, AddTimeOfKick, AddSaveHistoryAndHiddenEntries,
    ];

    public static int Newest => steps.Length;

    public static int VersionOf(Connection db) => db.Value<int>($"PRAGMA user_version");

    /// <exception cref="InvalidDataException">A newer server has written the file.</exception>
    public static void ThrowIfNewer(Connection db)
    {
        if (VersionOf(db) > Newest)
            throw new InvalidDataException("It was written by a newer version of the server.");
    }

    public static void Migrate(int targetVersion, Connection db)
    {
        db.Execute($"BEGIN IMMEDIATE");
        foreach (var step in steps.Take(targetVersion).Skip(VersionOf(db)))
            step(db);
        db.Execute($"COMMIT");
    }

    static void CreateFirstTables(Connection db)
    {
        // AUTOINCREMENT, so that ids are never reused: a new player must not inherit what others remember of a deleted one.
        db.Execute($"""
            CREATE TABLE players(
                id INTEGER PRIMARY KEY AUTOINCREMENT,
                pin BLOB,
                created INTEGER NOT NULL,
                ban INTEGER NOT NULL DEFAULT 0,
                profile BLOB NOT NULL,
                game BLOB NOT NULL,
                has_squad INTEGER NOT NULL DEFAULT 0)
            """);
        db.Execute($"""
            CREATE TABLE saves(
                player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
                saved INTEGER NOT NULL,
                data BLOB NOT NULL)
            """);

        // A session outlives its player, so that a repeated request to delete the account gets its response.
        db.Execute($"""
            CREATE TABLE sessions(
                token BLOB PRIMARY KEY,
                player INTEGER NOT NULL,
                created INTEGER NOT NULL) WITHOUT ROWID
            """);
        db.Execute($"CREATE INDEX sessions_by_player ON sessions(player, created)");

        // Responses for games that repeat a request. "answered" isn't a date: it counts the milliseconds in which the server ran.
        db.Execute($"""
            CREATE TABLE answers(
                request BLOB PRIMARY KEY,
                answered INTEGER NOT NULL,
                answer BLOB NOT NULL) WITHOUT ROWID
            """);
        db.Execute($"CREATE INDEX answers_by_age ON answers(answered)");

        db.Execute($"""
            CREATE TABLE boards(
                id INTEGER PRIMARY KEY,
                kind INTEGER NOT NULL,
                start TEXT NOT NULL,
                refreshed INTEGER NOT NULL DEFAULT 0,
                UNIQUE(kind, start))
            """);
        db.Execute($"""
            CREATE TABLE entries(
                board INTEGER NOT NULL REFERENCES boards,
                player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
                league INTEGER NOT NULL,
                score REAL NOT NULL,
                since INTEGER NOT NULL,
                PRIMARY KEY(board, player)) WITHOUT ROWID
            """);
        db.Execute($"CREATE INDEX entries_by_rank ON entries(board, league, score DESC, since, player)");
        db.Execute($"CREATE INDEX entries_by_player ON entries(player)");

        // The latest versions of the configuration and of the translations. "patch" is the number of the version.
        db.Execute($"""
            CREATE TABLE editions(
                kind TEXT NOT NULL,
                patch INTEGER NOT NULL,
                changed INTEGER NOT NULL,
                text BLOB NOT NULL,
                PRIMARY KEY(kind, patch))
            """);
        db.Execute($"CREATE TABLE settings(name TEXT PRIMARY KEY, value TEXT NOT NULL)");
        db.Execute($"CREATE TABLE redeemed(code TEXT PRIMARY KEY, redeemed INTEGER NOT NULL, request TEXT)");

        // Errors reported by games.
        db.Execute($"""
            CREATE TABLE reports(
                id INTEGER PRIMARY KEY AUTOINCREMENT,
                player TEXT NOT NULL,
                text TEXT NOT NULL,
                reported INTEGER NOT NULL)
            """);
        db.Execute($"PRAGMA user_version = 1");
    }

    /// <summary>Gives neighbours ids from -1 downwards, so that they never collide with those of players.</summary>
    static void GiveNeighboursNegativeIds(Connection db)
    {
        db.Execute($"PRAGMA defer_foreign_keys = ON");
        db.Execute($"""
            CREATE TEMP TABLE moving AS SELECT id AS old, -row_number() OVER (ORDER BY id) AS new FROM players WHERE pin IS NULL AND id > 0
            """);
        db.Execute($"UPDATE players SET id = new FROM moving WHERE id = old");
        db.Execute($"UPDATE saves SET player = new FROM moving WHERE player = old");
        db.Execute($"UPDATE entries SET player = new FROM moving WHERE player = old");
        db.Execute($"DROP TABLE moving");

        // Older servers gave the ids 1 to 100 to neighbours. A new database doesn't give them to players either.
        db.Execute($"INSERT INTO sqlite_sequence(name, seq) SELECT 'players', 100 WHERE NOT EXISTS(SELECT 1 FROM sqlite_sequence WHERE name = 'players')");
        db.Execute($"PRAGMA user_version = 2");
    }

    static void AddGuilds(Connection db)
    {
        db.Execute($"ALTER TABLE players ADD COLUMN seen INTEGER NOT NULL DEFAULT 0");
        db.Execute($"UPDATE players SET seen = max(created, ifnull((SELECT max(created) FROM sessions WHERE player = id), 0))");

        // "joins" is how often the player has joined a guild. "donated" are the diamonds given to guilds that the player has left since.
        db.Execute($"ALTER TABLE players ADD COLUMN joins INTEGER NOT NULL DEFAULT 0");
        db.Execute($"ALTER TABLE players ADD COLUMN donated INTEGER NOT NULL DEFAULT 0");

        // "quest" and "fight" are the numbers of the current quest and boss fight. "wins" are the kills in that fight.
        db.Execute($"""
            CREATE TABLE guilds(
                id TEXT PRIMARY KEY,
                name TEXT NOT NULL,
                profile BLOB NOT NULL,
                creator INTEGER NOT NULL,
                created INTEGER NOT NULL,
                xp INTEGER NOT NULL DEFAULT 0,
                quest INTEGER NOT NULL DEFAULT 1,
                diamonds INTEGER NOT NULL DEFAULT 0,
                boss INTEGER,
                boss_start INTEGER NOT NULL DEFAULT 0,
                fight INTEGER NOT NULL DEFAULT 0,
                wins INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID
            """);
        db.Execute($"CREATE INDEX guilds_by_rank ON guilds(xp DESC, created, id)");
        db.Execute($"""
            CREATE TABLE members(
                player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                is_admin INTEGER NOT NULL,
                joined INTEGER NOT NULL,
                donated INTEGER NOT NULL DEFAULT 0,
                donated_at INTEGER NOT NULL DEFAULT 0,
                wins INTEGER NOT NULL DEFAULT 0,
                total_wins INTEGER NOT NULL DEFAULT 0)
            """);
        db.Execute($"CREATE INDEX members_by_guild ON members(guild, joined, player)");
        db.Execute($"""
            CREATE TABLE purchases(
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                feature TEXT NOT NULL,
                purchased INTEGER NOT NULL,
                times INTEGER NOT NULL DEFAULT 1,
                PRIMARY KEY(guild, feature)) WITHOUT ROWID
            """);
        db.Execute($"""
            CREATE TABLE quests(
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                quest INTEGER NOT NULL,
                created INTEGER NOT NULL,
                is_completed INTEGER NOT NULL DEFAULT 0,
                PRIMARY KEY(guild, quest)) WITHOUT ROWID
            """);

        // Contributions still count after the player has left the guild or deleted the account.
        db.Execute($"""
            CREATE TABLE contributions(
                guild TEXT NOT NULL,
                quest INTEGER NOT NULL,
                task INTEGER NOT NULL,
                player INTEGER NOT NULL,
                amount INTEGER NOT NULL,
                PRIMARY KEY(guild, quest, task, player),
                FOREIGN KEY(guild, quest) REFERENCES quests ON DELETE CASCADE) WITHOUT ROWID
            """);
        db.Execute($"""
            CREATE TABLE messages(
                id INTEGER PRIMARY KEY AUTOINCREMENT,
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                player INTEGER NOT NULL,
                text TEXT NOT NULL,
                sent INTEGER NOT NULL)
            """);
        db.Execute($"CREATE INDEX messages_by_guild ON messages(guild, id)");
        db.Execute($"""
            CREATE TABLE message_reports(
                message INTEGER NOT NULL,
                reporter INTEGER NOT NULL,
                player INTEGER NOT NULL,
                text TEXT NOT NULL,
                reported INTEGER NOT NULL,
                PRIMARY KEY(message, reporter)) WITHOUT ROWID
            """);
        db.Execute($"PRAGMA user_version = 3");
    }

    static void AddGuildEvents(Connection db)
    {
        // Requests that were carried out, but whose response isn't stored.
        db.Execute($"CREATE TABLE done(id INTEGER PRIMARY KEY, request BLOB NOT NULL UNIQUE)");

        // Events on which neighbours will comment.
        db.Execute($"""
            CREATE TABLE news(
                id INTEGER PRIMARY KEY,
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                kind INTEGER NOT NULL,
                player INTEGER NOT NULL,
                amount INTEGER NOT NULL,
                happened INTEGER NOT NULL)
            """);

        // What neighbours have said lately, so that they don't repeat it.
        db.Execute($"""
            CREATE TABLE spoken(
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                line TEXT NOT NULL,
                said INTEGER NOT NULL,
                PRIMARY KEY(guild, line)) WITHOUT ROWID
            """);
        db.Execute($"""
            CREATE TABLE thrown_out(
                guild TEXT NOT NULL REFERENCES guilds ON DELETE CASCADE,
                player INTEGER NOT NULL,
                PRIMARY KEY(guild, player)) WITHOUT ROWID
            """);
        db.Execute($"PRAGMA user_version = 4");
    }

    static void AddTimeOfKick(Connection db)
    {
        db.Execute($"ALTER TABLE thrown_out ADD COLUMN happened INTEGER NOT NULL DEFAULT 0");
        db.Execute($"PRAGMA user_version = 5");
    }

    static void AddSaveHistoryAndHiddenEntries(Connection db)
    {
        db.Execute($"ALTER TABLE saves ADD COLUMN history TEXT");

        // Marks the entries of banned players, so that queries for rankings needn't join the players.
        db.Execute($"ALTER TABLE entries ADD COLUMN hidden INTEGER NOT NULL DEFAULT 0");
        db.Execute($"UPDATE entries SET hidden = 1 WHERE player IN (SELECT id FROM players WHERE ban <> 0)");
        db.Execute($"DROP INDEX entries_by_rank");
        db.Execute($"CREATE INDEX entries_by_rank ON entries(board, league, score DESC, since, player) WHERE hidden = 0");
        db.Execute($"PRAGMA user_version = 6");
    }
}
