namespace Brindlefog;

public sealed class EvolutionStoneRewardVM(CurrencyData stones, SeededReward drawn, Rewards rewards, IViews views)
    : CardRewardVM(views, drawn, rewards.SetNextEvolutionStoneRewardRerolls)
{
    public Currency Stone { get; } = Enum<Currency>.Values.FirstOrDefault(currency => stones.GetAmount(currency) > 0);

    public long Amount => stones.GetAmount(Stone);

    protected override void Take() => rewards.Reward(stones);
}
