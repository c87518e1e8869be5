/*
 * Shows one minion of a list by combining the small card with the indicator for busy minions,
 * which both draw on the same MinionCard. The observers copy power, alerts and the missing
 * requirement from the view model to that card, and decide whether it can be dragged or clicked.
 * Hovering lifts the card.
 */
namespace Brindlefog;

/// <summary>A minion in a list: its card with its power and alerts. Can be clicked and dragged.</summary>
public sealed partial class AvatarTrainerSmallListItemView : DraggableView<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM>
{
    readonly AvatarSmallCardView avatarView = new();
    readonly AvailableIndicatorUI indicator;

    public AvatarTrainerSmallListItemView()
    {
        var card = avatarView.Card;
        PlaceholderGraphic = new DragPlaceholder { PinnedTo = Anchors.Fill, Active = false };
        ItemGraphic = avatarView;
        Add([PlaceholderGraphic, avatarView, (indicator = new AvailableIndicatorUI(card))]);
        Pointer.Enter += _ => Lift(1.04f);
        Pointer.Exit += _ => Lift(1);

        Observe(vm => avatarView.Setup(vm.AvatarViewModel));
        Observe(vm => indicator.Setup(vm.MissionIndicatorVM));
        Observe(vm => card.Power = vm.LevelText);
        Observe(vm => card.HasAlert = vm.IsAlertVisible);
        Observe(vm => card.CanEvolve = vm.CanEvolve);
        Observe(vm => card.MissingRequirement = vm.IsRecruitable ? "" : vm.RecruitableText);
        Observe(vm =>
        {
            // Dragging and clicking are separate: a recruited minion that is busy elsewhere can't
            // be dragged, but still opens on a click.
            SetDraggable(vm.CanDrag);
            // In the roster a vertical drag scrolls the list.
            SetVerticalStartDrag(vm.IsInViewedSquad);
            SetClickable(vm.IsRecruitable);
            Pointer.Cursor = vm.IsRecruitable ? PointerCursor.Hand : PointerCursor.Arrow;
        });
    }

    void Lift(float scale)
    {
        // Only a recruitable minion is lifted, but the return to 1 is always allowed, so that a
        // card can't stay enlarged if that changes under the pointer.
        if (IsActiveInTree && (scale == 1 || ViewModel.IsRecruitable))
            avatarView.ScaleTo(scale, .1).InRealTime();
    }
}
