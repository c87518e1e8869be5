namespace Brindlefog;

/// <summary>Base for screens with quests. They are only updated while they are visible.</summary>
public abstract class QuestListVM : PrizeScreenVM
{
    readonly RewardedQuests quests;
    bool isSeen;

    protected QuestListVM(RewardedQuests quests, Avatars avatars, IViews views)
    {
        (this.quests, Avatars, Views) = (quests, avatars, views);
        quests.OnCurrentRewardsChanged += RefreshIfSeen;
    }

    /// <summary>For rewards with shards of minions.</summary>
    public Avatars Avatars { get; }

    protected IViews Views { get; }

    public override void Resume()
    {
        isSeen = true;
        Refresh();
    }

    public override void Pause() => isSeen = false;

    public override void Close() => Views.NavigateBack(this);

    protected abstract void Refresh();

    protected override void onDispose() => quests.OnCurrentRewardsChanged -= RefreshIfSeen;

    void RefreshIfSeen()
    {
        if (isSeen)
            Refresh();
    }
}
