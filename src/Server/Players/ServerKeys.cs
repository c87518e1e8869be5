using System.Security.Cryptography;

namespace Brindlefog.Server;

/// <summary>Random keys, which the server creates when it first starts.</summary>
sealed class ServerKeys
{
    public ServerKeys(Database database)
    {
        (Signing, Content, Coupons) = database
            .Write(db => (GetOrCreate(db, "signing"), GetOrCreate(db, "content"), GetOrCreate(db, "coupons")))
            .GetAwaiter().GetResult();
    }

    /// <summary>The secret of each session is derived from it. It never leaves the server.</summary>
    public string Signing { get; }

    /// <summary>Every game gets it, and needs it to request the configuration and the texts.</summary>
    public string Content { get; }

    /// <summary>Every game gets it, and signs coupon codes with it.</summary>
    public string Coupons { get; }

    static string GetOrCreate(Connection db, string name)
    {
        db.Execute($"INSERT OR IGNORE INTO settings(name, value) VALUES({name}, {RandomNumberGenerator.GetHexString(32, lowercase: true)})");
        return db.Value<string>($"SELECT value FROM settings WHERE name = {name}")!;
    }
}
