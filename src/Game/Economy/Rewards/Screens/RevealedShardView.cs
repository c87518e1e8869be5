/*
 * Lays out a minion's portrait, shard progress, type, rarity and stars on one card. The nodes are
 * created once, and Setup fills them from the view model; only the frame is made anew each time.
 * RewardCard uses this view as the face of a shard card and passes Icons and NewLabel on to the
 * RevealCard, so Setup has to run before the card is shown.
 */
namespace Brindlefog;

/// <summary>The large card of a minion whose shards the player gets.</summary>
public sealed partial class RevealedShardView : View<RevealedShardView.VM>
{
    const float Horizon = 428;

    readonly CardBackground background = new() { Horizon = Horizon };
    readonly ProgressBar shards = new() { PinnedTo = Anchors.TopLeft, Position = new(64, -454), Size = new(316, 62), TextSize = 44 };
    readonly Portrait minion = new() { PinnedTo = Anchors.TopLeft, Position = new(26, -70), Size = new(372, 330) };
    readonly Icon type = CreateIcon(27, 388, 116);
    readonly Icon rarity = CreateIcon(212, 562, 108);
    /// <summary>
    /// Filled from the lower star to the upper one: level 0 shows none, level 1 the star at 398,
    /// level 2 or more both.
    /// </summary>
    readonly Icon[] stars = [CreateIcon(372, 398, 64), CreateIcon(372, 340, 64)];
    readonly Sticker newLabel = new(LC.REWARDS_NEW) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(-12, -146) };
    Cutout? frame;

    public RevealedShardView()
    {
        Size = RevealCard.DefaultSize;
        Children = [background, minion, shards, CreateIcon(64, 484, 92, "shard"), type, .. stars, rarity, newLabel];
    }

    /// <summary>The icons that are fixed to the card.</summary>
    public IReadOnlyList<Node> Icons => [type, .. stars, rarity];

    /// <summary>Visible only if the minion is new.</summary>
    public Sticker NewLabel => newLabel;

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        background.Show(viewModel.Faction);
        // The frame's picture depends on the rarity. Without this, each Setup would leave another
        // frame on the card.
        frame?.Destroy();
        // Between the background and the minion.
        Insert(1, frame = new Cutout($"card/frame-{Icon.NameOf(viewModel.Rarity)}") { PinnedTo = Anchors.TopLeft });
        minion.Look = viewModel.Look;
        // An unconfigured minion has the type None, which gets an empty icon name.
        type.IconName = viewModel.Type == AvatarType.None ? "" : Icon.NameOf(viewModel.Type);
        rarity.IconName = Icon.NameOf(viewModel.Rarity);
        for (var i = 0; i < stars.Length; i++)
            stars[i].Active = i < viewModel.EvolutionLevel;
        (shards.Fraction, shards.PreviewFraction, shards.Text) = (viewModel.ShardsProgress, viewModel.ExtraShardsProgress, viewModel.ShardsText);
        newLabel.Active = viewModel.IsNew;
    }

    protected override bool StretchesByDefault => false;

    /// <summary>
    /// Takes y downwards from the card's upper edge and negates it, because positions grow upwards:
    /// 388 becomes -388.
    /// </summary>
    static Icon CreateIcon(float x, float y, float size, string name = "") => new(name, size)
    {
        PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(x, -y),
    };
}
