namespace Brindlefog;

/// <summary>
/// A chair for one minion of a mission. A minion that meets the requirement can be dropped there and dragged away again.
/// </summary>
public sealed partial class MissionRequirementSlotUI : View<MissionRequirementSlotUI.VM>
{
    public static readonly Vector2 DesignSize = new(260, 450);

    /// <summary>The cloth on the back of the chair shows the requirement, and then the card of the minion.</summary>
    static readonly Vector2 clothCenter = new(131, -190);

    readonly AvatarTrainerSmallListItemView card;
    readonly Node requirement = new() { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = clothCenter, Size = new(156), IgnoresPointer = true };

    /// <param name="card">Shows the minion on the chair. Already connected to the screen's drag and drop.</param>
    public MissionRequirementSlotUI(AvatarTrainerSmallListItemView card)
    {
        this.card = card;
        Size = DesignSize;
        (card.PinnedTo, card.Pivot, card.Position, card.Size, card.LayoutScale) = (Anchors.TopLeft, new(.5f), clothCenter, Card.DefaultSize, .96f);
        DropHighlight.Fill(-8, -8, -8, 20);
        Children = [DropHighlight, new Image("tavern/chair") { IgnoresPointer = true }.At(-6, -20), requirement, card, Drop];
        Drop.AddDropBehaviour(DropHighlight);
        Observe(vm => ShowMinion(vm.AvatarVM));
    }

    /// <summary>Shines behind the chair while the player drags a minion that fits.</summary>
    public DropHighlight DropHighlight { get; } = new(radius: 40);

    public DropUI Drop { get; } = new();

    public override void Setup(VM viewModel)
    {
        requirement.Children = [new MissionRequirementUI(viewModel.Requirement, 156)];
        base.Setup(viewModel);
    }

    protected override bool StretchesByDefault => false;

    void ShowMinion(AvatarTrainerSmallListItemView.VM? minion)
    {
        card.Active = minion is not null;
        requirement.Active = minion is null;
        if (minion is null)
            return;
        card.Setup(minion);
        if (IsActiveInTree)
            card.PunchScale(.08f, .25);
    }
}
