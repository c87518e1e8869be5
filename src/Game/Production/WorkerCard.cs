namespace Brindlefog;

/// <summary>A minion that could work somewhere: its card can be dragged there, unless it is busy or has too many shards for the place.</summary>
public sealed partial class WorkerCard : DraggableView<WorkerCard, WorkerCard.VM>
{
    readonly AvatarSmallCardView avatarView = new();
    readonly AvailableIndicatorUI indicator;

    public WorkerCard()
    {
        var card = avatarView.Card;
        PlaceholderGraphic = new Gap { PinnedTo = Anchors.Fill, Active = false };
        ItemGraphic = avatarView;
        Add([PlaceholderGraphic, avatarView, (indicator = new AvailableIndicatorUI(card))]);
        Pointer.Enter += _ => Lift(1.04f);
        Pointer.Exit += _ => Lift(1);

        Follow(vm => avatarView.Setup(vm.AvatarViewModel));
        Follow(vm => Chain(vm.IsSelected));
        Follow(vm => card.Power = vm.LevelText);
        Follow(vm => card.HasAlert = vm.IsAlertVisible);
        Follow(vm => card.Missing = vm.IsRecruitable ? "" : vm.RecruitableText);
        Follow(vm =>
        {
            SetDraggable(vm.CanDrag);
            SetClickable(vm.IsRecruitable);
            Pointer.Cursor = vm.IsRecruitable ? PointerCursor.Hand : PointerCursor.Arrow;
        });
    }

    /// <summary>Who works here already isn't busy elsewhere.</summary>
    void Chain(bool isSelected)
    {
        if (isSelected)
            avatarView.Card.Work = [];
        else
            indicator.Setup(ViewModel.MissionIndicatorVM);
    }

    void Lift(float scale)
    {
        if (IsActive && (scale == 1 || ViewModel.IsRecruitable))
            avatarView.ScaleTo(scale, .1).InRealTime();
    }
}
