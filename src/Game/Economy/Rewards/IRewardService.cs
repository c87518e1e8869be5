namespace Brindlefog.Economy;

public interface IRewardService<in TReward>
{
    void Enqueue(TReward reward);
}
