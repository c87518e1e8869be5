using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Brindlefog;

/// <summary>
/// Finds mistakes in a configuration. Tests check the files in content/config, and the game checks what it has loaded. A new section needs
/// its own <see cref="ISectionCheck"/> in this list.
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

    /// <summary>Hash of the last configuration without mistakes, so that it isn't checked again when the game restarts.</summary>
    static byte[] faultless = [];

    /// <param name="written">The original JSON, to find keys that the game doesn't read.</param>
    public static IReadOnlyList<string> Run(ConfigData config, JsonObject written)
    {
        var findings = new Findings();
        KeysCheck.Check(written, findings);
        foreach (var check in checks)
            check.Check(config, findings);
        return findings.Lines;
    }

    /// <summary>Only logs the mistakes. The game goes on with what there is.</summary>
    public static void RunAndLog(ConfigData config, ReadOnlySpan<byte> written)
    {
        var fingerprint = SHA256.HashData(written);
        if (fingerprint.AsSpan().SequenceEqual(faultless))
            return;
        var mistakes = Run(config, JsonNode.Parse(written)!.AsObject());
        if (mistakes.Count == 0)
            faultless = fingerprint;
        foreach (var line in mistakes)
            Log.Error($"Mistake in the configuration. Expected: {line}");
    }
}
