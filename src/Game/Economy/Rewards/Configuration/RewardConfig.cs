using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Everything that the game can give at once. If the entries of a list have weights, only one of them is drawn.</summary>
public sealed class RewardConfig
{
    [JsonPropertyName("currency")] public List<RewardCurrencyConfig> CurrencyBoni { get; init; } = [];

    [JsonPropertyName("avatars")] public List<RewardAvatarConfig> AvatarBoni { get; init; } = [];

    [JsonPropertyName("artefacts")] public List<RewardArtefactConfig> ArtefactBoni { get; init; } = [];

    [JsonPropertyName("adFree")] public List<RewardAdFreeTimeConfig> AdFreeBoni { get; init; } = [];

    [JsonPropertyName("profileBoni")] public List<RewardProfileConfig> ProfileBoni { get; init; } = [];

    [JsonPropertyName("pass")] public List<RewardPassConfig> PassBoni { get; init; } = [];

    [JsonPropertyName("traps")] public List<RewardTrapConfig> TrapBoni { get; init; } = [];

    [JsonPropertyName("evolutionStones")] public List<RewardEvolutionStoneConfig> EvolutionStoneBoni { get; init; } = [];

    /// <summary>The bonus on the first currency in percent, for the badge in the shop.</summary>
    public int Discount => CurrencyBoni.FirstOrDefault()?.Discount ?? 0;

    /// <summary>True if it contains ad-free time although this build has no ads. It must not be sold then.</summary>
    public bool HasUnsupportedContent => AdFreeBoni.Count > 0 && !Ads.IsSupportedInBuild;

    /// <summary>One reward for each entry, for lists with a row for each.</summary>
    public IEnumerable<RewardConfig> SplitIntoSingularConfigs() =>
    [
        .. CurrencyBoni.Select(entry => new RewardConfig { CurrencyBoni = [entry] }),
        .. AvatarBoni.Select(entry => new RewardConfig { AvatarBoni = [entry] }),
        .. ArtefactBoni.Select(entry => new RewardConfig { ArtefactBoni = [entry] }),
        .. AdFreeBoni.Select(entry => new RewardConfig { AdFreeBoni = [entry] }),
        .. ProfileBoni.Select(entry => new RewardConfig { ProfileBoni = [entry] }),
        .. PassBoni.Select(entry => new RewardConfig { PassBoni = [entry] }),
        .. TrapBoni.Select(entry => new RewardConfig { TrapBoni = [entry] }),
        .. EvolutionStoneBoni.Select(entry => new RewardConfig { EvolutionStoneBoni = [entry] }),
    ];

    /// <summary>Multiplies all amounts and rounds them. Bonus amounts, profile pictures and passes stay the same.</summary>
    public RewardConfig Multiply(float factor)
    {
        return factor == 1 ? this : new()
        {
            CurrencyBoni = [.. CurrencyBoni.Select(entry => new RewardCurrencyConfig(entry.Currency, Scale(entry.Amount), entry.BonusAmount, entry.Weight))],
            AvatarBoni = [.. AvatarBoni.Select(entry => new RewardAvatarConfig(
                entry.Rarity, entry.Faction, entry.Type, Scale(entry.Amount), entry.ShardId, entry.Weight))],
            ArtefactBoni = [.. ArtefactBoni.Select(entry => new RewardArtefactConfig(entry.Rarity, Scale(entry.Amount), entry.Weight))],
            AdFreeBoni = [.. AdFreeBoni.Select(entry => new RewardAdFreeTimeConfig(Scale(entry.Amount), entry.Weight))],
            TrapBoni = [.. TrapBoni.Select(entry => new RewardTrapConfig(entry.ID, Scale(entry.Amount), entry.Weight))],
            EvolutionStoneBoni = [.. EvolutionStoneBoni.Select(entry => new RewardEvolutionStoneConfig(entry.Type, Scale(entry.Amount), entry.Weight))],
            ProfileBoni = ProfileBoni,
            PassBoni = PassBoni,
        };

        int Scale(int amount) => (int)MathF.Round(factor * amount);
    }
}
