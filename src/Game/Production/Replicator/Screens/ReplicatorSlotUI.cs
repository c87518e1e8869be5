namespace Brindlefog;

/// <summary>A chamber with its controls: for sale, free, running or finished.</summary>
public sealed partial class ReplicatorSlotUI : View<ReplicatorSlotUI.VM>
{
    readonly Chamber chamber = new();
    readonly ChamberBadges badges = new();
    readonly DynamicFont text = new(FontStyle.Description) { FontSize = 32, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle, Size = new(300, 110) };
    readonly DynamicFont rewardCardsText = new(FontStyle.Title3) { FontSize = 44, Horizontal = HorizontalAlignment.Center, Width = 300 };
    readonly ProgressBar progressSlider = new() { Size = new(308, 54), TextSize = 32 };
    readonly PillowButton button;

    public ReplicatorSlotUI()
    {
        Size = Chamber.Whole;
        Children =
        [
            chamber.At(0, 0),
            badges.At(0, 536),
            text.At(38, 616),
            rewardCardsText.At(38, 606),
            progressSlider.At(34, 666),
            (button = new PillowButton(PillowColor.Green, clicked: Press) { Size = new(308, 128), TextSize = 40 }.At(34, 736)),
        ];
        Follow(vm => badges.MaxCards = vm.MaxCards);
        Follow(vm => rewardCardsText.Text = vm.RewardCards);
        Follow(vm => Dress(vm.Face));
        Follow(vm => ShowMinion(vm.Face, vm.AvatarVM));
        Follow(vm => ShowTime(vm.Face == Face.Finished, vm.TimerText, vm.SliderValue));
        Follow(vm => button.Price = vm.Face switch { Face.ForSale => vm.Price, Face.Running => vm.FinishDiamondCost, _ => "" });
        Follow(vm => button.IsTooDear = vm.Face == Face.ForSale && vm.IsTooDear);
    }

    void Dress(Face face)
    {
        chamber.State = face;
        badges.Active = face != Face.ForSale;
        rewardCardsText.Active = progressSlider.Active = face is Face.Running or Face.Finished;
        text.Active = !progressSlider.Active;
        text.SetLocalizationKey(face == Face.ForSale ? LC.ADD_SLOT : LC.REPLICATOR_SELECT_CARD);
        button.Color = face == Face.Finished ? PillowColor.Gold : PillowColor.Green;
        button.Icon = face == Face.Free ? "plus" : null;
        button.TextSize = face == Face.Finished ? 50 : 40;
        button.PriceSize = face == Face.ForSale ? 40 : 32;
        button.Text = face switch
        {
            Face.Running => Localizer.L(LC.REPLICATOR_FINISH_NOW),
            Face.Finished => Localizer.L(LC.REPLICATOR_SLOT_BUTTON_COLLECT),
            _ => "",
        };
    }

    void ShowMinion(Face face, AvatarTrainerSmallListItemView.VM? minion)
    {
        // A minion that is only planned isn't in the chamber yet.
        var inside = face is Face.Running or Face.Finished ? minion : null;
        badges.Minion = inside;
        chamber.Minion = inside is null ? null : Figures.Find(inside.Avatar.Name, inside.Avatar.EvolutionLevel);
    }

    void ShowTime(bool isFinished, string time, float left)
    {
        chamber.Left = left;
        progressSlider.Text = isFinished ? Localizer.L(LC.REPLICATOR_FINISHED) : time;
        // A full bar would turn green, as if it were finished.
        progressSlider.Fraction = isFinished ? 1 : MathF.Min(left, .999f);
    }

    void Press()
    {
        switch (ViewModel.Face)
        {
            case Face.ForSale:
                ViewModel.Buy();
                break;
            case Face.Free:
                ViewModel.ShowDetails();
                break;
            case Face.Running:
                ViewModel.FinishNow();
                break;
            case Face.Finished:
                ViewModel.Claim();
                break;
        }
    }
}
