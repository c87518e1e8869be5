/*
 * Carries a yes or no from the dialog to the code that asked; Close counts as no.
 */
namespace Brindlefog;

public sealed partial class TavernRemoveFromSquadDialog
{
    /// <summary>Asks whether minions may leave their squads for a mission.</summary>
    [VMView<TavernRemoveFromSquadDialog>(IsOverlay = true)]
    public sealed class VM(IReadOnlyList<AvatarAssignment> party, IViews views, Action<bool> answered) : ViewModel
    {
        public IReadOnlyList<AvatarAssignment> Party => party;

        public void Confirm() => Answer(isConfirmed: true);

        public override void Close() => Answer(isConfirmed: false);

        void Answer(bool isConfirmed)
        {
            // The dialog leaves first, so a screen that the callback opens comes after it is gone.
            views.NavigateBack(this);
            answered(isConfirmed);
        }
    }
}
