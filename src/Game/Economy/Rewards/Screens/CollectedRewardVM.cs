namespace Brindlefog;

/// <summary>A reward that lies there openly and is collected with one click. Whoever leaves has it, too.</summary>
/// <param name="items">What it consists of.</param>
/// <param name="credit">Hands it out.</param>
/// <param name="views">Where it is seen.</param>
[VMView<CollectedRewardDialog>(IsOverlay = true)]
public sealed class CollectedRewardVM(IEnumerable<RewardItem> items, Action credit, IViews views) : ViewModel
{
    public IReadOnlyList<RewardItem> Items { get; } = [.. items];

    public bool IsTaken { get; private set; }

    public override void Close()
    {
        if (IsTaken || !views.IsTop(this))
            return;
        IsTaken = true;
        views.NavigateBack(this);
        credit();
    }
}
