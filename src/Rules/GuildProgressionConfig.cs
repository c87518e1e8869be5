using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>How guilds grow: levels by experience, improvements for diamonds.</summary>
public sealed class GuildProgressionConfig
{
    /// <summary>In their order; the first needs no experience.</summary>
    [JsonPropertyName("levels")] public List<GuildLevelConfig> Levels { get; init; } = [];

    [JsonPropertyName("improvements")] public List<GuildImprovementConfig> Improvements { get; init; } = [];

    /// <summary>Counted from 0; -1 below the first.</summary>
    public int LevelAt(long xp)
    {
        var next = Levels.FindIndex(level => level.RequiredXP > xp);
        return next < 0 ? Levels.Count - 1 : next - 1;
    }

    /// <param name="bonusMembers">Places that improvements add.</param>
    public int MaxMembersAt(long xp, int bonusMembers) =>
        Levels.Count == 0 ? bonusMembers : Levels[Math.Max(0, LevelAt(xp))].MaxMemberCount + bonusMembers;

    public GuildImprovementConfig? Find(string improvementId) => Improvements.Find(improvement => improvement.ID == improvementId);

    /// <summary>The highest level that was bought of each improvement; those that aren't configured any more are left out.</summary>
    /// <param name="onlyValid">Leaves out what was bought for a time that is over.</param>
    public List<GuildImprovementPurchase> GetHighestPurchases(IEnumerable<GuildImprovementPurchase> purchases, DateTime now, bool onlyValid) =>
    [
        .. purchases
            .Where(purchase => Find(purchase.ImprovementId.Value) is { } improvement && (!onlyValid || purchase.IsValid(improvement, now)))
            .GroupBy(purchase => purchase.ImprovementId.Value)
            .Select(group => group.MaxBy(purchase => purchase.ImprovementId.Level)!),
    ];

    /// <summary>What can be bought next, at most one level of each improvement.</summary>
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

    /// <summary>What the guild has of an improvement, or <paramref name="without"/>.</summary>
    public float EffectOf(string improvementId, IEnumerable<GuildImprovementPurchase> purchases, float without)
    {
        var level = purchases.Where(purchase => purchase.ImprovementId.Value == improvementId).Max(purchase => (int?)purchase.ImprovementId.Level);
        return level is { } bought && Find(improvementId) is { Levels.Count: > 0 } improvement ? improvement.EffectAt(bought) : without;
    }

    /// <summary>The collections of emblem parts that a guild has bought.</summary>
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

        /// <summary>Bought one after the other, counted from 0.</summary>
        [JsonPropertyName("levels")] public List<GuildImprovementLevelConfig> Levels { get; init; } = [];

        [JsonPropertyName("title")] public string Title { get; init; } = "";

        [JsonPropertyName("description")] public string Description { get; init; } = "";

        /// <summary>Says what a level does, with its effect in place of {0}.</summary>
        [JsonPropertyName("buyDescription")] public string BuyDescription { get; init; } = "";

        /// <summary>How long a purchase lasts, or <see cref="ForEver"/>.</summary>
        [JsonPropertyName("validTime")] public int ValidTimeInSeconds { get; init; } = ForEver;

        public const int ForEver = -1;

        /// <summary>Of a level beyond the last one, which an older configuration sold, the last one's.</summary>
        public float EffectAt(int level) => Levels[Math.Clamp(level, 0, Levels.Count - 1)].EffectValue;

        /// <returns>Nothing where there is no such level.</returns>
        public GuildImprovementLevel? ConvertToImprovementLevel(int level) =>
            level >= 0 && level < Levels.Count ? new(this, level) : null;
    }

    public sealed class GuildImprovementLevelConfig
    {
        /// <summary>In diamonds of the guild.</summary>
        [JsonPropertyName("cost")] public int Cost { get; init; }

        [JsonPropertyName("effectValue")] public float EffectValue { get; init; }
    }
}
