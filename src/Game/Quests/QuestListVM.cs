namespace Brindlefog;

/// <summary>Base for screens with quests. They are only updated while they are visible.</summary>
public abstract class QuestListVM : PrizeScreenVM
{
    readonly RewardedQuests quests;
    bool isVisible;

    protected QuestListVM(RewardedQuests quests, Avatars avatars, IViews views)
    {
        (this.quests, Avatars, Views) = (quests, avatars, views);
        quests.OnCurrentRewardsChanged += RefreshIfVisible;
    }

    /// <summary>For rewards with shards of minions.</summary>
    public Avatars Avatars { get; }

    protected IViews Views { get; }

    public override void Resume()
    {
        isVisible = true;
        Refresh();
    }

    public override void Pause() => isVisible = false;

    public override void Close() => Views.NavigateBack(this);

    protected abstract void Refresh();

    protected override void onDispose() => quests.OnCurrentRewardsChanged -= RefreshIfVisible;

    void RefreshIfVisible()
    {
        if (isVisible)
            Refresh();
    }
}
