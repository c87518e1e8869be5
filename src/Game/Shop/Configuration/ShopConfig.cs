using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Everything that the shop sells: a collection for each tab, and the offers.</summary>
public sealed class ShopConfig
{
    [JsonPropertyName("paymentItems")] public ShopItemConfigCollection Premium { get; init; } = new();

    [JsonPropertyName("resources")] public ShopItemConfigCollection Resources { get; init; } = new();

    [JsonPropertyName("avatars")] public ShopItemConfigCollection Avatars { get; init; } = new();

    [JsonPropertyName("artefacts")] public ShopItemConfigCollection Artefacts { get; init; } = new();

    [JsonPropertyName("others")] public ShopItemConfigCollection Others { get; init; } = new();

    /// <summary>Some of them are drawn at random and run for a while.</summary>
    [JsonPropertyName("specials")] public SpecialShopItemConfigCollection Specials { get; init; } = new();

    /// <summary>Offered after a lost fight. Only the money items are used.</summary>
    [JsonPropertyName("loserOffers")] public SpecialShopItemConfigCollection LoserOffers { get; init; } = new();

    /// <summary>The bag of minions that the tutorial buys.</summary>
    [JsonPropertyName("tutorialAvatarPack")] public IngameShopItemConfig? TutorialAvatarPack { get; init; }

    /// <summary>Free once a day.</summary>
    [JsonPropertyName("dailySpecial")] public IngameShopItemConfig? DailySpecial { get; init; }

    /// <summary>Seconds that the special offer in each slot runs.</summary>
    [JsonPropertyName("specialDurations")] public IReadOnlyList<double> SpecialDurations { get; init; } = [];

    public IEnumerable<ShopItemConfigCollection> Tabs => [Premium, Resources, Artefacts, Avatars, Others];

    public sealed class ShopItemConfigCollection
    {
        [JsonPropertyName("ingameItems")] public IReadOnlyList<IngameShopItemConfig> IngameCurrencyShopItems { get; init; } = [];

        [JsonPropertyName("moneyItems")] public IReadOnlyList<PaymentShopItemConfig> RealMoneyShopItems { get; init; } = [];

        public IEnumerable<ShopItemConfig> All => [.. IngameCurrencyShopItems, .. RealMoneyShopItems];
    }

    public sealed class SpecialShopItemConfigCollection
    {
        [JsonPropertyName("ingameItems")] public IReadOnlyList<SpecialIngameShopItemConfig> IngameCurrencyShopItems { get; init; } = [];

        [JsonPropertyName("moneyItems")] public IReadOnlyList<SpecialPaymentItemConfig> RealMoneyShopItems { get; init; } = [];

        public IEnumerable<ISpecialShopItemConfig> All => [.. IngameCurrencyShopItems, .. RealMoneyShopItems];
    }
}
