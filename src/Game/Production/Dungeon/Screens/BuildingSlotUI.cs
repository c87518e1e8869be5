/*
 * Shows one slot of a room and lets the player act on it. The constructor builds the parts once
 * and ties them to the view model; from then on its State decides which parts are visible and what
 * the button offers, while its worker fills the minion card. Taps go back to the view model: the
 * card opens the details, and the button acts on the state at the moment of the tap.
 */
namespace Brindlefog;

/// <summary>A slot of a room: taken by a minion, free, for sale or locked.</summary>
public sealed partial class BuildingSlotUI : View<BuildingSlotUI.VM>
{
    static readonly Vector2 cardSize = new(212, 290);

    readonly Image emptySlot = new() { Size = cardSize, PinnedTo = Anchors.Top };
    readonly AvatarTrainerSmallListItemView card = new() { Size = cardSize, PinnedTo = Anchors.Top };
    readonly Chip maxCards = new("cards") { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -294) };
    readonly DynamicFont text = new(FontStyle.Description)
    {
        FontSize = 27, Width = 232, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
        Height = 80, PinnedTo = Anchors.Top, Position = new(0, -326),
    };
    readonly TextButton button;

    public BuildingSlotUI()
    {
        Size = new(236, 502);
        Children =
        [
            emptySlot, card, maxCards, text,
            (button = new TextButton(ButtonColor.Green, clicked: Press)
            {
                Size = new(220, 88), TextSize = 34, HasPriceBeside = true, PriceSize = 34, PinnedTo = Anchors.Bottom, Position = new(0, 2),
            }),
        ];
        card.OnClick += (_, _, _) => ViewModel.ShowDetails();
        Observe(vm => maxCards.Text = vm.MaxCards);
        Observe(vm => text.Text = vm.Text);
        Observe(vm => ShowState(vm.State));
        // A free or taken slot can't look too expensive, whatever the view model says about the
        // money, because only a slot for sale has a price.
        Observe(vm => button.IsTooExpensive = vm.State == State.ForSale && vm.IsTooExpensive);
        Observe(vm => ShowWorker(vm.AvatarVM));
    }

    /// <summary>
    /// For null the card is only hidden and Setup is skipped, so it keeps its last worker until the
    /// next one arrives.
    /// </summary>
    void ShowWorker(AvatarTrainerSmallListItemView.VM? worker)
    {
        card.Active = worker is not null;
        if (worker is null)
            return;
        card.Setup(worker);
        // Minions are removed with the button, not by dragging.
        card.SetDraggable(false);
    }

    /// <summary>
    /// The picture is chosen only while the empty slot is visible, so the last case of that switch
    /// means Locked. Taken never reaches it.
    /// </summary>
    void ShowState(State state)
    {
        emptySlot.Active = state != State.Taken;
        if (emptySlot.Active)
            emptySlot.Picture = Pictures.Get(state switch { State.Free => "mine/place-free", State.ForSale => "mine/place-for-sale", _ => "mine/place-locked" });
        maxCards.Active = state is State.Free or State.Taken;
        text.Color = state == State.Locked ? Palette.DisabledText : Palette.Text;
        button.Active = state != State.Locked;
        button.Color = state == State.Taken ? ButtonColor.Grey : ButtonColor.Green;
        button.Icon = state == State.Free ? "plus" : null;
        button.Text = state == State.Taken ? Localizer.L(LC.BUILDING_REMOVE_MINION) : "";
        button.Price = state == State.ForSale ? ViewModel.Price : "";
    }

    /// <summary>
    /// Locked needs no case, since ShowState hides the button then.
    /// </summary>
    void Press()
    {
        switch (ViewModel.State)
        {
            case State.Taken:
                ViewModel.RemoveMinion();
                break;
            case State.Free:
                ViewModel.ShowDetails();
                break;
            case State.ForSale:
                ViewModel.Buy();
                break;
        }
    }
}
