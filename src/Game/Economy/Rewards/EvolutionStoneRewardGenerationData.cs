using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Evolution stones that the player will get. Their colour is drawn from the seed.</summary>
public sealed class EvolutionStoneRewardGenerationData : SeededReward
{
    public const int DefaultRerolls = 1;

    static readonly Currency[] stones = [Currency.EvolutionBlue, Currency.EvolutionYellow, Currency.EvolutionRed];

    /// <summary>The stone that is shown now, as an index in <see cref="stones"/>; -1 for none.</summary>
    int shownStone = -1;

    EvolutionStoneRewardGenerationData() { }

    /// <summary>Only the amount is used.</summary>
    [JsonPropertyName("rewardConfig")] public RewardEvolutionStoneConfig RewardConfig { get; private init; } = new(EvolutionStoneType.None, amount: 0);

    /// <summary>The stone that was shown before the reroll, which isn't drawn again: 0 blue, 1 yellow, 2 red, -1 for none.</summary>
    [JsonPropertyName("lastSelected")] public int LastSavedSelectedStone { get; private set; } = -1;

    protected override int MaxRerolls => DefaultRerolls;

    public static EvolutionStoneRewardGenerationData WithReroll(RewardEvolutionStoneConfig evolutionStone) =>
        new() { Seed = RandomSeed.Next(), RewardConfig = evolutionStone, Rerolls = DefaultRerolls };

    public override void UpdateSeed()
    {
        base.UpdateSeed();
        LastSavedSelectedStone = shownStone;
    }

    public CurrencyData GenerateEvolutionStone()
    {
        RandomGenerator.Shared.Seed(Seed);
        int[] candidates = [.. Enumerable.Range(0, stones.Length).Where(stone => stone != LastSavedSelectedStone)];
        shownStone = candidates[RandomGenerator.Shared.Range(0, candidates.Length)];
        return new CurrencyData(stones[shownStone], RewardConfig.Amount);
    }
}
