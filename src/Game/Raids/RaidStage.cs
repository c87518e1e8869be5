namespace Brindlefog;

/// <summary>One stage of a raid, with its enemies and rewards.</summary>
/// <param name="tutorialReward">Replaces the usual shards of this stage. Null for most stages.</param>
/// <param name="isEnabled">Whether this is the next stage to fight.</param>
public sealed class RaidStage(
    RaidStageConfig config, int seed, SquadGenerator squadGenerator, TutorialRewardConfig? tutorialReward,
    Func<bool> isEnabled, Action complete)
{
    public int Level => config.Level;

    public Backgrounds Background => config.Background;

    public CurrencyData CurrencyReward => config.Rewards.Currency;

    public int ScoreReward => config.Rewards.Score;

    public bool IsEnabled => isEnabled();

    /// <summary>The same enemies each time, as new objects in new positions.</summary>
    public ISquad EnemySquad => squadGenerator.Generate(config, seed);

    /// <param name="currentMaxRaidLevel">The number of stages that the player has won.</param>
    public ShardPackConfig? GetShardPackReward(int currentMaxRaidLevel) =>
        IsRewardableRaidLevel(currentMaxRaidLevel) && tutorialReward?.ShardPack is { } pack ? pack : config.Rewards.ShardPack;

    /// <summary>Whether the tutorial's reward still replaces the usual shards.</summary>
    public bool IsRewardableRaidLevel(int currentMaxRaidLevel) =>
        tutorialReward is { } reward && (!reward.RewardOnlyOnce || currentMaxRaidLevel < reward.RaidLevel);

    public void Complete() => complete();
}
