/*
 * Binds a chamber, its badges, a progress bar and a single button to the view model of a slot.
 * ShowState decides which parts are visible and what the button looks like, ShowMinion fills the
 * glass, and ShowTime moves the water and the bar. The button has the same handler in all four
 * states, and Press picks the command by the state at that moment.
 */
namespace Brindlefog;

/// <summary>A chamber with its controls: for sale, free, running or finished.</summary>
public sealed partial class ReplicatorSlotUI : View<ReplicatorSlotUI.VM>
{
    readonly Chamber chamber = new();
    readonly ChamberBadges badges = new();
    readonly DynamicFont prompt = new(FontStyle.Description)
    {
        FontSize = 32, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle, Size = new(300, 110),
    };
    readonly DynamicFont rewardCardsText = new(FontStyle.Title3) { FontSize = 44, Horizontal = HorizontalAlignment.Center, Width = 300 };
    readonly ProgressBar progressSlider = new() { Size = new(308, 54), TextSize = 32 };
    readonly TextButton button;

    public ReplicatorSlotUI()
    {
        Size = Chamber.DesignSize;
        Children =
        [
            chamber.At(0, 0),
            badges.At(0, 536),
            prompt.At(38, 616),
            rewardCardsText.At(38, 606),
            progressSlider.At(34, 666),
            (button = new TextButton(ButtonColor.Green, clicked: Press) { Size = new(308, 128), TextSize = 40 }.At(34, 736)),
        ];
        Observe(vm => badges.MaxCards = vm.MaxCards);
        Observe(vm => rewardCardsText.Text = vm.RewardCards);
        Observe(vm => ShowState(vm.State));
        // Reads the state too, because a start can leave the minion as it is and still has to put
        // it into the glass.
        Observe(vm => ShowMinion(vm.State, vm.AvatarVM));
        Observe(vm => ShowTime(vm.State == State.Finished, vm.TimerText, vm.SliderValue));
        Observe(vm => button.Price = vm.State switch { State.ForSale => vm.Price, State.Running => vm.FinishDiamondCost, _ => "" });
        // The flag compares only the unlock price, so it is ignored in the other states.
        Observe(vm => button.IsTooExpensive = vm.State == State.ForSale && vm.IsTooExpensive);
    }

    void ShowState(State state)
    {
        chamber.State = state;
        badges.Active = state != State.ForSale;
        rewardCardsText.Active = progressSlider.Active = state is State.Running or State.Finished;
        // The prompt and the reward text overlap, at 616 and 606, so just one of them is shown.
        prompt.Active = !progressSlider.Active;
        prompt.SetLocalizationKey(state == State.ForSale ? LC.ADD_SLOT : LC.REPLICATOR_SELECT_CARD);
        button.Color = state == State.Finished ? ButtonColor.Gold : ButtonColor.Green;
        button.Icon = state == State.Free ? "plus" : null;
        button.TextSize = state == State.Finished ? 50 : 40;
        button.PriceSize = state == State.ForSale ? 40 : 32;
        // A chamber for sale shows only its price on the button, and a free one only the plus.
        button.Text = state switch
        {
            State.Running => Localizer.L(LC.REPLICATOR_FINISH_NOW),
            State.Finished => Localizer.L(LC.REPLICATOR_SLOT_BUTTON_COLLECT),
            _ => "",
        };
    }

    void ShowMinion(State state, AvatarTrainerSmallListItemView.VM? minion)
    {
        // A minion that is only planned isn't in the chamber yet.
        var inside = state is State.Running or State.Finished ? minion : null;
        // With null the badges go back to showing only the limit.
        badges.Minion = inside;
        // The chamber rebuilds its figures after a change of State or Minion, so this and
        // ShowState can run in either order.
        chamber.Minion = inside is null ? null : Figures.Find(inside.Avatar.Name, inside.Avatar.EvolutionLevel);
    }

    /// <summary>
    /// The bar shrinks with the remaining time and is full again at the end: .4 stays .4, 1 at the
    /// start becomes .999, and finished gives 1.
    /// </summary>
    void ShowTime(bool isFinished, string time, float remaining)
    {
        chamber.RemainingFraction = remaining;
        progressSlider.Text = isFinished ? Localizer.L(LC.REPLICATOR_FINISHED) : time;
        // A full bar would turn green, as if it were finished.
        progressSlider.Fraction = isFinished ? 1 : MathF.Min(remaining, .999f);
    }

    void Press()
    {
        // Asks the view model rather than the look of the button, so both use the same state.
        switch (ViewModel.State)
        {
            case State.ForSale:
                ViewModel.Buy();
                break;
            case State.Free:
                ViewModel.ShowDetails();
                break;
            case State.Running:
                ViewModel.FinishNow();
                break;
            case State.Finished:
                ViewModel.Claim();
                break;
        }
    }
}
