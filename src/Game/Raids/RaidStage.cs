namespace Brindlefog;

/// <summary>One stage of a raid: who waits there, and what a win pays.</summary>
/// <param name="additionalReward">Shards that this stage gives in place of its own.</param>
/// <param name="isEnabled">Whether it is the stage to fight next.</param>
public sealed class RaidStage(
    RaidStageConfig config, int seed, SquadGenerator squadGenerator, TutorialRewardConfig? additionalReward,
    Func<bool> isEnabled, Action complete)
{
    public int Level => config.Level;

    public Backgrounds Background => config.Background;

    public CurrencyData CurrencyReward => config.Rewards.Currency;

    public int ScoreReward => config.Rewards.Score;

    public bool IsEnabled => isEnabled();

    /// <summary>A new squad each time, of the same enemies.</summary>
    public ISquad EnemySquad => squadGenerator.Generate(config, seed);

    public ShardPackConfig? GetShardPackReward(int currentMaxRaidLevel) =>
        IsRewardableRaidLevel(currentMaxRaidLevel) && additionalReward?.ShardPack is { } pack ? pack : config.Rewards.ShardPack;

    /// <summary>Whether the additional reward is still to be had.</summary>
    public bool IsRewardableRaidLevel(int currentMaxRaidLevel) =>
        additionalReward is { } reward && (!reward.RewardOnlyOnce || currentMaxRaidLevel < reward.RaidLevel);

    public void Complete() => complete();
}
