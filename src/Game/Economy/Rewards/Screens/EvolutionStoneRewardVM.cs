/*
 * Offers evolution stones on a card that shows one currency and its amount.
 */
namespace Brindlefog;

public sealed class EvolutionStoneRewardVM(CurrencyData stones, SeededReward seededReward, Rewards rewards, IViews views)
    : CardRewardVM(views, seededReward, rewards.SetNextEvolutionStoneRewardRerolls)
{
    /// <summary>
    /// The first currency with a positive amount, in enum order; the enum's default if there is
    /// none.
    /// </summary>
    public Currency Stone { get; } = Enum<Currency>.Values.FirstOrDefault(currency => stones.GetAmount(currency) > 0);

    public long Amount => stones.GetAmount(Stone);

    protected override void Take() => rewards.Reward(stones);
}
