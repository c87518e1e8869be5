/*
 * Contravariant, so a service for a base type also serves derived rewards.
 */
namespace Brindlefog;

public interface IRewardService<in TReward>
{
    void Enqueue(TReward reward);
}
