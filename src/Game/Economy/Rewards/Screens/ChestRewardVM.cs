namespace Brindlefog;

/// <summary>A reward that is shown openly and taken with one click. Closing the dialog takes it, too.</summary>
/// <param name="credit">Called once, when the reward is taken.</param>
[VMView<ChestRewardDialog>(IsOverlay = true)]
public sealed class ChestRewardVM(IEnumerable<RewardItem> items, Action credit, IViews views) : ViewModel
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
