using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Brindlefog;

/// <summary>
/// Finds mistakes in a configuration. Tests check the files in content/config, and the game checks each configuration that it downloads. A
/// new section needs its own <see cref="ISectionCheck"/> in this list.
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

    /// <summary>Hash of the last configuration without mistakes, so that it isn't checked again if it is downloaded again.</summary>
    static byte[] validHash = [];

    /// <param name="document">The original JSON, to find keys that the game doesn't read.</param>
    public static IReadOnlyList<string> Run(ConfigData config, JsonObject document)
    {
        var findings = new Findings();
        KeysCheck.Check(document, findings);
        foreach (var check in checks)
            check.Check(config, findings);
        return findings.Lines;
    }

    /// <summary>Logs the mistakes. The game uses the configuration all the same.</summary>
    public static void RunAndLog(ConfigData config, ReadOnlySpan<byte> json)
    {
        var hash = SHA256.HashData(json);
        if (hash.AsSpan().SequenceEqual(validHash))
            return;
        var mistakes = Run(config, JsonNode.Parse(json)!.AsObject());
        if (mistakes.Count == 0)
            validHash = hash;
        foreach (var mistake in mistakes)
            Log.Error($"Mistake in the configuration: {mistake}");
    }
}
