/*
 * Stages one card reward from its entrance to the moment it is taken. Setup swaps in the card that
 * RewardCard builds, hides the buttons and starts the entrance. Revealing is left to the view
 * model: Press, or closing early, sets IsRevealed, and the observer from the constructor calls
 * TurnOver. The buttons come back only when the turning has ended.
 */
namespace Brindlefog;

/// <summary>A porter brings a card on his cushion. The player turns it, and takes it or rerolls it.</summary>
public sealed class CardRewardDialog : RewardDialog<CardRewardVM>
{
    static readonly Vector2 porterPosition = DesignToCenter(960, 1063);
    static readonly Vector2 cushionPosition = DesignToCenter(960, 723);

    readonly Image porter = new() { PinnedTo = Anchors.Center, Pivot = new(.5f, 0), Position = porterPosition, Size = new(560, 373) };
    readonly Node cushionTop = new()
    {
        PinnedTo = Anchors.Center, Pivot = new(.5f, 0), Position = cushionPosition, Size = RevealCard.DefaultSize, LayoutScale = .9f,
    };
    readonly WatchAdButton watchAdRerollButton;
    RewardCard? card;

    public CardRewardDialog() : base(titleDistance: 72)
    {
        Scene.Children = [porter, cushionTop];
        Scene.Add(watchAdRerollButton = new WatchAdButton
        {
            PinnedTo = Anchors.Center, Position = DesignToCenter(500, 936), ButtonSize = new(350, 124), TextSize = 42,
        });
        TakeButton.Clicked = () => ViewModel.Close();
        TakeButton.Add(new SpringIn());
        watchAdRerollButton.Add(new SpringIn());
        Observe(vm => TurnOver(vm.IsRevealed));
    }

    public override void Setup(CardRewardVM viewModel)
    {
        card?.Card.Destroy();
        card = RewardCard.Of(viewModel);
        card.Card.PinnedTo = Anchors.Bottom;
        card.Card.Pointer.Cursor = PointerCursor.Hand;
        // The cursor only changes over nodes with an Enter handler.
        card.Card.Pointer.Enter = _ => { };
        cushionTop.Add(card.Card);
        porter.Picture = Pictures.Get("reward/porter-" + card.Porter);
        Light.Tint = card.Light;
        if (viewModel.WatchAdRerollButtonVM is { } reroll)
            watchAdRerollButton.Setup(reroll);
        Title.Label.SetLocalizationKey(LC.REWARDS_TITLE);
        ShowButtons(false);
        base.Setup(viewModel);
        PlayEntrance();
    }

    /// <summary>Turns the card, completes the turning, or takes the card if it can't be rerolled.</summary>
    protected override void Press()
    {
        // Up to three presses: the first turns the card, the second skips the turning, the third
        // takes the reward. With a reroll on offer the third does nothing, so a stray click can't
        // forfeit it.
        if (!ViewModel.IsRevealed)
            ViewModel.Reveal();
        else if (card is { Card.IsRevealing: true } turning)
            turning.Card.Complete();
        else if (ViewModel.WatchAdRerollButtonVM is null)
            ViewModel.Close();
    }

    protected override void OnActivated() => PlayEntrance();

    /// <summary>The porter comes up from below, and the card lands on his cushion.</summary>
    void PlayEntrance()
    {
        // Setup and OnActivated both call this, and a call while the dialog isn't active in the
        // tree is ignored.
        if (!IsActiveInTree)
            return;
        porter.StopAnimations();
        (porter.Position, porter.Scale) = (DesignToCenter(960, 1400), Vector2.One);
        porter.MoveTo(porterPosition, .3, Ease.OutBack);
        cushionTop.StopAnimations();
        cushionTop.Position = cushionPosition + new Vector2(0, 700);
        // The porter arrives after .3 seconds and the card after .38, so he is in place when it
        // lands and squeezes him.
        cushionTop.MoveTo(cushionPosition, .38, Ease.InQuad).Then(() => porter.PunchScale(-.06f, .2));
    }

    void TurnOver(bool isRevealed)
    {
        if (!isRevealed || card is not { Card.IsRevealed: false } turned)
            return;
        // Ends the card's fall first, so that it turns on the cushion and not in the air.
        cushionTop.CompleteAnimations();
        Sounds.Play(turned.IsGreat ? "Spin_Win" : "Artifact_Reveal");
        if (turned.IsGreat)
        {
            Light.Pulse();
            // A hop: Y goes from -523 up to -480 and bounces back.
            new Sequence(porter)
                .Append(porter.MoveYTo(porterPosition.Y + 43, .14))
                .Append(porter.MoveYTo(porterPosition.Y, .3, Ease.OutBounce))
                .Start();
        }
        turned.Card.Reveal(() =>
        {
            // Setup may have brought another card during the turning. The old card must not set
            // its title or show its buttons.
            if (turned != card)
                return;
            if (ViewModel.MinionName is { } name)
            {
                Title.Text = name;
                Title.PunchScale(.1f, .25);
            }
            ShowButtons(true);
        });
    }

    void ShowButtons(bool areVisible)
    {
        // With false the view model isn't read, so Setup can call this before base.Setup.
        TakeButton.Active = areVisible;
        watchAdRerollButton.Active = areVisible && ViewModel.WatchAdRerollButtonVM is not null;
    }
}
