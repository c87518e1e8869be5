namespace Brindlefog;

/// <summary>
/// A reward on a card that is turned first. Nobody can refuse it: who leaves sees what it was and has it. Where it can be drawn
/// again, another one comes in its place.
/// </summary>
[VMView<TurnedRewardDialog>(IsOverlay = true)]
public abstract class TurnedRewardVM(IViews views, DrawnReward? drawn = null, Action<int>? drawAgain = null) : ViewModel
{
    /// <summary>Time to see what it was, for whoever leaves without turning the card.</summary>
    const double LookTime = 1.5;

    bool isLeft;

    public bool IsRevealed { get; private set => setProperty(ref field, value); }

    /// <summary>How often it can still be drawn again.</summary>
    public int RemainingRerolls { get; } = Math.Max(0, drawn?.Rerolls ?? 0);

    public void Reveal() => IsRevealed = true;

    /// <summary>Takes it. A second time before it was looked at long enough takes it at once.</summary>
    public override void Close()
    {
        if (IsRevealed)
        {
            Leave(Take);
            return;
        }
        Reveal();
        TakeLater().Forget();
    }

    /// <summary>Puts it back for another one.</summary>
    public void Reroll()
    {
        if (IsRevealed && RemainingRerolls > 0)
            Leave(() => drawAgain?.Invoke(RemainingRerolls - 1));
    }

    /// <summary>Has it credited.</summary>
    protected abstract void Take();

    async Task TakeLater()
    {
        await MainLoop.Current.Delay(LookTime);
        await MainLoop.Current.Until(() => isLeft || IsDisposed || views.IsTop(this));
        Leave(Take);
    }

    /// <summary>Only once, and never with what lies above it.</summary>
    void Leave(Action next)
    {
        if (isLeft || IsDisposed || !views.IsTop(this))
            return;
        isLeft = true;
        views.NavigateBack();
        next();
    }
}

/// <summary>Shards of one minion.</summary>
public sealed class ShardRewardVM(ShardData shard, DrawnReward drawn, Avatars avatars, Rewards rewards, IViews views)
    : TurnedRewardVM(views, drawn, rewards.SetNextShardRewardRerolls)
{
    public ShardData Shard => shard;

    public RevealedShardView.VM Face { get; } = new(avatars, shard.ShardId, shard.Amount);

    protected override void Take() => rewards.Reward(shard);
}

/// <summary>An artefact, as it will lie in the armoury.</summary>
public sealed class ArtefactRewardVM(ArtefactData artefact, DrawnReward drawn, ArtefactProgressionConfig progression, Rewards rewards, IViews views)
    : TurnedRewardVM(views, drawn, rewards.SetNextArtefactRewardRerolls)
{
    public Artefact Artefact { get; } = new(artefact, progression);

    protected override void Take() => rewards.Reward(artefact);

    protected override void onDispose() => Artefact.Dispose();
}

/// <summary>Flasks of one colour, for evolutions.</summary>
public sealed class EvolutionStoneRewardVM(CurrencyData stones, DrawnReward drawn, Rewards rewards, IViews views)
    : TurnedRewardVM(views, drawn, rewards.SetNextEvolutionStoneRewardRerolls)
{
    public Currency Stone { get; } = Enum<Currency>.Values.FirstOrDefault(currency => stones.GetAmount(currency) > 0);

    public long Amount => stones.GetAmount(Stone);

    protected override void Take() => rewards.Reward(stones);
}

/// <summary>Traps of one kind.</summary>
public sealed class TrapRewardVM(RewardTrapConfig reward, TrapConfig trap, Rewards rewards, IViews views) : TurnedRewardVM(views)
{
    public string Picture => TrapArt.NameOf(trap.Id);

    /// <summary>A key of the texts, as the description.</summary>
    public string Name => trap.Name;

    public string Description => trap.Description;

    public int Amount => reward.Amount;

    protected override void Take() => rewards.Reward(reward);
}
