using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// An artefact that the player will get. It is generated from the seed, both when it is shown and when it is given.
/// </summary>
public sealed class ArtefactRewardGenerationData : SeededReward
{
    public const int DefaultRerolls = 3;

    ArtefactRewardGenerationData() { }

    /// <summary>The entry that was drawn last, or at first the one that the reward was created from. Null if <see cref="IsRandom"/>.</summary>
    [JsonPropertyName("artefact")] public RewardArtefactConfig? Artefact { get; private set; }

    /// <summary>Whether the rarity is drawn, too.</summary>
    [JsonPropertyName("random")] public bool IsRandom { get; private init; }

    [JsonPropertyName("possibleRewards")] public RewardArtefactConfig[] PossibleRewards { get; private init; } = [];

    protected override int MaxRerolls => DefaultRerolls;

    public static ArtefactRewardGenerationData WithSinglePossibleReward(RewardArtefactConfig artefact) =>
        new() { Seed = RandomSeed.Next(), Artefact = artefact, PossibleRewards = [artefact], Rerolls = NoRerolls };

    public static ArtefactRewardGenerationData WithMultiplePossibleRewards(
        RewardArtefactConfig artefact, IEnumerable<RewardArtefactConfig> possibleRewards) =>
        new() { Seed = RandomSeed.Next(), Artefact = artefact, PossibleRewards = [.. possibleRewards], Rerolls = DefaultRerolls };

    public static ArtefactRewardGenerationData Random() => new() { Seed = RandomSeed.Next(), IsRandom = true, Rerolls = DefaultRerolls };

    /// <summary>Null if the configuration has no such artefact.</summary>
    public ArtefactData? GenerateArtefact(Artefacts artefacts)
    {
        if (IsRandom)
            return artefacts.GenerateRandomArtefact(Seed);
        if (PossibleRewards.Any(possible => possible.Weight != 0))
            Artefact = Rewards.randomWeighted(PossibleRewards, Seed)[0];
        return Artefact is { } entry ? artefacts.GenerateArtefact(Seed, entry.Rarity) : null;
    }
}
