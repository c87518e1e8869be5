using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Brindlefog;

/// <summary>
/// Checks a configuration. The tests run it over the files in content/config, the game over what it has loaded. A feature with
/// a section of its own adds its check to the list.
/// </summary>
public static class ConfigurationCheck
{
    static readonly ISectionCheck[] checks =
    [
        new SquadSizeCheck(),
        new MinionsCheck(),
        new SkillsCheck(),
        new MinionCostsCheck(),
        new ArtefactsCheck(),
        new CurrencyCheck(),
        new TrapsCheck(),
        new RaidsCheck(),
        new ArchiveCheck(),
        new DungeonCheck(),
        new ReplicatorCheck(),
        new TavernCheck(),
        new DailyQuestsCheck(),
        new WeeklyQuestsCheck(),
        new DailySpinCheck(),
        new ResetCheck(),
        new AchievementsCheck(),
        new ArenaCheck(),
        new GuildsCheck(),
        new GuildQuestsCheck(),
        new BossesCheck(),
        new ShopCheck(),
        new PromoCodesCheck(),
        new TutorialCheck(),
        new MapCheck(),
        new AdsCheck(),
        new HintsCheck(),
        new ShellCheck(),
        new FightLooksCheck(),
    ];

    /// <summary>The fingerprint of the last one without a mistake: it needs no second look when the game starts again.</summary>
    static byte[] faultless = [];

    /// <param name="config">As the game reads it.</param>
    /// <param name="written">As people wrote it.</param>
    public static IReadOnlyList<string> Run(ConfigData config, JsonObject written)
    {
        var findings = new Findings();
        KeysCheck.Check(written, findings);
        foreach (var check in checks)
            check.Check(config, findings);
        return findings.Lines;
    }

    /// <summary>The game goes on with what there is, and says what is wrong.</summary>
    public static void RunAndLog(ConfigData config, ReadOnlySpan<byte> written)
    {
        var fingerprint = SHA256.HashData(written);
        if (fingerprint.AsSpan().SequenceEqual(faultless))
            return;
        var mistakes = Run(config, JsonNode.Parse(written)!.AsObject());
        if (mistakes.Count == 0)
            faultless = fingerprint;
        foreach (var line in mistakes)
            Log.Error($"The configuration has a mistake. It should be so: {line}");
    }
}
