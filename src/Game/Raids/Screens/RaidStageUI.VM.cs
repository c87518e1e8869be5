namespace Brindlefog;

public sealed partial class RaidStageUI
{
    /// <summary>One stage of the road, with its enemies and the reward for a victory.</summary>
    public sealed class VM : ViewModel
    {
        readonly RaidStage stage;
        readonly Action start;

        /// <param name="maxRaidLevel">The furthest stage ever reached, which determines the shards.</param>
        /// <param name="reward">The current reward for a victory.</param>
        /// <param name="rewards">While one of these still has to be shown, the fight button is disabled.</param>
        /// <param name="start">Starts the fight.</param>
        public VM(RaidStage stage, int maxRaidLevel, BattleRewards reward, Rewards rewards, Action start)
        {
            (this.stage, this.start) = (stage, start);
            RewardViewModels = [.. RewardView.VM.ForAll(reward.Currencies, reward.Score)];
            if (stage.GetShardPackReward(maxRaidLevel) is { IsEmpty: false } pack)
                ShardViewModel = new(pack);
            observe(rewards, () => AnyNextRewards = rewards.AnyNextRewards);
        }

        public int Level => stage.Level;

        public IReadOnlyList<RewardView.VM> RewardViewModels { get; }

        /// <summary>Null if a victory gives no shards.</summary>
        public RewardShardView.VM? ShardViewModel { get; }

        public bool AnyNextRewards { get; private set => setProperty(ref field, value); }

        /// <summary>One of each kind first, then the second ones, strongest first, because only the first few are shown.</summary>
        public IReadOnlyList<IBattleAvatar> Enemies => field ??=
        [
            .. stage.EnemySquad.Members.OfType<IBattleAvatar>().OrderByDescending(enemy => enemy.MaxHealth)
                .GroupBy(enemy => enemy.ShardId).SelectMany(kind => kind.Index()).OrderBy(enemy => enemy.Index).Select(enemy => enemy.Item),
        ];

        public bool IsOfSameStage(VM other) => stage == other.stage;

        public void StartBattle() => start();
    }
}
