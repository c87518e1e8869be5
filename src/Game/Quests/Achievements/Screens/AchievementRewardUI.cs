/*
 * Show rebuilds the children from a list of rewards on each call. Rewards with a text share a
 * centred row, and if others have none, the first of those becomes a picture beneath it.
 * CreateItem builds an entry of the row, and CreatePicture chooses the image for both.
 */
namespace Brindlefog;

/// <summary>The rewards of an achievement as small icons with their amounts.</summary>
public sealed class AchievementRewardUI : Node
{
    const float PictureSize = 76;

    public AchievementRewardUI() => Size = new(136, 104);

    /// <summary>A reward without an amount, such as a portrait, is shown behind those that have one.</summary>
    public void Show(IReadOnlyList<RewardItem> rewards)
    {
        this.DestroyChildren();
        var amounts = rewards.Where(reward => reward.Text.Length > 0).ToList();
        // False if no reward has an amount, so a lone portrait goes into the row.
        var hasExtra = amounts.Count > 0 && amounts.Count < rewards.Count;
        if (hasExtra)
        {
            // Added before the row, so the row is drawn over it.
            var extra = CreatePicture(rewards.First(reward => reward.Text.Length == 0));
            extra.LayoutScale = .8f;
            Add(extra.At(0, 12));
        }
        var shown = hasExtra ? amounts : rewards;
        // The whole row shrinks: two items give a scale of 1/2. Max keeps it at 1 for an empty
        // list.
        Add(new Row(4)
        {
            PinnedTo = Anchors.Center,
            Position = new(hasExtra ? 14 : 0, 0),
            LayoutScale = 1f / Math.Max(1, shown.Count),
            Children = [.. shown.Select(CreateItem)],
        });
    }

    static Node CreateItem(RewardItem reward) => new()
    {
        Size = new(136, 104),
        Children =
        [
            CreatePicture(reward).At(20, 0),
            new Icon(reward.Rarity is { } rarity ? Icon.NameOf(rarity) : "").At(72, -8),
            new DynamicFont(FontStyle.Digits)
            {
                FontSize = 38, Text = reward.Text, Horizontal = HorizontalAlignment.Right, Shrinks = true, Size = new(130, 50),
            }.At(0, 46),
        ],
    };

    static Node CreatePicture(RewardItem reward) =>
        reward.PlayerPicture is { } picture ? new PlayerPicture(PictureSize) { PictureIndex = picture } : new Image(reward.Picture) { Size = new(PictureSize) };
}
