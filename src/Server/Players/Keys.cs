using System.Security.Cryptography;

namespace Brindlefog.Server;

/// <summary>Keys that this server drew for itself when it first started.</summary>
sealed class Keys
{
    public Keys(Database database)
    {
        (Signing, Content, Coupons) = database.Write(db => (Key(db, "signing"), Key(db, "content"), Key(db, "coupons"))).GetAwaiter().GetResult();
    }

    /// <summary>Never leaves the server: the secret of each session is made from it.</summary>
    public string Signing { get; }

    /// <summary>Every game gets it, to ask for configuration and texts.</summary>
    public string Content { get; }

    /// <summary>Every game gets it, to seal the coupon codes it sends.</summary>
    public string Coupons { get; }

    static string Key(Connection db, string name)
    {
        db.Execute($"INSERT OR IGNORE INTO settings(name, value) VALUES({name}, {RandomNumberGenerator.GetHexString(32, lowercase: true)})");
        return db.Value<string>($"SELECT value FROM settings WHERE name = {name}")!;
    }
}
