namespace Brindlefog;

public sealed partial class RaidStageUI
{
    /// <summary>One stage on the road: who waits there, and what beating them brings.</summary>
    public sealed class VM : ViewModel
    {
        readonly RaidStage stage;
        readonly Action start;

        /// <param name="maxRaidLevel">How far the player ever came, which decides about the shards.</param>
        /// <param name="pay">What a win pays at the moment.</param>
        /// <param name="rewards">While one of them waits to be seen nobody fights.</param>
        /// <param name="start">Fights the stage.</param>
        public VM(RaidStage stage, int maxRaidLevel, BattleRewards pay, Rewards rewards, Action start)
        {
            (this.stage, this.start) = (stage, start);
            RewardViewModels = [.. RewardView.VM.ForAll(pay.Currencies, pay.Score)];
            if (stage.GetShardPackReward(maxRaidLevel) is { IsEmpty: false } pack)
                ShardViewModel = new(pack);
            follow(rewards, () => AnyNextRewards = rewards.AnyNextRewards);
        }

        public int Level => stage.Level;

        public IReadOnlyList<RewardView.VM> RewardViewModels { get; }

        /// <summary>None where a win brings no shards.</summary>
        public RewardShardView.VM? ShardViewModel { get; }

        public bool AnyNextRewards { get; private set => setProperty(ref field, value); }

        /// <summary>One of each kind before the next of any, and the strongest first: only some of a crowd are seen.</summary>
        public IReadOnlyList<IBattleAvatar> Enemies => field ??=
        [
            .. stage.EnemySquad.Members.OfType<IBattleAvatar>().OrderByDescending(enemy => enemy.MaxHealth)
                .GroupBy(enemy => enemy.ShardId).SelectMany(kind => kind.Index()).OrderBy(enemy => enemy.Index).Select(enemy => enemy.Item),
        ];

        public bool IsOfSameStage(VM other) => stage == other.stage;

        public void StartBattle() => start();
    }
}
