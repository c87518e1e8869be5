/*
 * Shows a trap reward, with picture and texts from the trap's configuration but the amount from
 * the reward, which Take credits.
 */
namespace Brindlefog;

public sealed class TrapRewardVM(RewardTrapConfig reward, TrapConfig trap, Rewards rewards, IViews views) : CardRewardVM(views)
{
    public string Picture => TrapArt.NameOf(trap.Id);

    /// <summary>A localization key, like the description.</summary>
    public string Name => trap.Name;

    public string Description => trap.Description;

    public int Amount => reward.Amount;

    protected override void Take() => rewards.Reward(reward);
}
