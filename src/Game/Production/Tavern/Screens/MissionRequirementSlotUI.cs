namespace Brindlefog;

/// <summary>A chair with a wish on its cloth. Whoever fits it may be dropped there, and taken away again.</summary>
public sealed partial class MissionRequirementSlotUI : View<MissionRequirementSlotUI.VM>
{
    public static readonly Vector2 Chair = new(260, 450);

    static readonly Vector2 cloth = new(131, -190);

    readonly AvatarTrainerSmallListItemView card;
    readonly Node wish = new() { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = cloth, Size = new(156), LetsPointerThrough = true };

    /// <param name="card">For whoever sits here; it can be carried away.</param>
    public MissionRequirementSlotUI(AvatarTrainerSmallListItemView card)
    {
        this.card = card;
        Size = Chair;
        (card.PinnedTo, card.Pivot, card.Position, card.Size, card.ShownAt) = (Anchors.TopLeft, new(.5f), cloth, Card.UsualSize, .96f);
        Light.Fill(-8, -8, -8, 20);
        Children = [Light, new Image("tavern/chair") { LetsPointerThrough = true }.At(-6, -20), wish, card, Zone];
        Zone.AddDropBehaviour(Light);
        Follow(vm => Seat(vm.AvatarVM));
    }

    /// <summary>Behind the chair of whoever would fit.</summary>
    public Goal Light { get; } = new(40);

    public DropUI Zone { get; } = new();

    public override void Setup(VM viewModel)
    {
        wish.Children = [new MissionRequirementUI(viewModel.Requirement, 156)];
        base.Setup(viewModel);
    }

    protected override bool TakesAllRoom => false;

    void Seat(AvatarTrainerSmallListItemView.VM? minion)
    {
        card.Active = minion is not null;
        wish.Active = minion is null;
        if (minion is null)
            return;
        card.Setup(minion);
        if (IsActive)
            card.PunchScale(.08f, .25);
    }
}
