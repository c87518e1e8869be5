namespace Brindlefog;

/// <summary>What an achievement pays: small signs with their amounts at their feet.</summary>
public sealed class AchievementRewardUI : Node
{
    const float SignSize = 76;

    public AchievementRewardUI() => Size = new(136, 104);

    public void Show(IReadOnlyList<RewardItem> rewards)
    {
        this.DestroyChildren();
        Add(new Row(4)
        {
            PinnedTo = Anchors.Center,
            ShownAt = 1f / Math.Max(1, rewards.Count),
            Children = [.. rewards.Select(Sign)],
        });
    }

    static Node Sign(RewardItem reward) => new()
    {
        Size = new(136, 104),
        Children =
        [
            (reward.PlayerPicture is { } picture ? (Node)new PlayerPicture(SignSize) { Number = picture } : new Image(reward.Picture) { Size = new(SignSize) }).At(20, 0),
            new Icon(reward.Rarity is { } rarity ? Icon.NameOf(rarity) : "").At(72, -8),
            new DynamicFont(FontStyle.Digits) { FontSize = 38, Text = reward.Text, Horizontal = HorizontalAlignment.Right, Shrinks = true, Size = new(130, 50) }.At(4, 54),
        ],
    };
}
