/*
 * Draws a square card for a shard reward from an immutable view model. Setup copies rarity, type
 * and amount into the child nodes once, while OnDraw reads the faction from the view model at each
 * drawing. Nothing is observed, so a changed reward needs a new view model and another Setup.
 */
namespace Brindlefog;

/// <summary>
/// Shards of one kind: the frame shows the faction, the gem the rarity and the corner the type. There is no icon if several rarities or
/// types are possible.
/// </summary>
public sealed class RewardShardView : View<RewardShardView.VM>
{
    const float Side = 150, Frame = 12;

    readonly Icon rarity = new("", 56) { PinnedTo = Anchors.TopRight, Position = new(18, 18) };
    readonly Icon type = new("", 56) { PinnedTo = Anchors.BottomLeft, Position = new(-14, -12) };
    readonly DynamicFont amount = new(FontStyle.Digits) { PinnedTo = Anchors.BottomRight, Position = new(-10, 2) };

    public RewardShardView()
    {
        Size = new(Side);
        Children = [new Icon("shard", 100) { PinnedTo = Anchors.Center }, rarity, type, amount];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Rarity and type are bit sets: 4 has one bit and gets an icon, 6 (4 + 2) has two and gets
        // none, nor does 0.
        rarity.IconName = BitOperations.IsPow2((int)viewModel.Rarity) ? Icon.NameOf(viewModel.Rarity) : "";
        type.IconName = BitOperations.IsPow2((int)viewModel.Type) ? Icon.NameOf(viewModel.Type) : "";
        amount.Text = viewModel.Amount;
        // The faction shows only in the colours that OnDraw picks, so the card must be redrawn for
        // it.
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var color = FactionColor.Get(ViewModel.Faction);
        var canvas = context.Canvas;
        canvas.DrawShadow(3, 9, Side - 6, Side - 6, 24);
        canvas.DrawOutlinedBox(3, 3, Side - 6, Side - 6, 24, color.SkyBottom);
        // Each layer is inset further: this box starts at 15 and is 120 wide, the gradient starts
        // at 18 and is 114 wide.
        canvas.DrawOutlinedBox(Frame + 3, Frame + 3, Side - 2 * Frame - 6, Side - 2 * Frame - 6, 14, color.Hill);
        canvas.DrawGradientBox(Frame + 6, Frame + 6, Side - 2 * Frame - 12, Side - 2 * Frame - 12, 11, color.SkyTop, color.Hill);
    }

    public sealed class VM(AvatarFaction faction, Rarity rarity, AvatarType type, int amount) : ViewModel
    {
        /// <summary>
        /// Takes the pack's own amount; portals pass their count of stages to the other constructor
        /// instead.
        /// </summary>
        public VM(ShardPackConfig pack) : this(pack.Faction, pack.Rarity, pack.Type, pack.Amount)
        {
        }

        public AvatarFaction Faction => faction;

        public Rarity Rarity => rarity;

        public AvatarType Type => type;

        /// <summary>Empty for a single shard.</summary>
        public string Amount => amount > 1 ? $"x{amount}" : "";
    }
}
