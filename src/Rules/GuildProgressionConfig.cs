using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>How guilds grow: levels come with experience, improvements are bought with diamonds.</summary>
public sealed class GuildProgressionConfig
{
    /// <summary>In ascending order. The first one requires no experience.</summary>
    [JsonPropertyName("levels")] public List<GuildLevelConfig> Levels { get; init; } = [];

    [JsonPropertyName("improvements")] public List<GuildImprovementConfig> Improvements { get; init; } = [];

    /// <summary>Zero-based; -1 below the first level.</summary>
    public int LevelAt(long xp)
    {
        var next = Levels.FindIndex(level => level.RequiredXP > xp);
        return next < 0 ? Levels.Count - 1 : next - 1;
    }

    /// <param name="bonusMembers">Places added by improvements.</param>
    public int MaxMembersAt(long xp, int bonusMembers) =>
        Levels.Count == 0 ? bonusMembers : Levels[Math.Max(0, LevelAt(xp))].MaxMemberCount + bonusMembers;

    public GuildImprovementConfig? Find(string improvementId) => Improvements.Find(improvement => improvement.ID == improvementId);

    /// <summary>The highest purchased level of each improvement that is still configured.</summary>
    /// <param name="onlyValid">Ignores purchases that have expired.</param>
    public List<GuildImprovementPurchase> GetHighestPurchases(IEnumerable<GuildImprovementPurchase> purchases, DateTime now, bool onlyValid) =>
    [
        .. purchases
            .Where(purchase => Find(purchase.ImprovementId.Value) is { } improvement && (!onlyValid || purchase.IsValid(improvement, now)))
            .GroupBy(purchase => purchase.ImprovementId.Value)
            .Select(group => group.MaxBy(purchase => purchase.ImprovementId.Level)!),
    ];

    /// <summary>The levels that can be bought next, at most one of each improvement.</summary>
    public List<GuildImprovementLevel> GetAvailableLevels(IEnumerable<GuildImprovementPurchase> purchases, DateTime now)
    {
        var highest = GetHighestPurchases(purchases, now, onlyValid: true);
        return
        [
            .. Improvements
                .Select(improvement => improvement.ConvertToImprovementLevel(
                    (highest.Find(purchase => purchase.ImprovementId.Value == improvement.ID)?.ImprovementId.Level ?? -1) + 1))
                .OfType<GuildImprovementLevel>(),
        ];
    }

    /// <summary>The effect of the highest purchased level, or <paramref name="without"/> if there is none.</summary>
    public float EffectOf(string improvementId, IEnumerable<GuildImprovementPurchase> purchases, float without)
    {
        var level = purchases.Where(purchase => purchase.ImprovementId.Value == improvementId).Max(purchase => (int?)purchase.ImprovementId.Level);
        return level is { } bought && Find(improvementId) is { Levels.Count: > 0 } improvement ? improvement.EffectAt(bought) : without;
    }

    /// <summary>The ids of the emblem collections that the guild has bought.</summary>
    public IReadOnlyList<int> GetEmblemCollections(IReadOnlyCollection<GuildImprovementPurchase> purchases) =>
    [
        .. new[] { GuildImprovements.Emblem1, GuildImprovements.Emblem2 }
            .Select(id => (int)EffectOf(id, purchases, without: GuildEmblemSettings.DefaultEmblemCollectionId))
            .Where(collection => collection != GuildEmblemSettings.DefaultEmblemCollectionId).Distinct(),
    ];

    public sealed class GuildLevelConfig
    {
        [JsonPropertyName("x")] public long RequiredXP { get; init; }

        [JsonPropertyName("m")] public int MaxMemberCount { get; init; }
    }

    public sealed class GuildImprovementConfig
    {
        [JsonPropertyName("id")] public string ID { get; init; } = "";

        /// <summary>Zero-based. Guilds buy them in this order.</summary>
        [JsonPropertyName("levels")] public List<GuildImprovementLevelConfig> Levels { get; init; } = [];

        [JsonPropertyName("title")] public string Title { get; init; } = "";

        [JsonPropertyName("description")] public string Description { get; init; } = "";

        /// <summary>A localization key. In the text {0} is the effect of the level.</summary>
        [JsonPropertyName("buyDescription")] public string BuyDescription { get; init; } = "";

        /// <summary><see cref="ForEver"/> for one that never expires, 0 for one that never takes effect.</summary>
        [JsonPropertyName("validTime")] public int ValidTimeInSeconds { get; init; } = ForEver;

        public const int ForEver = -1;

        /// <summary>A level beyond the last one counts as the last: an older configuration may have sold it.</summary>
        public float EffectAt(int level) => Levels[Math.Clamp(level, 0, Levels.Count - 1)].EffectValue;

        /// <returns>Null if there is no such level.</returns>
        public GuildImprovementLevel? ConvertToImprovementLevel(int level) =>
            level >= 0 && level < Levels.Count ? new(this, level) : null;
    }

    public sealed class GuildImprovementLevelConfig
    {
        /// <summary>In guild diamonds.</summary>
        [JsonPropertyName("cost")] public int Cost { get; init; }

        [JsonPropertyName("effectValue")] public float EffectValue { get; init; }
    }
}
